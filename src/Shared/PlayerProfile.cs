namespace Ostrelle.Shared;

/// <summary>All that a player has, as the text that his game sends.</summary>
public static class PlayerProfile
{
    /// <summary>In bytes. Who owns everything and has a thousand friends needs half of it.</summary>
    public const int Largest = 256 * 1024;
}
