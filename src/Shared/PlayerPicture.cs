namespace Ostrelle.Shared;

/// <summary>The picture that a player's game has taken or chosen, and that others load.</summary>
public static class PlayerPicture
{
    /// <summary>Pixels on each side. A small file can unfold into gigabytes, so the size is read from its head first.</summary>
    public const int Largest = 512;
}
