namespace Ostrelle.Game;

/// <summary>The one way to the rooms of online matches.</summary>
public static class ZVMultiplayerManager
{
    public static void Init(bool connectToServerOnInit, NetworkEventCallback eventCallback) { }
}
