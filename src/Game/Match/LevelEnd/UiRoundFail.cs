using System.Globalization;

namespace Ostrelle.Game;

/// <summary>Offers to go on, or to play the round once more, when one round of several is about to be lost.</summary>
public sealed class UiRoundFail : RoundOfferPanel
{
    private const string Done = "Completed";

    public static readonly Signal OnGiveUp = new();
    public static readonly Signal OnRestartRound = new();
    public static readonly Signal OnStartKicks = new();

    public ZVWidget _RestartBtn;
    public ZVWidget _RestartCostWidget;
    public Arrangement _Grid;

    /// <summary>Stands where more kicks or time would be offered if they could help.</summary>
    public Label _FreshStart;

    /// <summary>One for each round: its default clip is for the present one.</summary>
    [Clips(Done)] public List<Anim3D> _Objectives = [];

    protected override Signal GoesOn => OnStartKicks;

    protected override Signal HasEnded => OnGiveUp;

    private static int Round => StageManager.pCurrentRound;

    private static int RoundEnergy => StageManager.Instance.GetLivesForCurrentRound(Level);

    private protected override RoundOffer MakeOffer() =>
        new(string.Create(CultureInfo.InvariantCulture, $"{Level}.{Round}"), "PerRoundCount_", OnRewardingKicks);

    protected override void OnBegin()
    {
        base.OnBegin();
        EventListener.Of(_RestartBtn).Clicked.Add(OnClick);
    }

    protected override void Fill()
    {
        base.Fill();
        mLevelFailedWidget.SetText(string.Format(Localization.Get("roundFailed"), Round + 1));
        _RestartCostWidget.Object.SetActive(RoundEnergy > 0 && !PlayerIOManager.Energy.pIsUnlimitedEnergyOn);
        _RestartCostWidget.SetText(RoundEnergy.ToString(CultureInfo.InvariantCulture));
        _FreshStart.Object.SetActive(!RoundOffer.CanWin);
        ShowProgress(QuestManager.Instance.GetXMLQuestData().GetNumberOfRounds());
    }

    protected override void OnClick(SceneObject button)
    {
        if (!isAnswered && button == _RestartBtn.Object) Restart();
        else base.OnClick(button);
    }

    private void ShowProgress(int rounds)
    {
        for (var i = 0; i < _Objectives.Count; i++)
        {
            _Objectives[i].Object.SetActive(i < rounds);
            if (i < Round) _Objectives[i].Play(Done);
            else if (i == Round) _Objectives[i].PlayDefaultAnim();
            else _Objectives[i].SilentReset(Done, toBeginning: true);
        }
        Delay(_Grid.Reposition, 0);
    }

    /// <summary>A later round takes its energy again at its first kick.</summary>
    private void Restart()
    {
        if (!PlayerIOManager.Energy.IsHaveEnergy(RoundEnergy))
        {
            ShowOutOfEnergyPopUp();
            return;
        }
        StageManager.pReduceEnergyForRound = Round > 0;
        Answer();
        OnRestartRound.Raise();
    }
}
