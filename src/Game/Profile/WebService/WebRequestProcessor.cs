namespace Ostrelle.Game;

/// <summary>Watches over the requests that are on their way, once a frame, for the whole run.</summary>
public sealed class WebRequestProcessor : BaseBehaviour
{
    private static WebRequestProcessor mInstance;

    private readonly List<WebRequest> mRequests = [];

    /// <summary>Raised with a group's name when its requests have been dropped.</summary>
    public static readonly Signal<string> OnGroupKilled = new();

    public static void Init()
    {
        if (mInstance) return;
        var home = new SceneObject("WebRequestProcessor") { IsStatic = true, SurvivesSceneLoads = true };
        mInstance = home.Add<WebRequestProcessor>();
    }

    public static void AddRequest(WebRequest inRequest)
    {
        Init();
        mInstance.mRequests.Add(inRequest);
    }

    /// <summary>Drops all requests that a change of scene may end.</summary>
    public static void KillAll()
    {
        if (mInstance) mInstance.mRequests.RemoveAll(static request => request.Kill());
    }

    /// <summary>Drops the requests of a group of endpoints: nobody waits for their answers any more.</summary>
    public static void KillGroup(string inGroup)
    {
        if (!mInstance) return;
        mInstance.mRequests.RemoveAll(request => request.pConfig?.Group == inGroup);
        OnGroupKilled.Raise(inGroup);
    }

    /// <summary>A callback may start and drop requests: the length is read anew, and an entry is only removed if it still stands where it stood.</summary>
    protected override void OnFrame()
    {
        for (var i = 0; i < mRequests.Count;)
        {
            var request = mRequests[i];
            if (!request.IsDone())
            {
                i++;
                continue;
            }
            request.Complete();
            if (i < mRequests.Count && mRequests[i] == request) mRequests.RemoveAt(i);
            else ZVDebug.LogWarning("Trying to remove an element that does not exist : " + mRequests.Count + " " + i);
        }
    }
}
