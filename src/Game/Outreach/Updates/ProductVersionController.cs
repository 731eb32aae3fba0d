using System.Globalization;

namespace Ostrelle.Game;

/// <summary>Compares the running version with the published one and offers the update.</summary>
public static class ProductVersionController
{
    /// <summary>The preference with the version that the player declined, and when.</summary>
    public const string NotificationKey = "VersionNotificationCount";

    private const string PopupPath = "productupdatepopup.gpak/NewVersionPopup";

    private static readonly Signal mOnReady = new();

    /// <summary>What came of comparing: badges ask for it all the time.</summary>
    private static (bool IsKnown, VersionUpdateInfo Newer) comparison;

    public static List<VersionUpdateInfo> Platforms { get; private set; } = [];

    /// <summary>The newer version that was found, or none.</summary>
    public static VersionUpdateInfo UpdatedVersionInfo { get; private set; }

    /// <summary>The offer is still loading, and nothing on the screen tells of it yet.</summary>
    public static bool IsComing { get; private set; }

    /// <summary>Calls back when there is nothing to offer or the player has declined.</summary>
    public static void Init(Action onReady, bool showUiOnReady)
    {
        (Platforms, comparison) = ([.. ProductConfig.pInstance.PlatformVersions ?? []], default);
        if (onReady is not null) mOnReady.Add(onReady);
        if (!showUiOnReady) return;
        IsComing = IsNewVersionAvailable(out var info, CheckSkipDate: false);
        if (IsComing)
        {
            UpdatedVersionInfo = info;
            GuiManager.Open<UiProductVersionController>(
                PopupPath, popup => Offer(popup, info), GuiManager.Instance._OverlayPanels.Object, isAwaited: false, onFailed: OnPopupFailed);
        }
        else Finish();
    }

    /// <param name="CheckSkipDate">True also reports a version that the player has just declined.</param>
    public static bool IsNewVersionAvailable(out VersionUpdateInfo updatedVersionInfo, bool CheckSkipDate)
    {
        if (!comparison.IsKnown) comparison = (Platforms.Count > 0, FindNewer());
        updatedVersionInfo = comparison.Newer is { } newer && (CheckSkipDate || !WasDeclined(newer.Version)) ? newer : null;
        return updatedVersionInfo is not null;
    }

    private static VersionUpdateInfo FindNewer()
    {
        if (Platforms.Count == 0)
        {
            Log.Message("Not ready to verify version update yet");
            return null;
        }
        Log.Message("Checking whether new version is available or not");
        var published = Platforms.Find(static info => info.Name == PlatformUtilities.GetCurrentPlatform());
        var product = ProductSettings.GetCurrentProductInfo();
        if (published is null || product is null)
        {
            ZVDebug.LogError($" Failed to compare the product version \t Is product info NULL?{product is null}\t Is version info NULL?{published is null}");
            return null;
        }
        Log.Message($"Current version is : {product.Version}\tVersion number in Productconfig xml :{published.Version}");
        if (!IsNewer(published.Version, product.Version, out var isForced))
        {
            Log.Message("There wasn't any new update");
            return null;
        }
        Log.Message("There is new update");
        published.ForceUpdate |= isForced;
        return published;
    }

    /// <summary>The first part that differs decides; all but the last one force the update.</summary>
    private static bool IsNewer(string published, string current, out bool isForced)
    {
        var (there, here) = (Parts(published), Parts(current));
        for (var i = 0; i < here.Length; i++)
        {
            var part = i < there.Length ? there[i] : 0;
            isForced = i < here.Length - 1;
            if (part != here[i]) return part > here[i];
        }
        isForced = false;
        return false;

        static int[] Parts(string version) => Array.ConvertAll((version ?? "").Split('.'), static part => int.TryParse(part, out var number) ? number : 0);
    }

    private static bool WasDeclined(string version)
    {
        if (Preferences.GetText(NotificationKey).Split(',', 2) is not [var declined, var time] || declined != version) return false;
        return DateTime.TryParse(time, CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out var moment)
            && (Clock.UtcNow.Date - moment.Date).Days < ProductConfig.pInstance.NotificationFrequency;
    }

    private static void Offer(UiProductVersionController popup, VersionUpdateInfo info)
    {
        IsComing = false;
        popup.OnSkipUpdate.AddOnce(OnDeclined);
        popup.UpdateVersionStatus(info);
    }

    private static void OnPopupFailed()
    {
        ZVDebug.LogError("Failed to load the bundle" + PopupPath, Mask.None, Priority.Low);
        IsComing = false;
        Finish();
    }

    private static void OnDeclined()
    {
        Preferences.Set(NotificationKey, $"{UpdatedVersionInfo.Version},{Clock.UtcNow.ToString("o", CultureInfo.InvariantCulture)}");
        Preferences.Save();
        Finish();
    }

    private static void Finish()
    {
        mOnReady.Raise();
        mOnReady.Clear();
    }
}
