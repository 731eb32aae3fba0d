/*
 * Compares the player's balls and passed levels with what a city's gate requires, and offers the
 * one button that fits. ShowFor opens the panel, fills it through InitGatePanel and hands it to
 * the caller, who adds listeners to the signals. The panel changes no progress itself:
 * OnUnlockGate and OnSkipUnlockGate tell the listeners what was chosen, and the gold is taken by
 * Purchase in OnSkipGate.
 */
using System.Globalization;

namespace Ostrelle.Game;

/// <summary>Tells what the gate of a city asks for, and opens it: for nothing, or for gold when only balls are missing.</summary>
public sealed class UnlockGatePanel : GuiPanel
{
    private const string Template = "unlockgate.gpak/Panel - TierUnlockPopup";

    public readonly Signal OnUnlockGate = new();

    /// <summary>Raised with whether the price was paid.</summary>
    public readonly Signal<bool> OnSkipUnlockGate = new();

    public Label _TitleLabel;
    public Label _CostLabel;
    public SpriteWidget _Lock;

    /// <summary>The title of a gate that can be opened.</summary>
    public string _TitleText = "city_unlocked";
    public Label _BallsToCollect;
    public SceneObject _MoreBallsHintTxt;
    public Label _LevelsToComplete;
    public SceneObject _SkipButton;
    public SceneObject _ContinueButton;

    /// <summary>For who can only come back later.</summary>
    public SceneObject _OkayButton;

    /// <summary>Show a picture of the city.</summary>
    [Optional] public List<TextureWidget> _CityMaps = [];
    public SpriteWidget _BallTickSprite;
    public SpriteWidget _LevelTickSprite;
    public SpriteWidget _BallCrossSprite;
    public SpriteWidget _LevelCrossSprite;

    private Stage gateState;

    /// <param name="fill">Listens to what the player does there.</param>
    public static void ShowFor(Stage city, Action<UnlockGatePanel> fill, Action onFailed = null) => GuiManager.Open<UnlockGatePanel>(
        Template,
        panel =>
        {
            panel.InitGatePanel(city);
            fill(panel);
        },
        GuiManager.Instance._StatePanels.Object,
        onFailed: onFailed);

    public void InitGatePanel(Stage inState)
    {
        gateState = inState;
        UpdateUI();
    }

    public void OnUnlockedGate()
    {
        Hide(true);
        OnUnlockGate.Raise();
    }

    /// <summary>Without enough gold the panel stays, and the store opens over it.</summary>
    public void OnSkipGate()
    {
        // Without a record for the city there is no price, so the press does nothing and the panel
        // stays.
        if (StageManager.Instance.Database.GetStageDataFromID(gateState.ToString()) is not { } gate) return;
        switch (new Purchase(Money.Gold, gate.hardCost, () => OnSkipUnlockGate.Raise(true)).Pay())
        {
            case Purchase.Result.Paid: Hide(true); break;
            case Purchase.Result.TooPoor:
                // May be raised more than once, as the player can try again after a visit to the
                // store; true comes from the purchase's own callback.
                OnSkipUnlockGate.Raise(false);
                PurchaseManager.Instance.ShowPurchaseUI(Money.Gold, null, gate.hardCost);
                break;
        }
    }

    private void UpdateUI()
    {
        var stages = StageManager.Instance;
        var gate = stages.Database.GetStageDataFromStage(gateState);
        var before = StageManager.GetPreviousStage(gateState);
        var balls = stages.GetBallsEarned();
        // The levels that count are those of the city before this one, not of the city behind the
        // gate.
        var (hasBalls, hasLevels) = (balls >= gate.RequiredBalls, stages.IsStagePassed(before));
        var isOpen = hasBalls && hasLevels && GuiManager.Instance._EffectsPanel;
        // NextLevel counts from 0: with 60 levels, 59 still leaves one to play and 60 leaves none.
        var hasLevelsLeft = CareerMap.NextLevel < StageManager.GetMatches(Stage.Career).Length;

        _CostLabel.Text = Number(gate.hardCost);
        _TitleLabel.Text = isOpen ? Localization.Get(_TitleText) : Localization.Get(gate._DisplayName);
        _Lock.SpriteName = isOpen ? "lock-open" : "lock";
        _LevelsToComplete.Text = string.Format(Localization.Get("levels_to_complete"), StageManager.GetMatchesTillStage(before));
        // Capped so that a surplus does not show: 50 balls for a gate of 45 read as 45 of 45.
        _BallsToCollect.Text = string.Format(Localization.Get("balls_to_collect"), Math.Min(balls, gate.RequiredBalls), gate.RequiredBalls);
        _BallTickSprite.Object.SetActive(hasBalls);
        _BallCrossSprite.Object.SetActive(!hasBalls);
        _LevelTickSprite.Object.SetActive(hasLevels);
        _LevelCrossSprite.Object.SetActive(!hasLevels);
        _ContinueButton.SetActive(isOpen && hasLevelsLeft);
        _SkipButton.SetActive(hasLevels && !hasBalls && hasLevelsLeft);
        // Exactly one button shows. Continue needs enough balls and skip needs too few, so they
        // exclude each other, and this one takes the remaining cases. With the city before passed,
        // 40 of 45 balls and levels left, it is skip; with that city unfinished, it is okay.
        _OkayButton.SetActive(!_ContinueButton.ActiveSelf && !_SkipButton.ActiveSelf);
        // Hidden on an open gate, and also when only balls are missing but no level is left.
        _MoreBallsHintTxt.SetActive(!isOpen && (!hasLevels || hasBalls || hasLevelsLeft));
        if (!string.IsNullOrEmpty(gate._AssetPath)) ResourceManager.Load<Texture>(gate._AssetPath, OnPictureLoaded);
    }

    private void OnPictureLoaded(Texture map)
    {
        // The load can end after the panel has been destroyed, or bring nothing; the pictures then
        // keep what they had.
        if (!map || IsDestroyed) return;
        foreach (var picture in _CityMaps)
            if (picture) picture.Texture = map;
    }

    private static string Number(int value) => value.ToString(CultureInfo.InvariantCulture);
}
