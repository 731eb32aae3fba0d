namespace Ostrelle.Game;

/// <summary>What identifies this build: its name, its versions and the secrets that it shares with its services.</summary>
public sealed class ProductSettings : DataAsset
{
    private static ProductSettings mInstance;

    public string _AppName = "";

    /// <summary>Signs the requests to the web service.</summary>
    public string _SecretKey = "";

    /// <summary>Scrambles what goes to the leagues and comes from them.</summary>
    public string _ScrambleKey = "";
    public string _HashSalt = "";

    /// <summary>The web service's address. Empty: the game runs a service of its own.</summary>
    public string _ServiceAddress = "";
    public string _DevPath = "";
    public string _QAPath = "";
    public string _DemoPath = "";
    public string _LivePath = "";
    public bool _LoadSceneBundlesInEditor;
    public bool _SimulateFBLogin;
    public List<string> _NonBundledLevels = ["Transition", "Startup", "LevelEditor"];
    public string _BuildNumber = "6";
    public ProductInfo[] Products = [];

    public static ProductSettings pInstance
    {
        get
        {
            if (!mInstance) mInstance = ResourceManager.LoadFromResources<ProductSettings>(nameof(ProductSettings));
            return mInstance ? mInstance : mInstance = new ProductSettings();
        }
        internal set => mInstance = value;
    }

    /// <summary>This platform's entry, or none.</summary>
    public static ProductInfo GetCurrentProductInfo() =>
        Array.Find(pInstance.Products, static product => product.Platform == PlatformUtilities.GetCurrentPlatform());

    public static string GetProductVersion() => GetCurrentProductInfo()?.Version ?? "";

    public class ProductInfo
    {
        public Platform Platform;
        public string Version = "";
    }
}
