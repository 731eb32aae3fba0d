namespace Ostrelle.Game;

/// <summary>Watches over the requests that are on their way.</summary>
public static class WebRequestProcessor
{
    /// <summary>Drops all requests that a change of scene may end.</summary>
    public static void KillAll() { }
}
