namespace Ostrelle.Rooms;

/// <summary>A server that the present one has followed: its rooms went with it.</summary>
/// <param name="Life">The seconds that it is known to have lived, by its own clock.</param>
public sealed record EarlierServer(string Id, double Life)
{
    /// <summary>The life of one that hasn't ended after all.</summary>
    public const double Endless = double.PositiveInfinity;

    /// <summary>The life of one that doesn't answer, and may have ended.</summary>
    public const double Uncertain = double.NaN;

    public bool HasEnded => double.IsFinite(Life);
}
