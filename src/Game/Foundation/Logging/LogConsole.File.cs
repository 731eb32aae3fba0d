namespace Ostrelle.Game;

/// <summary>The device's log file. That of the last run is kept beside it.</summary>
public sealed partial class LogConsole
{
    /// <summary>A game that logs the same fault in every frame must not fill the disk: the file begins anew.</summary>
    private const int LargestFile = 5_000_000;

    private static readonly string entryEnd = new('-', 124);

    /// <summary>A crash is written by the thread that failed.</summary>
    private readonly Lock writing = new();

    /// <summary>None while there is no log file.</summary>
    private string mFullPath;
    private int written;

    /// <summary>Begins a new file. What goes into it is chosen anew, too.</summary>
    public string CreateLogFile()
    {
        _ShowLog = _ShowWarning = _ShowError = false;
        BeginFile();
        return _FileName;
    }

    /// <summary>Nothing is written from now on until a new file begins.</summary>
    public void CloseLogFile()
    {
        lock (writing) mFullPath = null;
    }

    /// <summary>Forgets what was logged, also in the last run, and goes on in a new file. False when there is no log.</summary>
    public bool ClearLog()
    {
        if (mFullPath is not { } path) return false;
        CloseLogFile();
        if (Files.Exists(path)) Files.Delete(path);
        if (ProductConfig.pInstance.CreateDeviceLog) CreateLogFile();
        return true;
    }

    private void BeginFile()
    {
        var path = Place(_FileName);
        var previous = Place(_FileName + "_Prev");
        CloseLogFile();
        Log.Message("Logging to file : " + path);
        try
        {
            if (Files.Exists(path)) Files.Write(previous, Files.ReadBytes(path));
            else if (Files.Exists(previous)) Files.Delete(previous);
            var head = Describe();
            Files.Write(path, head);
            (written, mFullPath) = (head.Length, path);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            ZVDebug.LogWarning($"There is no device log: {e.Message}");
        }
    }

    private void WriteEntry(string text, string stack)
    {
        if (mFullPath is null) return;
        Append(_ShowStackTrace ? $"{text}\n\n{stack}\n{entryEnd}\n" : $"{text}\n{entryEnd}\n");
        if (written > LargestFile) BeginFile();
    }

    /// <summary>The log reports other exceptions that nobody caught; one without a kind of its own says too little there.</summary>
    private void WriteCrash(object sender, UnhandledExceptionEventArgs e)
    {
        if (e.ExceptionObject is not Exception exception || exception.GetType() != typeof(Exception)) return;
        pNumExceptions++;
        Append($"UnhandledException\n{exception.Source}\n{exception.Message}\n{exception.StackTrace}\n");
    }

    private void Append(string lines)
    {
        lock (writing)
        {
            if (mFullPath is null) return;
            try
            {
                Files.Append(mFullPath, lines);
                written += lines.Length;
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                // With a full disk there is nowhere to tell of it but the console.
                mFullPath = null;
                ZVDebug.LogWarning($"The device log has ended: {e.Message}");
            }
        }
    }

    private static string Place(string name) => Files.Join(PlatformUtilities.GetPersistentDataPath(), name + ".txt");

    private static string Describe() =>
        $"""
        Korvo Version : {typeof(Log).Assembly.GetName().Version}
        Platform : {PlatformUtilities.GetCurrentPlatform()}
        OS Version : {PlatformUtilities.GetOSVersion()}
        Product Version : {ProductSettings.GetProductVersion()}
        Device Name : {Environment.MachineName}
        Device Model : {Device.Model}
        System Memory : {Device.SystemMemory} MB
        Graphics Memory : {Device.GraphicsMemory} MB
        Cache:maximumAvailableDiskSpace : 0 bytes
        Cache:spaceOccupied : 0 bytes
        Cache:spaceFree : 0 bytes
        Server Type : {PlatformUtilities.GetBuildServerType()}
        Build Type : {(PlatformUtilities.IsLocalBuild() ? "Local" : "CDN")}
        {new string('-', 51)}


        """;
}
