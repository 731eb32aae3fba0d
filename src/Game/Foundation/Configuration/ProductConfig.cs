using System.Xml.Serialization;

namespace Ostrelle.Game;

/// <summary>
/// The switches and addresses that differ between products. A stored copy goes before the one that is built in; when
/// neither can be read, the values in this class hold.
/// </summary>
public partial class ProductConfig
{
    private static ProductConfig mInstance;
    private static int mRetryCount = 2;

    public bool ForceLocal;

    /// <summary>Drops all fetched files when the product has been updated.</summary>
    public bool ClearCache;

    /// <summary>Also while the window is minimised.</summary>
    public bool RunInBackground;
    public List<DebugDeviceInfo> DebugDevices;

    /// <summary>The content server's address.</summary>
    public string DataPath = "";
    public string LocalDataPath = "Data";
    public string ConsolePassword;
    public string ConsoleEnablePattern;

    /// <summary>Numbers of log categories, separated by commas.</summary>
    public string DebugMask;
    public Priority LogPriority = Priority.High;
    public bool RemoteLogShowLog;
    public bool RemoteLogShowWarning;
    public bool RemoteLogShowError;
    public bool RemoteLogShowException = true;
    public bool RemoteLogShowStackTrace = true;
    public int TargetFrameRate = 30;
    public bool CreateDeviceLog;
    [XmlElement] public List<Locale> Locale;
    [XmlElement] public List<VersionUpdateInfo> PlatformVersions;

    /// <summary>Days for which the offer of an update stays quiet once it was declined.</summary>
    public int NotificationFrequency = 1;

    /// <summary>Raised once when the configuration is there, then cleared.</summary>
    public static readonly Signal OnReady = new();

    public static string mAppName { get; set; } = "Tizo";

    public static bool pIsReady => mInstance is not null;

    /// <summary>The values in this class until a configuration has been loaded.</summary>
    public static ProductConfig pInstance => mInstance ?? new ProductConfig();

    /// <summary>The preference that holds the stored copy.</summary>
    public static string Key => ProductSettings.pInstance._AppName + ".xml";

    /// <summary>Reads the configuration and calls back, all before it returns.</summary>
    public static void Init(Action inCallback, bool loadLocal = false)
    {
        if (inCallback is not null) OnReady.Add(inCallback);
        AsyncLoader.Init();
        mInstance = Load();
        mInstance.Apply();
        OnReady.Raise();
        OnReady.Clear();
    }

    /// <summary>Has a tester's device log more. Also asked again after a social login, which changes the player's id.</summary>
    public static partial void CheckIfDebugDevice();

    private static ProductConfig Load()
    {
        while (true)
        {
            try
            {
                if (Utilities.DeserializeFromXml<ProductConfig>(ReadText(), Key, rethrow: true) is { } loaded) return loaded;
                ZVDebug.LogError("Failed to deserialize product config xml : it is empty");
            }
            catch (InvalidOperationException e)
            {
                ZVDebug.LogError("Failed to deserialize product config xml : " + e.Message);
            }
            Preferences.Delete(Key);
            if (--mRetryCount < 0)
            {
                ZVDebug.LogWarning("Failed to load product config xml, using default.");
                return new ProductConfig();
            }
            ZVDebug.LogWarning($"Failed to load product config xml, retrying : {mRetryCount}");
        }
    }

    private static string ReadText()
    {
        if (Preferences.Has(Key))
        {
            Log.Message("Loading Product xml from Player Prefs.");
            return Preferences.GetText(Key);
        }
        Log.Message("Loading Product xml from within resources folder.");
        var file = ResourceManager.LoadFromResources<TextAsset>(ProductSettings.pInstance._AppName);
        return file ? file.Text : null;
    }

    private void Apply()
    {
        if (string.IsNullOrEmpty(DebugMask)) Log.Message("Debug Mask not specified.");
        else ZVDebug.AddMaskFromArray(DebugMask);
        ZVDebug.pLogPriority = LogPriority;
        Application.RunInBackground(typeof(ProductConfig), RunInBackground);
        if (LogConsole.pInstance is { } console && console)
        {
            console._RemoteShowLog = RemoteLogShowLog;
            console._RemoteShowWarning = RemoteLogShowWarning;
            console._RemoteShowError = RemoteLogShowError;
            console._RemoteShowException = RemoteLogShowException;
            console._RemoteShowStackTrace = RemoteLogShowStackTrace;
        }
        CheckIfDebugDevice();
    }
}
