/*
 * Pauses the game while the menu is open and turns a click into resuming, a paid restart or giving
 * up. OnBegin hooks the buttons to OnClick and follows the shots, so that mKickTaken can tell the
 * mode what a restart costs. Restart pays before RestartRound changes anything, while GiveUp notes
 * its reason before it tells others. Each pause needs one unpause, which the isShown checks keep
 * in step.
 */
using System.Globalization;

namespace Ostrelle.Game;

/// <summary>Holds a match of one player, and leads on, back to its start or out of it.</summary>
public sealed partial class PauseMenu : GuiPanel
{
    /// <summary>What a price takes of its button, in units: the text keeps to the middle of the rest.</summary>
    private const float RoomForPrice = 168;

    public static readonly Signal OnRestarting = new();
    public static readonly Signal OnGivingUp = new();

    [Optional] public SinglePlayerLogic _PlayerLogic;
    public ZVWidget _ContinueBtn;
    public ZVWidget _RestartBtn;
    public ZVWidget _GiveUpBtn;
    [Optional] public ZVWidget _CloseBtn;

    /// <summary>What a restart costs, if anything; while energy is unlimited, the other one is shown in its place.</summary>
    public ZVWidget _RestartLivesWidget;
    public SceneObject _UnlimitedLifeWidget;

    public CheckBox _Sounds;
    public CheckBox _Music;

    /// <summary>A kick was taken since the shot began.</summary>
    private bool mKickTaken;

    private static MatchMode Mode => MatchMode.Current;

    /// <summary>
    /// Once the round is won, every button only closes the menu. Continue and close have no branch
    /// of their own and end in the last one.
    /// </summary>
    public void OnClick(SceneObject button)
    {
        if (MatchLogic.Standing == RoundStanding.Won) Hide(true);
        else if (button == _RestartBtn.Object) Restart();
        else if (button == _GiveUpBtn.Object) GiveUp();
        else Hide(true);
    }

    public void OnToggleSound() => AudioController.ToggleSoundMute();

    public void OnToggleMusic() => AudioController.ToggleMusicMute();

    public void ShowOutOfEnergyPopUp() => LivesRefillPanel.ShowEnergyPanel();

    public void RestartRound()
    {
        PostMatchFailPanel.RecordLevelFailEvent();
        Hide(true);
        StageManager.shouldIntroduceStage = true;
        OnRestarting.Raise();
        // Without quest data there is nothing to shuffle. Otherwise all rounds of the level get a
        // new order, not just the one played last.
        if (StageManager.GetMatch() is not { } match || !match || !match._QuestData) return;
        foreach (var round in match._QuestData._RoundData) Utilities.ShuffleList(round._Scenarios);
    }

    /// <summary>Shows what a restart costs now.</summary>
    public void UpdateUI()
    {
        var hasRounds = Mode.HasRounds && QuestManager.Instance && QuestManager.Instance.IsRoundBasedLevel();
        _RestartBtn.SetText(Localization.Get(hasRounds ? "restartRound" : "restart"));
        var (price, isUnlimited) = (Mode.GetRestartPrice(mKickTaken), PlayerIOManager.Energy is { pIsUnlimitedEnergyOn: true });
        var text = _RestartBtn._Label.Transform;
        // A price takes 168 units, so the text moves 84 to the left. A free restart sets it back
        // to 0, as an earlier price may have moved it.
        text.LocalPosition = text.LocalPosition with { X = price > 0 ? -RoomForPrice / 2 : 0 };
        _RestartLivesWidget.Object.SetActive(price > 0 && !isUnlimited);
        _UnlimitedLifeWidget.SetActive(price > 0 && isUnlimited);
        _RestartLivesWidget.SetText(price.ToString(CultureInfo.InvariantCulture));
    }

    protected override void OnBegin()
    {
        foreach (var button in new[] { _ContinueBtn, _CloseBtn, _RestartBtn, _GiveUpBtn })
            if (button) EventListener.Of(button).Clicked.Add(OnClick);
        ScenarioLogic.OnKick.Add(() => mKickTaken = true);
        ScenarioLogic.OnScenarioStart.Add((_, _) => mKickTaken = false);
    }

    protected override void OnShown()
    {
        // Asked before the base call, so that showing an open menu again does not pause twice.
        if (!isShown) PauseManager.Pause();
        base.OnShown();
        (_Sounds.Value, _Music.Value) = (!AudioController.SoundMuted, !AudioController.MusicMuted);
        UpdateUI();
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        if (isShown) PauseManager.Unpause();
    }

    /// <summary>The pause ends with the scene, too.</summary>
    protected override void OnRemoved()
    {
        base.OnRemoved();
        if (isShown) PauseManager.Unpause();
    }

    private void Restart()
    {
        // If the price can't be paid, the menu stays open and the round is left as it was.
        if (!Mode.PayRestart(mKickTaken))
        {
            ShowOutOfEnergyPopUp();
            return;
        }
        RestartRound();
        mKickTaken = false;
    }

    private void GiveUp()
    {
        // Written before the signal and HandleFail, so that both find the reason in the round.
        if (QuestManager.CurrentRound is { } round) round._FailReason = "gaveup";
        OnGivingUp.Raise();
        Hide(true);
        // Modes without rounds get the signal only; there is no round to fail.
        if (!Mode.HasRounds) return;
        if (_PlayerLogic) _PlayerLogic.HandleFail();
        else ZVDebug.LogError("Player logic is not set in pausemenu for giving up");
    }
}
