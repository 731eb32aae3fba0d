/*
 * Checks the notifications that are planned on the device, and the reward for who comes back after
 * a while. The test class is itself the scheduler: what the game plans or cancels ends up in
 * planned, where it can be looked at. Leaving the window plans the calls, and returning to it
 * clears them and works out the reward from the time that has passed on the hand-set clock.
 */
namespace Ostrelle.Game.Tests;

public sealed class NotificationTests : GameTest, ILocalNotificationScheduler
{
    private readonly SetClock device = new() { Now = new(2030, 5, 1, 12, 0, 0, TimeSpan.Zero) };
    private readonly Dictionary<int, (DateTime Date, string Message)> planned = [];

    public NotificationTests()
    {
        Clock.Device = device;
        Localization.Read("KEY,English\nnotification_title,Ostrelle");
        // The hours and the rewards go together by position: 24 with 50, 72 with 150, 168 with 5
        // of the hard currency.
        GameDataConfig.Use(
            "LNotifComeBackHrs:24,72,168", "GameResumeReward:SoftCurrency|50,SoftCurrency|150,HardCurrency|5", "LNotifEnergyThreshold:1");
        _ = new UserData();
        UserData.pLoggedIn = true;
        LocalNotifications.Scheduler = this;
    }

    [Theory]
    [InlineData(12, CurrencyType.None, 0)]
    [InlineData(25, CurrencyType.SoftCurrency, 50)]
    [InlineData(96, CurrencyType.SoftCurrency, 50)]
    public void Who_stays_away_is_called_and_rewarded(int hours, CurrencyType currency, int amount)
    {
        new SceneObject("Notifications").Add<LNotificationComeBack>();
        Focus(true);
        Focus(false);
        // 72 hours after noon on 1 May is noon on 4 May. The last span, 168 hours, is 7 days,
        // hence the key RewardDay_7.
        Assert.Equal(device.Now.UtcDateTime.AddHours(72), planned[20176].Date);
        Assert.Equal("lnotify_comeback_2", planned[20177].Message);
        Assert.True(UserData.HasKey("RewardDay_7"));

        // 12 hours are under the first span of 24 and bring nothing. 25 bring 50, and so do 96,
        // although they are past 72.
        device.Now = device.Now.AddHours(hours);
        Focus(true);
        Assert.Equal((currency, amount), (LNotificationComeBack.pRewardItemType, LNotificationComeBack.pRewardQuantity));
        Assert.Empty(planned);
        Assert.DoesNotContain(UserData.pInstance.CustomData.Keys, static key => key.StartsWith("RewardDay_"));
    }

    [Fact]
    public void A_planned_notification_is_kept_once_and_outlasts_the_run()
    {
        // Nothing can be planned before Init, and -1 says so.
        Assert.Equal(-1, LocalNotifications.Schedule("Early", "", 10));
        LocalNotifications.Init();
        var id = LocalNotifications.Schedule("Match", "Now", 60.7, "friends");
        // Same title, text and tag, and the same whole second, so it must not be kept as a second
        // one: cancelling the first id works once and then gives -1.
        LocalNotifications.Schedule("Match", "Now", 60.2, "friends");
        LocalNotifications.Schedule("Cup", "Later", 90, "friends");
        var free = LocalNotifications.Schedule("Bag", "Free", 90);
        // Stands for a new run: the ids from before must still be known, or the first Cancel below
        // would fail.
        LocalNotifications.Init();
        Assert.Equal((0, -1), (LocalNotifications.Cancel(id), LocalNotifications.Cancel(id)));
        Assert.Equal((0, 0), (LocalNotifications.CancelWithTag("friends"), LocalNotifications.CancelWithTitle("Cup")));
        Assert.Equal((0, -1), (LocalNotifications.CancelWithBody("Free"), LocalNotifications.Cancel(free)));
        UserData.pInstance.LocalNotificationsEnabled = false;
        Assert.Equal(-1, LocalNotifications.Schedule("Match", "Now", 60));
    }

    /// <summary>
    /// A second plan with the same id replaces the first.
    /// </summary>
    void ILocalNotificationScheduler.Schedule(int id, DateTime fireDate, string title, string message) => planned[id] = (fireDate, message);

    void ILocalNotificationScheduler.Cancel(int id) => planned.Remove(id);

    private static void Focus(bool focused)
    {
        Application.FollowWindow(focused, minimised: false);
        Step();
    }
}
