namespace Ostrelle.Bench;

/// <summary>From PLAY until there is an opponent, on a cluster of three services where 2,000 players look for one within ten seconds.</summary>
internal sealed class MatchFoundMs() : PlayedFigure("ClusterTests", "match-found", "2000")
{
    public override string Name => "match-found-ms";

    public override double Aim => 300;
}
