using System.Globalization;

namespace Ostrelle.Game;

/// <summary>What counts in a blitz: the time left and the score.</summary>
public sealed class BlitzClock : GuiPanel
{
    private const int LastSeconds = 10;

    public Label _Time;
    public Label _Score;

    /// <summary>What there is to beat, until it has been beaten.</summary>
    [Clips("Beaten")] public Anim3D _Record;
    public Label _RecordText;

    /// <summary>Beats in the last seconds.</summary>
    [Clips("LowTime")] public Anim3D _Alarm;

    /// <summary>Shrinks with the time. The match moves its timer, which knows nothing of the first kick and of pauses.</summary>
    public TimerVis _Bar;

    private int shownSeconds = -1;
    private int countedShots = -1;
    private int record;

    protected override void OnShown()
    {
        base.OnShown();
        _Bar.StartTimer(MatchStateData.MaxBlitzTime);
        record = OfflineBlitzServer.Record;
        _Record.Object.SetActive(record > 0);
        _RecordText.Text = Localization.Number(record);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (StageManager.matchStateData is not { } match || !MatchMode.Current.HasClock) return;
        _Bar.timer.time = MatchStateData.MaxBlitzTime - match.timeRemaining;
        ShowTime((int)MathF.Ceiling(Math.Max(0, match.timeRemaining)));
        var shots = match.matchScoreRecord.scenarioScores.Count;
        if (shots == countedShots) return;
        countedShots = shots;
        ShowScore(match.matchScoreRecord.Score);
    }

    private void ShowScore(int score)
    {
        _Score.Text = score.ToString(CultureInfo.CurrentCulture);
        if (record == 0 || score <= record) return;
        record = 0;
        _RecordText.Text = Localization.Get("blitz_new_best");
        _Record.Play("Beaten");
    }

    private void ShowTime(int seconds)
    {
        if (seconds == shownSeconds) return;
        shownSeconds = seconds;
        _Time.Text = TimeUtilities.GetTimerString(seconds);
        _Time.Color = seconds <= LastSeconds ? Color.Parse("#FF5A5A") : Color.White;
        if (seconds is > 0 and <= LastSeconds) _Alarm.Play("LowTime");
    }
}
