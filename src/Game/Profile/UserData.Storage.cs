using System.Text.Json;
using System.Text.RegularExpressions;

namespace Ostrelle.Game;

/// <summary>How the profile is loaded and saved.</summary>
public sealed partial class UserData
{
    /// <summary>The preference that holds the whole profile.</summary>
    public const string SaveKey = GameConfig.ProfileKey;

    /// <summary>Profiles that were set aside, the latest first.</summary>
    private static readonly string[] asideKeys = [SaveKey + ".bad", SaveKey + ".bad2", SaveKey + ".bad3"];

    /// <summary>In an earlier run; none if the profile is not from one.</summary>
    private string lastPlayed;

    /// <summary>True from the first login on: from then on every save is uploaded too.</summary>
    public static bool pLoggedIn { get; set; }

    public static UserData Load()
    {
        FollowEvents();
        var stored = Preferences.GetText(SaveKey);
        if (stored.Length > 0 && TryTake(stored))
        {
            // The code belongs to the account of the device that is gone, and the rooms let nobody else in under it.
            if (!Device.HasId(instance.UUID)) instance.BuddyCode = Utilities.GetUniqueKey(useCached: true);
            instance.UUID = Device.Id;
            instance.lastPlayed = instance.LastCheckinTime;
            instance.LastCheckinTime = ServerTime.pCurrentTimeString;
        }
        else
        {
            if (stored.Length > 0) GiveUp(stored);
            CreateDefaultUserData();
            // As a new player, before his first session counts.
            Preferences.Flush();
        }
        if (!FacebookManager.pIsLoggedIn) FacebookManager.OnGetUserData.AddOnce(OnGetUserData);
        ResourceManager.Load(CountryFlags + instance.Country, dontDestroyOnLoad: true);
        OnPlayerDataUpdatedEvent.Raise(instance);
        // An older game has left none.
        if (!instance.Lineage.IsKnown) instance.CountSave();
        instance.SessionCount++;
        return instance;
    }

    /// <summary>Before this run, as long as the login hasn't come to its end: until then nothing is played.</summary>
    internal DateTime LastPlayed => ServerTime.Parse(pLoggedIn ? LastCheckinTime : lastPlayed ?? LastCheckinTime);

    /// <summary>The live profile as text, or none.</summary>
    public static string LoadLocalJson() => instance is null ? null : Json.Write(instance);

    /// <summary>The profile is written once for all changes of a frame, at its end or before somebody reads the text.</summary>
    public static void SaveLocal()
    {
        if (instance is null) return;
        Preferences.Set(SaveKey, Write);
        Preferences.Save();
    }

    public static void Save()
    {
        if (instance is null) return;
        instance.LastCheckinTime = ServerTime.pCurrentTimeString;
        SaveLocal();
        // Who has begun without the network has no account yet.
        if (pLoggedIn && ProductConfig.HasService && (HasAccount || ConnectivityMonitor.pIsInternetAvailable)) ProfileUpload.Ask();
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

    /// <summary>The player wants to begin anew: so the service lets go of what it keeps.</summary>
    public static void ResetPlayerData()
    {
        var past = GetString(Lineage.Key);
        CreateDefaultUserData();
        AddData(Lineage.Key, past);
        Save();
    }

    /// <summary>The player begins the career anew, and keeps all else.</summary>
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

    private static string Write(string stored)
    {
        var text = LoadLocalJson();
        if (text is null || text == stored) return stored;
        var past = GetString(Lineage.Key);
        instance.CountSave();
        // Nothing else has changed, and writing it all once more would take as long again.
        return string.IsNullOrEmpty(past) ? LoadLocalJson() : text.Replace($"\"{past}\"", $"\"{GetString(Lineage.Key)}\"", StringComparison.Ordinal);
    }

    private static bool HasAccount => FacebookManager.HasAccount || Utilities.IsGuestAccountCreated();

    /// <summary>For a stored text that can't be read: the next login asks the web service for the profile that it keeps.</summary>
    private static void GiveUp(string text)
    {
        SetAside(text);
        Preferences.Delete(GameConfig.GuestCreatedkey);
    }

    /// <summary>When there is no more room, the oldest goes, but never the best: the first that had the most goals.</summary>
    private static void SetAside(string text)
    {
        var aside = asideKeys.Where(Preferences.Has).Select(static key => Preferences.GetText(key)).Where(old => old != text).ToList();
        if (aside.Count == asideKeys.Length)
        {
            var best = aside.AsEnumerable().Reverse().MaxBy(CountGoals);
            aside.RemoveAt(aside.FindLastIndex(old => old != best || CountGoals(old) == 0));
        }
        aside.Insert(0, text);
        foreach (var (i, profile) in aside.Index()) Preferences.Set(asideKeys[i], profile);
    }

    /// <summary>Also in a text that is damaged further on.</summary>
    private static int CountGoals(string profile) => int.TryParse(Goals.Match(profile).Groups[1].ValueSpan, out var goals) ? goals : 0;

    [GeneratedRegex($"\"{nameof(TotalGoals)}\":(\\d+)")]
    private static partial Regex Goals { get; }

    private static bool TryTake(string text)
    {
        if (Read(text) is not { } profile) return false;
        Take(profile);
        return true;
    }

    private static void Take(UserData profile)
    {
        profile.TakeSubscribersOf(instance);
        instance = profile;
    }

    /// <summary>Any player's profile; none, with an error in the log, for a text that is no profile. The live one stays.</summary>
    internal static UserData Read(string text) => Read(text, out _);

    /// <param name="isProfile">It is one even if it can't be read: a newer version's.</param>
    private static UserData Read(string text, out bool isProfile)
    {
        isProfile = false;
        var live = instance;
        try
        {
            using var document = JsonDocument.Parse(text ?? "");
            isProfile = IsProfile(document.RootElement);
            if (!isProfile) throw new JsonException("The text is no profile.");
            var profile = document.Deserialize<UserData>(Json.Options);
            profile.FillGaps();
            return profile;
        }
        catch (JsonException e)
        {
            ZVDebug.LogException(e);
            return null;
        }
        finally
        {
            instance = live;
        }
    }

    /// <summary>An error report or another record is JSON as well; what every profile has is a balance.</summary>
    private static bool IsProfile(JsonElement root) =>
        root.ValueKind == JsonValueKind.Object && (root.TryGetProperty(SOFTCURRENCY_ID, out _) || root.TryGetProperty(nameof(PlayerName), out _));

    /// <summary>What is never absent in a profile of ours may be in one that comes from elsewhere, and there may be too much of it.</summary>
    private void FillGaps()
    {
        _GameModeInfo ??= [];
        tutorialHistory ??= [];
        CustomData ??= [];
        PlayerOwnedItems ??= [];
        MultiplayerAvgScore ??= [];
        TotalMatchesPlayed ??= [];
        // Older games don't tell the week. They saved the profile in it.
        if (WinningsWeek == 0) WinningsWeek = LeagueWeek.Of(ServerTime.Parse(LastCheckinTime));
        CareerProgress?.RemoveAll(static match => match is null);
        foreach (var mode in _GameModeInfo.Values) mode?._Tiers?.RemoveAll(static tier => tier is null);
        // Older games kept endless ids of others, until no service took the profile any more.
        foreach (var key in CustomData.Keys.Where(static key => key.Length > 2 * ForeignId.Longest).ToList()) CustomData.Remove(key);
        BlockedUsers?.RemoveAll(static id => id?.Length > ForeignId.Longest);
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
        Application.LeftSight.AddOnce(Save);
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

    internal static void OnSaveEvent(WebServiceEvent inEvent, string inData, object inUserData)
    {
        if (inEvent == WebServiceEvent.ERROR) ZVDebug.LogError("Save failed");
        else if (inEvent == WebServiceEvent.COMPLETE)
        {
            pIsPutAside = pIsAgreed && Utilities.Equals(inData, "false");
            SendPicture();
        }
    }
}
