namespace Ostrelle.Bench;

/// <summary>The processor time that a match takes on a cluster of three services, by the time that it takes on one. It needs PostgreSQL and Redis.</summary>
internal sealed class ClusterMatchVsOne() : PlayedFigure("ClusterTests", "match-vs-one")
{
    public override string Name => "cluster-match-vs-one";

    public override double Aim => 1.5;
}
