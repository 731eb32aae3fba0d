namespace Ostrelle.Bench;

/// <summary>Putting back all class-level state of engine and game, which every test pays for.</summary>
internal sealed class ResetMs : Figure
{
    public override string Name => "reset-ms";

    public override double Aim => 20;

    public override double Measure() => Best(50, ClassState.Reset);
}
