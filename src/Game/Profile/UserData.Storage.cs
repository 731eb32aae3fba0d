using System.Text.Json;

namespace Ostrelle.Game;

/// <summary>How the profile is loaded, saved and brought in line with the web service.</summary>
public sealed partial class UserData
{
    /// <summary>The preference that holds the whole profile.</summary>
    public const string SaveKey = GameConfig.ProfileKey;

    private const string UnreadableKey = SaveKey + ".bad";

    /// <summary>True from the first login on: from then on every save is uploaded too.</summary>
    public static bool pLoggedIn { get; set; }

    public static UserData Load()
    {
        FollowEvents();
        var stored = Preferences.GetText(SaveKey);
        if (stored.Length > 0 && TryTake(stored))
        {
            instance.UUID = Device.Id;
            instance.LastCheckinTime = ServerTime.pCurrentTimeString;
        }
        else
        {
            if (stored.Length > 0) Preferences.Set(UnreadableKey, stored);
            CreateDefaultUserData();
        }
        if (!FacebookManager.pIsLoggedIn) FacebookManager.OnGetUserData.AddOnce(OnGetUserData);
        ResourceManager.Load(CountryFlags + instance.Country, dontDestroyOnLoad: true);
        OnPlayerDataUpdatedEvent.Raise(instance);
        instance.SessionCount++;
        return instance;
    }

    /// <summary>The live profile as text, or none.</summary>
    public static string LoadLocalJson() => instance is null ? null : Json.Write(instance);

    public static string SaveLocal()
    {
        var text = LoadLocalJson();
        if (text is null) return null;
        Preferences.Set(SaveKey, text);
        Preferences.Save();
        return text;
    }

    public static void Save()
    {
        if (instance is null) return;
        instance.LastCheckinTime = ServerTime.pCurrentTimeString;
        var text = SaveLocal();
        if (pLoggedIn && ProductConfig.HasService) WebService.Save(OnSaveEvent, text, null);
    }

    /// <summary>
    /// Takes the web service's answer: "true" and "false" change nothing, a profile takes the place of the live one.
    /// </summary>
    public static void SetSaveData(string inData)
    {
        if (Utilities.Equals(inData, "true")) return;
        if (Utilities.Equals(inData, "false"))
        {
            ZVDebug.LogWarning("It could be that, there was a problem with the guest data : " + inData, Mask.Authetication);
            return;
        }
        if (!TryTake(inData)) return;
        instance.UUID = Device.Id;
        instance.LastSyncTime = ServerTime.pCurrentTime;
        SaveLocal();
    }

    /// <summary>Makes a new player with a first outfit the live profile.</summary>
    public static UserData CreateDefaultUserData()
    {
        var old = instance;
        instance = null;
        _ = new UserData();
        instance.TakeSubscribersOf(old);
        CreateDefaultAvatarSet();
        Save();
        return instance;
    }

    public static void ResetPlayerData()
    {
        CreateDefaultUserData();
        Save();
    }

    public static void ResetCareerProgress()
    {
        instance.CareerProgress = [];
        Save();
    }

    /// <summary>Brings up to date what others hold of the profile, after a login and the like.</summary>
    public void RefreshData()
    {
        OnCurrencyUpdate.Raise();
        Country = ServerTime.pGuestData.userCountry;
        RefreshEnergy();
        TakeFreeArticles();
        LoadPicture();
        OnPlayerDataUpdatedEvent.Raise(instance);
    }

    /// <summary>
    /// Makes a text the live profile. One that can't be read changes nothing.
    /// </summary>
    private static bool TryTake(string text)
    {
        var old = instance;
        try
        {
            using var document = JsonDocument.Parse(text ?? "");
            if (!IsProfile(document.RootElement)) throw new JsonException("The text is no profile.");
            var fresh = document.Deserialize<UserData>(Json.Options);
            fresh.FillGaps();
            fresh.TakeSubscribersOf(old);
            instance = fresh;
            return true;
        }
        catch (JsonException e)
        {
            instance = old;
            ZVDebug.LogException(e);
            return false;
        }
    }

    /// <summary>An error report or another record is JSON as well; what every profile has is a balance.</summary>
    private static bool IsProfile(JsonElement root) =>
        root.ValueKind == JsonValueKind.Object && (root.TryGetProperty(SOFTCURRENCY_ID, out _) || root.TryGetProperty(nameof(PlayerName), out _));

    /// <summary>What is never absent in a profile of ours may be in one that comes from elsewhere.</summary>
    private void FillGaps()
    {
        _GameModeInfo ??= [];
        tutorialHistory ??= [];
        CustomData ??= [];
        PlayerOwnedItems ??= [];
        MultiplayerAvgScore ??= [];
        TotalMatchesPlayed ??= [];
        CareerProgress?.RemoveAll(static match => match is null);
        foreach (var mode in _GameModeInfo.Values) mode?._Tiers?.RemoveAll(static tier => tier is null);
    }

    private void TakeSubscribersOf(UserData old)
    {
        if (old is not null) OnCurrencyUpdate = old.OnCurrencyUpdate;
    }

    /// <summary>The class has no moment of its own to do this: any load may be the first one.</summary>
    private static void FollowEvents()
    {
        UtBehaviour.Init();
        UtBehaviour.OnAppPauseEvent.AddOnce(OnAppPauseEvent);
        FacebookManager.OnUserPictureLoaded.AddOnce(OnFBUserPicLoaded);
        Localization.Changed.AddOnce(OnLanguageChange);
    }

    private static void OnLanguageChange()
    {
        if (instance is not null) instance.Language = Localization.Language;
    }

    private static void OnAppPauseEvent(bool isPaused)
    {
        if (instance is null) return;
        if (!isPaused) instance.SessionCount++;
        Save();
    }

    private static void OnSaveEvent(WebServiceEvent inEvent, string inData, object inUserData)
    {
        if (inEvent == WebServiceEvent.ERROR) ZVDebug.LogError("Save failed");
    }
}
