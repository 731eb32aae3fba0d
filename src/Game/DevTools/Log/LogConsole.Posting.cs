namespace Ostrelle.Game;

/// <summary>What the developers' console and a collector on the network get of the log.</summary>
public sealed partial class LogConsole
{
    /// <summary>
    /// The collector's address, which may hold a key to it: it is never logged. None by default, and then nothing is posted.
    /// </summary>
    public string _RemoteLogURL = "";

    private string mSessionID;

    static partial void Mirror(string text, string stack, LogKind kind) => UiConsole.LogHandler(text, stack, kind);

    partial void PreparePosts()
    {
        mSessionID = Guid.NewGuid().ToString();
        var server = PlatformUtilities.GetBuildServerType();
        if (_RemoteLogURL.Length > 0) _RemoteLogURL += $"tag/{ProductSettings.pInstance._AppName}-{server},{server}/";
    }

    partial void Post(string text, string stack, LogKind kind)
    {
        if (_RemoteLogURL.Length == 0 || !IsPosted(kind) || text.StartsWith("[EGL]", StringComparison.Ordinal)) return;
        Transfer.Post(_RemoteLogURL, [], [.. Describe(text, stack, kind)]);
    }

    private bool IsPosted(LogKind kind) => kind switch
    {
        LogKind.Error => _RemoteShowError,
        LogKind.Warning => _RemoteShowWarning,
        LogKind.Message => _RemoteShowLog,
        LogKind.Exception => _RemoteShowException,
        _ => false,
    };

    private IEnumerable<(string Name, string Value)> Describe(string text, string stack, LogKind kind)
    {
        yield return ("Type", kind == LogKind.Message ? "Log" : kind.ToString());
        yield return ("Message", text);
        yield return ("Build", ProductSettings.pInstance._BuildNumber);
        yield return ("Version", ProductSettings.GetProductVersion());
        // The collector files runs under this name, with its blank.
        if (!string.IsNullOrEmpty(mSessionID)) yield return ("Session ID ", mSessionID);
        yield return ("NetWorkType", Device.HasNetwork ? "ReachableViaLocalAreaNetwork" : "NotReachable");
        if (Utilities.GetUniqueID() is { Length: > 0 } id) yield return ("UUID", id);
        if (FacebookManager.pIsLoggedIn && FacebookManager.pUserID is { Length: > 0 } account) yield return ("FB User ID", account);
        if (_RemoteShowStackTrace) yield return ("StackTrace", stack);
        yield return ("DeviceModel", Device.Model);
        yield return ("DeviceName", Environment.MachineName);
        yield return ("Device OS", Device.OperatingSystem);
        yield return ("ProcessorType", Device.Processor);
        yield return ("ProcessorCount", $"{Environment.ProcessorCount}");
    }
}
