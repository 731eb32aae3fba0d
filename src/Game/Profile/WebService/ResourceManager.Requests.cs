/*
 * Ends the requests under way by handing the call to WebRequestProcessor.KillAll.
 */
namespace Ostrelle.Game;

public static partial class ResourceManager
{
    private static partial void KillRequests() => WebRequestProcessor.KillAll();
}
