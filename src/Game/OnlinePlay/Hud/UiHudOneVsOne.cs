/*
 * Runs the HUD from the first frame of a match to its last second. ShowHud hands over the match
 * and the way out, and Begin then sets clock, cards, boosters and prize back to their starting
 * state. From there OnFrame moves the time bar and calls ShowTime whenever the whole second
 * changes, which sets colours, alarm and beats. ShowTimesUp ends the play and holds a callback
 * until its clip is over; OnHidden silences the alarm and lets go of the players.
 */
namespace Ostrelle.Game;

/// <summary>What lies over the pitch in a match against others: the clock, a card for each player, and the player's boosters.</summary>
public sealed partial class UiHudOneVsOne : GuiSingleton<UiHudOneVsOne>
{
    private const string Template = "onevsoneui.gpak/Panel - 1vs1Hud";
    private const string Alarm = "BlitzTimer";

    /// <summary>Each of them beats, and the stands rise.</summary>
    private const int LastSeconds = 10;
    private const float Calm = 0.3f;

    /// <summary>Whom the player plays against who is alone on the pitch.</summary>
    public static Challenger Rival;

    public UiHudPlayers _2Players;
    public UiHudPlayers _4Players;

    /// <summary>What a final brings, or which round of a tournament it is.</summary>
    public SceneObject _Prize;
    public Label _Reward;
    public Label _TournamentRound;

    public Label _Timer;
    public ProgressBar _TimerBar;
    public SpriteWidget _TimerFill;
    [Clips("LowTime")] public Anim3D _TimerBarAnim;
    [Clips("Beat")] public Anim3D _LastSecondsAnim;
    public Color _TimerBarColorOnBegin = Color.White;
    public Color _TimerBarColorOnMid = Color.Parse("#FFC533");
    public Color _TimerBarOnLastSeconds = Color.Parse("#F0384B");

    [Clips("Show")] public Anim3D _TimesUpObject;
    public ShotFeedbackPanel _PlayerShotFeedback;
    public PowerUpPanel _PowerupPanel;

    private KOTournamentStageMatch mCurrentMatch;
    private UiHudPlayers mCurrentPlayersInfo;
    private string warning;
    private Action onQuit;
    private Action onTimesUp;
    /// <summary>
    /// The whole second last drawn. Begin sets it to -1, so that the first frame draws the time
    /// even if it equals that of the match before.
    /// </summary>
    private int shownSeconds;

    /// <param name="warning">The key of what leaving would cost.</param>
    /// <param name="onQuit">The player wants to leave the match.</param>
    public static void ShowHud(KOTournamentStageMatch match, string warning, Action onQuit) => GuiManager.Open<UiHudOneVsOne>(Template, hud =>
    {
        (hud.mCurrentMatch, hud.warning, hud.onQuit) = (match, warning, onQuit);
        // Begin needs both a match and a shown panel. A panel that is already up starts here;
        // otherwise OnShown does it.
        if (hud.isShown) hud.Begin();
    }, GuiManager.Instance._StatePanels.Object, isAwaited: false);

    public static void HideHud()
    {
        if (HasInstance() && Instance.isShown) Instance.Hide(true);
    }

    public void ShowTimesUp(Action onShown)
    {
        // Kept before the clip plays, because the end of the clip is what calls it.
        onTimesUp = onShown;
        AudioController.Stop(Alarm);
        AudioController.PlaySFX(Sounds.TimesUp);
        _LastSecondsAnim.Object.SetActive(false);
        HideToolTips();
        // Takes the pause button's group away, as the match is over and the callback decides what
        // follows.
        PauseGroup.Instance.Hide(true);
        _TimesUpObject.Object.SetActive(true);
        _TimesUpObject.Play("Show");
    }

    /// <summary>Called by the clip at its end.</summary>
    public void OnTimesUpShown()
    {
        _TimesUpObject.Object.SetActive(false);
        // Cleared before the call, so that a callback which sets a new one doesn't lose it, and a
        // second call from the clip does nothing.
        var next = onTimesUp;
        onTimesUp = null;
        next?.Invoke();
    }

    protected override void OnWake()
    {
        base.OnWake();
        PowerupManager.OnPowerupActivated.Add(HandleOnPowerupActivated);
        PauseGroup.OnQuit.Add(HandleOnQuit);
    }

    protected override void OnShown()
    {
        base.OnShown();
        if (mCurrentMatch is not null) Begin();
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        AudioController.Stop(Alarm);
        _PlayerShotFeedback.Deinit();
        // Takes the cards off the events of players and match, which would otherwise go on
        // changing them. There are none if no match has begun.
        if (mCurrentPlayersInfo) mCurrentPlayersInfo.Leave();
        if (isShown && PauseGroup.Instance) PauseGroup.Instance.Hide(true);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (!isShown || mCurrentMatch is null) return;
        var left = (float)mCurrentMatch.GetRemainingTime;
        _TimerBar.Value = left / mCurrentMatch.GetMatchDuration;
        // Rounded up: 9.2 seconds left read as 10, and 0 appears only when the time has run out.
        if ((int)MathF.Ceiling(left) is var seconds && seconds != shownSeconds) ShowTime(seconds);
    }

    private void Begin()
    {
        (shownSeconds, pIsComboBoosterOn, onTimesUp) = (-1, false, null);
        _TimesUpObject.Object.SetActive(false);
        _LastSecondsAnim.Object.SetActive(false);
        // The last seconds of an earlier match may have left the stands at 1.
        CrowdManager.Instance.Excitement = Calm;
        PauseGroup.ShowPause(warning);
        _PowerupPanel.Object.SetActive(true);
        _PowerupPanel.UpdateAllPowerupSlots(InGameSelectingBoosterPanel.pSelectedBoosters);
        // A player who is alone gets the layout for two as well, and its second card shows Rival,
        // which must be set by then.
        var areMany = mCurrentMatch.pPlayersCountInMatch > 2;
        mCurrentPlayersInfo = areMany ? _4Players : _2Players;
        _2Players.Object.SetActive(!areMany);
        _4Players.Object.SetActive(areMany);
        mCurrentPlayersInfo.Begin(mCurrentMatch, _PlayerShotFeedback);
        SetRewardAmount();
        HideToolTips();
        // The buttons find their places in the next frame.
        Delay(ShowBoosterToolTip, 0.5f);
    }

    private void SetRewardAmount()
    {
        var isFinal = mCurrentMatch.pStage == TournamentStages.Final;
        _Prize.SetActive(isFinal);
        _TournamentRound.Object.SetActive(!isFinal);
        // Any stage but the final and the semi-final reads as a quarter-final.
        if (isFinal) _Reward.Text = Utilities.GetNumInUSFormat(mCurrentMatch.GetRewardAmount);
        else _TournamentRound.Text = Localization.Get(mCurrentMatch.pStage == TournamentStages.SemiFinal ? "hud_semi_final" : "hud_quarter_final");
    }

    private void ShowTime(int seconds)
    {
        shownSeconds = seconds;
        _Timer.Text = $"{seconds / 60:00}:{seconds % 60:00}";
        var isLow = seconds <= LastSeconds;
        _Timer.Color = isLow ? _TimerBarOnLastSeconds : Color.White;
        // With 60 seconds in all, the bar has its first colour down to 31, the middle one from 30
        // to 11, and the last from 10.
        _TimerFill.Color = isLow ? _TimerBarOnLastSeconds : seconds <= mCurrentMatch.GetMatchDuration / 2 ? _TimerBarColorOnMid : _TimerBarColorOnBegin;
        if ((int)mCurrentMatch.GetDuration - seconds is (15 or 30 or 45 or 60) and var passed && !mCurrentMatch.IsPlayingUnderExtraTime)
            ZVAnalyticsManager.SendStep(ZVAnalyticEventsData.pInstance._MatchTimerOver, passed);
        // The time is drawn in any case, but alarm and beats belong to a started match, and at 0
        // there is nothing left to count.
        if (!isLow || seconds == 0 || mCurrentMatch.GetStatus() != ZVMatch.Status.Started) return;
        if (seconds == LastSeconds)
        {
            // Loops until ShowTimesUp or OnHidden stops it; the seconds after this one only repeat
            // the beats below.
            AudioController.PlaySFX(Alarm, loop: true, "SFX", volume: 1, pitch: 1, delay: 0);
            CrowdManager.Instance.Excitement = 1;
            _LastSecondsAnim.Object.SetActive(true);
        }
        _TimerBarAnim.Play("LowTime");
        _LastSecondsAnim.Play("Beat");
    }

    private void HandleOnPowerupActivated(PowerupType type)
    {
        if (type == PowerupType.ComboBooster) pIsComboBoosterOn = true;
        // Its button has gone, and so must what tells to press it.
        else _BoosterToolTip.Object.SetActive(false);
    }

    private void HandleOnQuit()
    {
        // The handler stays on from waking, not just during a match, so a hidden HUD must not
        // answer.
        if (isShown) onQuit?.Invoke();
    }

    /// <param name="Score">What he has scored; none if he plays later.</param>
    public sealed record Challenger(string Name, string Country, long? Score)
    {
        /// <summary>May come late.</summary>
        public Texture Picture { get; set; }
    }
}
