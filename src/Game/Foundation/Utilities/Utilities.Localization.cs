/*
 * Loads the table of texts and hands it to Localization. LoadLocalization asks ResourceManager for
 * the file; OnLocalizationLoaded keeps its bytes, which Localization gets through
 * LoadLocalizationFile, and sets a language if none is stored. A FormatException on the way leads
 * to RetryLocalization, which loads the file again or gives up. mLocaleLoaded turns true on
 * success and on giving up alike, so it does not prove that there are texts.
 */
using System.Text;

namespace Ostrelle.Game;

/// <summary>Loading the table of texts.</summary>
public static partial class Utilities
{
    private const string LocalizationFile = "Localization.csv";

    private static byte[] mLocalizationData;
    /// <summary>
    /// Not reset after a load: the first parse failure takes it from 1 to 0 and loads again, the
    /// second takes it to -1 and gives up.
    /// </summary>
    private static int mLocalizationRetryCount = 1;

    /// <summary>The table is in use, or given up.</summary>
    public static bool mLocaleLoaded { get; private set; }

    /// <summary>A change of scene must not drop this load: nobody waits for it, and without it there are no texts.</summary>
    public static void LoadLocalization(string assetName = null)
    {
        ResourceManager.Load<string>(LocalizationFile, OnLocalizationLoaded, dontDestroyOnLoad: true);
        // A newer file runs this same load again; the name passed in is ignored.
        UpdateManager.AddUpdateListener(LocalizationFile, LoadLocalization);
    }

    public static byte[] LoadLocalizationFile(string path) => mLocalizationData;

    public static string GetLanguage()
    {
        if (!ProductConfig.pIsReady) return Localization.Language;
        var locale = MobileUtilities.GetDeviceLocale();
        var language = ProductConfig.pInstance.Locale?.Find(l => l.ID == locale || l.Variant?.Contains(locale) == true)?.Language;
        Log.Message($"Sys Lang : {Device.Language},  Locale :  {language}");
        return "ENGLISH";
    }

    private static void OnLocalizationLoaded(string text)
    {
        if (text is null)
        {
            mLocaleLoaded = true;
            ZVDebug.LogError("Failed to load Localization xml : " + LocalizationFile);
            return;
        }
        mLocalizationData = Encoding.UTF8.GetBytes(text);
        Localization.Source = LoadLocalizationFile;
        Localization.IsLoaded = false;
        ResourceManager.Unload(LocalizationFile);
        try
        {
            if (Preferences.GetText("Language").Length == 0) Localization.Language = GetLanguage();
            mLocaleLoaded = true;
        }
        catch (FormatException e)
        {
            RetryLocalization(LocalizationFile, e.Message);
        }
    }

    private static void RetryLocalization(string file, string error)
    {
        ZVDebug.LogError($"May be failed to parse Localization file, retrying : {mLocalizationRetryCount}, {error}");
        // The stored copy goes first, or the retry could read the same broken text.
        Preferences.Delete(file);
        if (--mLocalizationRetryCount < 0) mLocaleLoaded = true;
        else ResourceManager.Load<string>(LocalizationFile, OnLocalizationLoaded, dontDestroyOnLoad: true);
    }
}
