using System.Diagnostics;

namespace Ostrelle.Bench;

/// <summary>
/// The longest frame, with its drawing, while the player goes from the menu to each place for the first time: what he sees as a hitch, so
/// those behind a loading screen don't count. Each is named with its own longest frame.
/// </summary>
internal sealed class FirstOpenMs : DrawnMatchFigure
{
    private const int SecondsAtEach = 4;

    private static readonly (string Name, Action Open)[] places =
    [
        ("locker room", () => Go(States.LockerRoom)),
        ("back to the menu", () => Go(States.MainMenu)),
        ("bag", UIBagController.ShowBonusOpenBag),
        ("card kicks", () => Go(States.BlitzPreMatch)),
        ("menu", () => Go(States.MainMenu)),
        ("map", () => Go(States.CareerMap)),
        ("menu again", () => Go(States.MainMenu)),
        ("match", () => SinglePlayerLogic.PlayLevel(4)),
    ];

    public override string Name => "first-open-ms";

    public override double Aim => 50;

    protected override double MeasureFromMenu()
    {
        HoldQuality();
        StepUntil(static () => !Scenes.FindFirst<UiLoadingScreen>());
        if (Scenes.FindFirst<UserNotifyManager>() is { } greetings) greetings._UserNotifyList.Clear();
        for (var i = 0; i < 60; i++) DrawFrame();
        return places.Max(place =>
        {
            Notices.Add(place.Open);
            var longest = Enumerable.Range(0, (int)(SecondsAtEach / Frame)).Max(static _ => DrawFrame() is var spent && IsLoading ? 0 : spent);
            Console.WriteLine($"  {place.Name}: {longest:0} ms");
            return longest;
        });
    }

    private static bool IsLoading => GuiManager.Instance._TransitionPanel.isShown;

    private static void Go(string state) => GraskFSM.pInstance.ChangeState(state);

    /// <summary>One that comes as often as on a screen, so that work beside the frames has the time that it has in the game.</summary>
    private static double DrawFrame()
    {
        var watch = Stopwatch.StartNew();
        FrameLoop.Step(Frame);
        Window.Finish();
        var spent = watch.Elapsed;
        if (spent.TotalSeconds < Frame) Thread.Sleep(TimeSpan.FromSeconds(Frame) - spent);
        return spent.TotalMilliseconds;
    }
}
