namespace Ostrelle.Game;

/// <summary>A player of a knock-out tournament.</summary>
public class KOTournamentPlayer : Player
{
    /// <summary>None until it is loaded.</summary>
    public Texture mAvatarPicture;
}
