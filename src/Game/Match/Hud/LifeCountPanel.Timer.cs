using System.Globalization;

namespace Ostrelle.Game;

/// <summary>A round against the clock: the seconds, their bar, and the alarm when few are left.</summary>
public sealed partial class LifeCountPanel
{
    private const string LowTimeAnim = "LowTime";
    private const string Alarm = "BlitzTimer";

    public float _WarningTime = 10;

    /// <summary>The seconds left, and their shadow.</summary>
    public Label _TimerText;
    public Label _BKGTimerLabel;

    public ProgressBar _TimerBar;
    [Clips(LowTimeAnim)] public Anim3D _TimerBarAnim;

    /// <summary>Goes with the bar's end and tells minutes and seconds.</summary>
    public ZVWidget _Thumb;

    /// <summary>The first one that covers the time holds.</summary>
    public TimerBarColorInfo[] _TimerColorInfo = [];

    /// <summary>What has just been won: kicks or seconds.</summary>
    public Label mTimerLabel;

    private static readonly Color fullTime = Color.Parse("#3CD04A");
    private static readonly Color alarmRed = Color.Parse("#FF5A5A");

    private float mMaxTime;
    private int shownSeconds = -1;
    private int thumbSeconds = -1;

    /// <summary>On from the start, so that the first update of a round puts everything to rest.</summary>
    private bool mIsInWarning = true;

    private static bool IsWon => QuestManager.Instance && QuestManager.Instance.IsQuestCompleted();

    public void OnTimerUpdate(float secondsLeft, int collectedSeconds, bool collected, bool warning)
    {
        var counts = mClimaxActivated || !IsWon;
        UpdateAlarm(secondsLeft, warning);
        if (counts && secondsLeft >= 0) ShowSeconds((int)secondsLeft);
        if (counts) ShowBar(secondsLeft);
        if (collectedSeconds >= 1 && collected) PlayCollectAnim(collectedSeconds);
    }

    /// <summary>At exactly the warning time it changes sides with each update.</summary>
    private void UpdateAlarm(float secondsLeft, bool warning)
    {
        if (PauseManager.PauseCallCount > 0)
        {
            AudioController.Stop(Alarm);
            mIsInWarning = false;
        }
        else if (!warning || IsWon)
        {
            // A pause has silenced the alarm, but not calmed what one sees.
            if (mIsInWarning || !warning) EndAlarm();
        }
        else if (secondsLeft <= _WarningTime && !mIsInWarning)
        {
            mIsInWarning = true;
            AudioController.PlaySFX(Alarm, loop: true);
            _TimerText.Color = _BKGTimerLabel.Color = alarmRed;
            PlayBarAnim(LowTimeAnim);
        }
        else if (secondsLeft >= _WarningTime && mIsInWarning) EndAlarm();
        else if (secondsLeft <= 0) AudioController.Stop(Alarm);
    }

    private void EndAlarm()
    {
        mIsInWarning = false;
        AudioController.Stop(Alarm);
        _TimerText.Color = _BKGTimerLabel.Color = Color.White;
        PlayBarAnim(_TimerBarAnim._DefaultAnim);
    }

    /// <summary>The clock ticks on while the counter is out of sight.</summary>
    private void PlayBarAnim(string name)
    {
        if (_TimerBarAnim.Object.Active) _TimerBarAnim.Play(name);
    }

    private void ShowSeconds(int seconds)
    {
        if (seconds == shownSeconds) return;
        shownSeconds = seconds;
        _TimerText.Text = _BKGTimerLabel.Text = seconds.ToString("00", CultureInfo.InvariantCulture);
    }

    private void ShowBar(float secondsLeft)
    {
        _TimerBar.Value = mMaxTime > 0 ? secondsLeft / mMaxTime : 1;
        if (_TimerBar.Bar) _TimerBar.Bar.Color = BarColorAt(secondsLeft);
        var seconds = Math.Max(0, (int)secondsLeft);
        if (seconds == thumbSeconds) return;
        thumbSeconds = seconds;
        _Thumb.SetText(TimeUtilities.GetTimerString(seconds));
    }

    private Color BarColorAt(float secondsLeft)
    {
        foreach (var band in _TimerColorInfo)
            if (band.Covers(secondsLeft)) return band._Color;
        return fullTime;
    }

    private void PlayCollectAnim(int value)
    {
        mTimerLabel.Text = $"+{value}";
        GuiManager.PlayTweenArray(mTimerLabel.Object.GetAll<Tween>());
    }
}
