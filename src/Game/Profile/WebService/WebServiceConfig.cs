namespace Ostrelle.Game;

/// <summary>How long an endpoint may take, how often it is tried again and to which group it belongs.</summary>
public sealed class WSConfig
{
    /// <summary>An address belongs to the endpoint when it ends with this name.</summary>
    public string Name = "";
    public string Group = "";
    public float TimeOut = 10;
    public int RetryCount;

    public WSConfig() { }

    public WSConfig(string inName, string inGroup, float inTimeOut, int inRetryCount) =>
        (Name, Group, TimeOut, RetryCount) = (inName, inGroup, inTimeOut, inRetryCount);
}

/// <summary>The settings of all endpoints, from a data file or, without it, from the table below.</summary>
[System.Xml.Serialization.XmlRoot("WebServiceConfigs")]
public sealed class WebServiceConfig
{
    private const string FileName = "WebServiceConfig.xml";

    private static WebServiceConfig mInstance;

    public List<WSConfig> Configs = [];

    /// <summary>Keeps its callbacks: they run again after each later load.</summary>
    public static readonly Signal OnReady = new();

    public static bool pIsReady => mInstance is not null;

    public static void Init(Action inCallback)
    {
        UpdateManager.AddUpdateListener(FileName, LoadXML);
        if (inCallback is not null) OnReady.Add(inCallback);
        if (!pIsReady) LoadXML(FileName);
        else inCallback?.Invoke();
    }

    /// <summary>The settings of the first endpoint whose name ends the address, or none.</summary>
    public static WSConfig GetConfig(string inURL)
    {
        if (pIsReady) return mInstance.Configs.Find(config => inURL.EndsWith(config.Name, StringComparison.Ordinal));
        ZVDebug.LogError("Error! WebServiceConfig is not ready yet");
        return null;
    }

    public static void LoadXML(string inFileName) => ResourceManager.Load<string>(inFileName, text =>
    {
        if (text is not null) Read(inFileName, text);
        else
        {
            ZVDebug.LogError("Failed to load file : " + inFileName);
            SetDefaults();
        }
        OnReady.Raise();
    });

    public static void SetDefaults() => mInstance = new WebServiceConfig
    {
        Configs =
        [
            new("initGuest", "Guest", 30, 1), new("syncGuest", "Guest", 30, 3), new("startup", "Config", 20, 1),
            new("connect", "FB", 20, 1), new("sync", "FB", 60, 3), new("sendGifts", "FB", 60, 1), new("readGifts", "FB", 60, 1),
            new("getFbGifts", "FB", 60, 1), new("deleteGifts", "FB", 60, 1),
            new("levelLeaderboard", "League", 30, 1), new("globalLeaderboard", "League", 60, 1),
            new("requestAwardStatus", "Awards", 60, 1),
            new("report_online", "Stats", 10, 1), new("report_install", "Stats", 10, 1), new("send_funnel", "Stats", 10, 1),
        ],
    };

    /// <summary>Writes the built-in table as a data file to start from.</summary>
    public static void Save()
    {
        SetDefaults();
        FileUtilities.WriteToXMLFile(mInstance, FileName);
    }

    private static void Read(string inFileName, string inText)
    {
        try
        {
            mInstance = Utilities.DeserializeFromXml<WebServiceConfig>(inText, rethrow: true) ?? mInstance;
        }
        catch (Exception e)
        {
            ZVDebug.LogError("Failed to deserialize : " + inFileName + "\n Message : " + e.Message);
        }
        if (mInstance is null) SetDefaults();
    }
}
