using System.Globalization;

namespace Ostrelle.Game;

/// <summary>
/// The friend whom every player has from the start. He lives on the device, under two names: now and then he sends a challenge and gifts, and
/// reminds the player of them when he is away. As long as nothing is known of him, he does nothing.
/// </summary>
public sealed class HostSystem : Singleton<HostSystem>
{
    private static readonly DataFile<HostSettings> file = new("HostSystem.xml", "Failed to load Host Settings: {0}", "Failed to load Host Settings: {0}, {1}");

    /// <summary>By his names.</summary>
    private static readonly Dictionary<string, Texture> icons = [];

    private static HostSettings Settings => file.Record;

    public static string GetHostUserID() => Settings?.HostUserID ?? "";

    public static string GetHostCountry() => Settings?.HostCountry ?? "";

    public static Texture GetHostIcon(string name) => icons.GetValueOrDefault(name ?? "");

    public static int GetHostCashGift() => GetGift(Money.Cash)?.GiftingQuantity ?? 0;

    public static int GetHostEnergyGift() => GetGift(CurrencyType.Energy)?.GiftingQuantity ?? 0;

    /// <summary>He sends a challenge if it is time for the next one.</summary>
    public static void InitiateHostChallenge()
    {
        if (Settings is { Challenge: not null }) HostChallengeSystem.Init(Settings);
    }

    /// <summary>He sends gifts if it is time for the next ones.</summary>
    public static void InitiateHostGifting()
    {
        if (Settings is not null) HostGiftingSystem.Init(Settings);
    }

    protected override void OnWake()
    {
        RegisterSingleton(this);
        file.OnSettled.Add(this, OnSettingsLoaded);
        if (file.Record is null) file.Load();
        else OnSettingsLoaded();
    }

    protected override void OnFocusChanged(bool focused)
    {
        if (Settings is null) return;
        if (Settings.Challenge is { ChallengeNotificationTime: > 0 } challenge) Remind(focused, challenge);
        if (GetGift(Money.Cash) is { } gift) Remind(focused, gift);
    }

    private void OnSettingsLoaded()
    {
        if (Settings is null) return;
        foreach (var name in Settings.HostNames) LoadIcon(name);
        OnFocusChanged(true);
    }

    private static void LoadIcon(string name) => ResourceManager.Load<Texture>($"{Settings.HostIcon}/{name}", icon =>
    {
        if (icon) icons[name] = icon;
        else ZVDebug.LogError($"Failed to load Host Icon: {Settings.HostIcon}/{name}");
    }, dontDestroyOnLoad: true);

    private static void Remind(bool isBack, HostChallengeSetup challenge)
    {
        if (isBack) LocalNotifications.CancelLocalNotification(challenge.ChallengeNotificationID);
        else Schedule(
            challenge.ChallengeNotificationID, Clock.UtcNow.AddMinutes(challenge.ChallengeNotificationTime), "challenge_text",
            HostChallengeSystem.GetHostChallenge()?.ChallengerName ?? Settings.HostNames.FirstOrDefault());
    }

    /// <summary>The first gift comes when it was promised.</summary>
    private static void Remind(bool isBack, HostGiftingSetUp gift)
    {
        if (isBack) LocalNotifications.CancelLocalNotification(gift.NotificationID);
        else if (gift.NotificationTimer > 0 && Settings.HostNames.Count > 0)
        {
            var isPromised = DateTime.TryParse(Preferences.GetText(HostGiftingSystem.FirstCashTime), CultureInfo.InvariantCulture, out var time);
            Schedule(gift.NotificationID, isPromised ? time : Clock.UtcNow.AddMinutes(gift.NotificationTimer), "gifts_recieved", HostGiftingSystem.GetNextSender(Settings));
        }
    }

    private static void Schedule(int id, DateTime time, string text, string name) =>
        LocalNotifications.ScheduleLocalNotification(id, time, Localization.Get("notification_title"), string.Format(Localization.Get(text), name));

    private static HostGiftingSetUp GetGift(CurrencyType type) => HostGiftingSystem.GetGiftDataByType(Settings, type);
}
