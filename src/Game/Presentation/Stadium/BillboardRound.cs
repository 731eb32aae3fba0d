namespace Ostrelle.Game;

/// <summary>Lets the boards of the cycler beside it show one picture after the other.</summary>
public sealed class BillboardRound : Component
{
    public BillboardConfig _Pictures;

    /// <summary>Seconds that each picture stays.</summary>
    public float _Seconds = 9;

    private BillboardCycler boards;
    private float nextTime;

    protected override void OnBegin()
    {
        boards = Get<BillboardCycler>();
        BillboardCycler.pattern = [.. _Pictures.textures];
        boards.FinishStarting();
        nextTime = Clock.Time + _Seconds;
    }

    protected override void OnFrame()
    {
        if (Clock.Time < nextTime) return;
        boards.ShowNext();
        nextTime = Clock.Time + _Seconds;
    }
}
