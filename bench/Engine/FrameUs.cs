namespace Ostrelle.Bench;

/// <summary>Microseconds for a frame in which 1000 components only hear their callback: the cost of the loop itself.</summary>
internal sealed class FrameUs : Figure
{
    private sealed class Idle : Component
    {
        private int frames;

        protected override void OnFrame() => frames++;
    }

    public override string Name => "idle-frame-us";

    public override double Aim => 10;

    public override double Measure()
    {
        for (var i = 0; i < 1000; i++) new SceneObject().Add<Idle>();
        return Best(5000, static () => FrameLoop.Step(1f / 60)) * 1000;
    }
}
