namespace Ostrelle.Game;

/// <summary>Writes the log to a file on the device and posts it to a collector.</summary>
public sealed class LogConsole : BaseBehaviour
{
    public bool _RemoteShowLog;
    public bool _RemoteShowWarning;
    public bool _RemoteShowError;
    public bool _RemoteShowException = true;
    public bool _RemoteShowStackTrace = true;

    public static LogConsole pInstance { get; private set; }

    /// <summary>The exceptions of this run.</summary>
    public int mNumExceptions { get; private set; }

    public void CreateLogFile() { }

    protected override void OnWake()
    {
        pInstance = this;
        Log.Written.Add(this, (_, _, kind) => mNumExceptions += kind == LogKind.Exception ? 1 : 0);
    }
}
