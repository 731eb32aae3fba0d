namespace Ostrelle.Bench;

/// <summary>
/// How many times faster than in reality two whole games play a match against each other. Both run in one process of the tests,
/// which know how to keep several games apart.
/// </summary>
internal sealed class OnlineMatchSpeed() : PlayedFigure("GameTests", "match-speed")
{
    public override string Name => "online-match-speed";

    public override double Aim => 200;
}
