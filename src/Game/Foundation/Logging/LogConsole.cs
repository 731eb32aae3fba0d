/*
 * Subscribes to the engine's log on waking and sends each entry through OnLogged: first to Mirror
 * and Post, then past the filter to the exception count and the file. Mirror and Post are partial
 * methods, whose calls vanish in a build that gives them no body. WriteEntry does nothing until
 * CreateLogFile has begun a file.
 */
namespace Ostrelle.Game;

/// <summary>
/// Hears all that is logged: shows it in the developers' console, counts exceptions, writes the device's log file and, where an
/// address is given, posts to a collector.
/// </summary>
public sealed partial class LogConsole : BaseBehaviour
{
    private static readonly string[] harmlessExceptions = ["SocketException", "FileNotFoundException", "HostException"];

    public string _FileName = "DeviceLog";
    public bool _EnableLog = true;
    public bool _ShowLog;
    public bool _ShowWarning = true;
    public bool _ShowError = true;
    public bool _ShowStackTrace = true;

    // What goes to the collector.
    public bool _RemoteShowLog;
    public bool _RemoteShowWarning;
    public bool _RemoteShowError;
    public bool _RemoteShowException = true;
    public bool _RemoteShowStackTrace = true;

    public static LogConsole pInstance { get; private set; }

    /// <summary>The exceptions of this run.</summary>
    public static int pNumExceptions { get; private set; }

    /// <summary>
    /// Watching a single category is enough to lift the filter for every entry, not just for those
    /// of that category.
    /// </summary>
    private static bool IsEverythingWatched => ZVDebug.pLogPriority == Priority.Always || ZVDebug.pMask != Mask.None;

    protected override void OnWake()
    {
        // The stored settings go to ZVDebug before the console may remove itself, so they count
        // even where _EnableLog is off.
        if (Preferences.Has("LogPriority")) ZVDebug.pLogPriority = (Priority)Preferences.GetInt("LogPriority");
        if (Preferences.Has("DebugMask")) ZVDebug.AddMask(Preferences.GetText("DebugMask"));
        if (!_EnableLog)
        {
            Object.Destroy();
            return;
        }
        Object.SurvivesSceneLoads = true;
        AppDomain.CurrentDomain.UnhandledException += WriteCrash;
        Log.Written.Add(this, OnLogged);
        pInstance = this;
    }

    protected override void OnBegin() => PreparePosts();

    /// <summary>
    /// The event lives as long as the process and would go on calling a removed console. Where
    /// OnWake left early and never subscribed, this does nothing.
    /// </summary>
    protected override void OnRemoved() => AppDomain.CurrentDomain.UnhandledException -= WriteCrash;

    /// <summary>Shows a message in the developers' console.</summary>
    static partial void Mirror(string text, string stack, LogKind kind);

    partial void PreparePosts();

    partial void Post(string text, string stack, LogKind kind);

    private void OnLogged(string text, string stack, LogKind kind)
    {
        Mirror(text, stack, kind);
        Post(text, stack, kind);
        if (!_EnableLog || !IsEverythingWatched && !IsShown(kind)) return;
        // Goes by the text and not by the kind, so a warning that mentions an "Exception" counts
        // too, while one that names a SocketException does not. What the filter has dropped is not
        // counted.
        if (text.Contains("Exception") && !Array.Exists(harmlessExceptions, text.Contains)) pNumExceptions++;
        WriteEntry(text, stack);
    }

    private bool IsShown(LogKind kind) => kind switch
    {
        LogKind.Message => _ShowLog,
        LogKind.Warning => _ShowWarning,
        _ => _ShowError,
    };
}
