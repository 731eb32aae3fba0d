namespace Ostrelle.Game;

/// <summary>Reminds the player of the game while it is closed.</summary>
public static class LocalNotifications
{
    public static void Init() { }
}
