namespace Ostrelle.Game;

/// <summary>A player whose properties lie in the room.</summary>
public class ZVPhotonPlayer : Player
{
    public const string PROPPREFIX_PlayerData = "PDATA";

    public static ZVPhotonPlayer LocalPlayer => GetLocalPlayer() as ZVPhotonPlayer;

    public static ZVPhotonPlayer GetPlayerWithPhotonID(int actor) =>
        PlayerManager.Players.OfType<ZVPhotonPlayer>().FirstOrDefault(player => player.GetPhotonID() == actor);

    /// <summary>The actor who owns the player's view.</summary>
    public int GetPhotonID() => Get<ZVPhotonView>() is var view && view ? view.OwnerId : -1;

    public void DisconnectPermanently() { }
}
