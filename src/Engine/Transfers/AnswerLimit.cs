namespace Ostrelle.Engine;

/// <summary>
/// How many bytes an answer may have when it is unpacked, by what was asked for: some times what an honest one has. Whoever is at the
/// other end could fill the memory otherwise.
/// </summary>
public static class AnswerLimit
{
    /// <summary>Somebody is there.</summary>
    public const int Sign = 64 << 10;

    /// <summary>A player's.</summary>
    public const int Picture = 2 << 20;

    /// <summary>A profile, a list of friends, a data file.</summary>
    public const int Record = 8 << 20;

    public const int Bundle = 256 << 20;
}
