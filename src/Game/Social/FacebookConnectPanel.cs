namespace Ostrelle.Game;

/// <summary>Invites a guest to connect an account of the social network.</summary>
public sealed class FacebookConnectPanel : GuiPanel
{
    public static bool pIsShown { get; private set; }

    /// <summary>Shows nothing, and calls nobody, as long as there is no invitation.</summary>
    public static void Show(Action onConnectYes, Action onConnectNo) { }
}
