namespace Ostrelle.Game;

/// <summary>What a friend on the social network wants of the player: he gives energy, or asks for some.</summary>
public sealed class Request
{
    public string ID;
    public string fromID;
    public string fromName;
    public string message;

    /// <summary>The sender gives; otherwise he asks.</summary>
    public bool isAccepted;
    public bool isSelected;
    public bool toDelete;
}
