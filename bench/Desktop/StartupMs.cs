namespace Ostrelle.Bench;

/// <summary>To the first frame that shows a scene.</summary>
internal sealed class StartupMs() : LaunchFigure("First frame after ", seconds: 0)
{
    public override string Name => "startup-ms";

    public override double Aim => 1500;
}
