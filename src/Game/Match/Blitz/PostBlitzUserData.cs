namespace Ostrelle.Game;

/// <summary>A row in the standings of a blitz.</summary>
public sealed class PostBlitzUserData
{
    public string username;

    /// <summary>Counted from 1.</summary>
    public int rank;

    public int score;

    /// <summary>No match against the clock has brought the player more.</summary>
    public bool isNewBest;

    /// <summary>An address; none for the player himself.</summary>
    public string profileImage;
}
