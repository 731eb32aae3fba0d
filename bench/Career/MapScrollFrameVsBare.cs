using Ostrelle.Desktop;

namespace Ostrelle.Bench;

/// <summary>How much longer a whole frame of the career's map takes than its draws alone, while it is scrolled.</summary>
internal sealed class MapScrollFrameVsBare : DrawnFigure
{
    public override string Name => "map-scroll-frame-vs-bare";

    public override double Aim => 1.15;

    public override double Measure()
    {
        Open("map", static () => MapScene.Build("map-10-bare"));
        while (!Scenes.FindFirst<CareerStage>()) DrawFrame();
        // The tiles have popped up by then.
        for (var i = 0; i < 180; i++) DrawFrame();
        Scenes.FindFirst<WidgetCamera>()!.Camera.Enabled = false;
        return FrameOverDraws(Scenes.FindFirst<CareerMap>()!._CameraAnim.Get<Camera>()!, Scroll);
    }

    private static void Scroll()
    {
        UserInput.OnScrollEvent.Raise(-0.1f);
        DrawFrame();
    }
}
