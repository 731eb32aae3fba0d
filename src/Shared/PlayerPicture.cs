namespace Ostrelle.Shared;

/// <summary>The picture that a player's game has taken or chosen, and that others load.</summary>
public static class PlayerPicture
{
    /// <summary>Pixels on each side. A small file can unfold into gigabytes, so the size is read from its head first.</summary>
    public const int Largest = 512;

    /// <summary>Of the file, in bytes: with four for each point it can say no more, and some remain for what stands around them.</summary>
    public const int LargestFile = 4 * Largest * Largest + 16 * 1024;
}
