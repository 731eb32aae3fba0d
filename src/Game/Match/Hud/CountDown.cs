namespace Ostrelle.Game;

/// <summary>Counts three, two, one before a shot, and says when the time is up.</summary>
public sealed class CountDown : GuiPanel
{
    private const float Length = 3;
    private const float TimesUpLength = 1;

    public readonly Signal OnCountDownStart = new();
    public readonly Signal OnCountDownDone = new();
    public readonly Signal OnTimesUpDone = new();

    private float mCountDown;
    private float mTimesUp;

    public bool IsCountingDown() => mCountDown > 0;

    public void ShowCountDown()
    {
        OnCountDownStart.Raise();
        (mCountDown, mTimesUp) = (Length, 0);
        Show(true);
    }

    public void ShowTimesUp()
    {
        (mCountDown, mTimesUp) = (0, TimesUpLength);
        Show(true);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (Passes(ref mCountDown)) OnCountDownDone.Raise();
        else if (Passes(ref mTimesUp)) OnTimesUpDone.Raise();
        else return;
        Hide(true);
    }

    private static bool Passes(ref float left) => left > 0 && (left -= Clock.Delta) <= 0;
}
