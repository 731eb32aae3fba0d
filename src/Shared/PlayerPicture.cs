namespace Ostrelle.Shared;

/// <summary>The picture that a player's game has taken or chosen, and that others load.</summary>
public static class PlayerPicture
{
    /// <summary>Pixels on each side. A small file can unfold into gigabytes, so the size is read from its head first.</summary>
    public const int Largest = 512;

    /// <summary>Of the file, in bytes. The game's own have about 80 KB, and the service may send thousands at once.</summary>
    public const int LargestFile = 300 * 1024;
}
