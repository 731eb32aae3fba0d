namespace Ostrelle.Game;

/// <summary>The developers' console.</summary>
public sealed class UiConsole : BaseBehaviour
{
    /// <summary>Whether the gesture that opens the console is watched for.</summary>
    public static bool pEnableConsole;
}
