namespace Ostrelle.Shared;

/// <summary>The id of a player, a gift or a challenge as somebody else's game or service tells it. Whoever keeps it keeps no more than an honest one has.</summary>
public static class ForeignId
{
    public const int Longest = 128;

    public static string? Cut(string? id) => id?.Length > Longest ? id[..Longest] : id;
}
