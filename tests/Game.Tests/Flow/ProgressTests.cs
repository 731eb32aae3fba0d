using Ostrelle.Backend;
using Ostrelle.Backend.Storage;

namespace Ostrelle.Game.Tests;

/// <summary>What a player has earned outlives damaged files and lost answers, with a real web service.</summary>
public sealed class ProgressTests : FlowTest, IAsyncLifetime
{
    private static readonly HttpClient http = new();

    private GameService service;

    private string DatabaseFile => Path.Combine(Folder, "service.db");

    public async Task InitializeAsync() => service = await GameService.StartAsync(
        new ServiceOptions { Secret = ProductSettings.pInstance._SecretKey, Database = DatabaseFile });

    public async Task DisposeAsync() => await service.DisposeAsync();

    /// <summary>A profile that had just begun anew used to overwrite the service's good one.</summary>
    [Fact]
    public void A_damaged_profile_comes_back_from_the_service()
    {
        Earn(990);
        Play(damage: true);
        Assert.Equal((1000, 1000), (UserData.pInstance.HardCurrency, Kept().HardCurrency));
    }

    /// <summary>So it did when the damage was found offline and the service came back later.</summary>
    [Fact]
    public void A_damaged_profile_comes_back_after_a_game_without_the_service()
    {
        Earn(990);
        Launch(service.Address, () =>
        {
            Damage();
            Transfer.Script = static call => call.Address.EndsWith("/initGuest") ? TransferReply.Failure("no way") : null;
        });
        PlayInRealTimeUntil(() => IsAtMenu);
        UserData.pInstance.AddHardCurrency(5);
        PlayForASecond();
        Assert.Equal(1000, Kept().HardCurrency);
        Play();
        Assert.Equal((1000, 1000), (UserData.pInstance.HardCurrency, Kept().HardCurrency));
        Assert.Contains("\"HardCurrency\":15,", Preferences.GetText("playerData.json.bad"));
    }

    /// <summary>No match with others began for him until he started the game again.</summary>
    [Fact]
    public void Who_begins_without_a_connection_has_his_account_as_soon_as_there_is_one()
    {
        Launch(service.Address, static () => ReachabilityVerifier.ForcedStatus = ReachabilityStatus.Offline);
        PlayInRealTimeUntil(() => IsAtMenu);
        UserData.pInstance.AddHardCurrency(5);
        Assert.False(Utilities.IsGuestAccountCreated());
        ReachabilityVerifier.ForcedStatus = ReachabilityStatus.NetVerified;
        PlayInRealTimeUntil(static () => Utilities.IsGuestAccountCreated() && ZVMultiplayerManager.pIsConnected);
        Assert.Equal(15, Kept().HardCurrency);
    }

    /// <summary>The account was made, the answer got lost: its first state used to replace all that was played since.</summary>
    [Fact]
    public void What_was_played_after_a_lost_answer_stays()
    {
        Launch(service.Address, () => Transfer.Script = static call =>
            call.Address.EndsWith("/initGuest") ? LoseAnswer(call) : call.Address.EndsWith("/save") ? TransferReply.Failure("no way") : null);
        PlayInRealTimeUntil(() => IsAtMenu);
        Assert.Equal(10, Kept().HardCurrency);
        UserData.pInstance.AddHardCurrency(500);
        Play();
        PlayInRealTimeUntil(() => Kept().HardCurrency == 510);
        Assert.Equal(510, UserData.pInstance.HardCurrency);
    }

    /// <summary>The service hears of the purchase or it doesn't; either way the answer is lost, and the game is closed.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_was_bought_without_a_connection_is_paid_once_and_stays(bool isHeard)
    {
        Earn(90);
        var cash = UserData.pInstance.SoftCurrency;
        Transfer.Script = call => !call.Address.EndsWith("/save") ? null : isHeard ? LoseAnswer(call) : TransferReply.Failure("no way");
        UiShop.ShowUi(UiShop._Store, "");
        PlayInRealTimeUntil(static () => Scenes.FindFirst<UiPurchaseItem>());
        Scenes.FindAll<UiPurchaseItem>().First(static tile => tile._Value.Text == "100").OnClickingBuy();
        var popup = Scenes.FindFirst<PurchasePopUp>();
        popup.OnBuy();
        popup.OnBuy();
        PlayForASecond();
        Play();
        PlayInRealTimeUntil(() => Kept().HardCurrency == 95);
        Assert.Equal((95, cash + 100, cash + 100), (UserData.pInstance.HardCurrency, UserData.pInstance.SoftCurrency, Kept().SoftCurrency));
    }

    private void Play(bool damage = false)
    {
        Launch(service.Address, damage ? Damage : null);
        PlayInRealTimeUntil(() => IsAtMenu);
    }

    private void Earn(int gold)
    {
        Play();
        UserData.pInstance.AddHardCurrency(gold);
        PlayInRealTimeUntil(() => Kept().HardCurrency == 10 + gold);
    }

    private static void Damage()
    {
        var text = Preferences.GetText(UserData.SaveKey);
        Preferences.Set(UserData.SaveKey, text[..(text.Length / 2)]);
    }

    private void PlayForASecond()
    {
        var end = DateTime.UtcNow.AddSeconds(1);
        PlayInRealTimeUntil(() => DateTime.UtcNow > end);
    }

    private UserData Kept()
    {
        using var database = new Database(DatabaseFile);
        return Json.Read<UserData>(database.Read<string>("SELECT profile FROM accounts WHERE id = $0", Device.Id));
    }

    /// <summary>The service hears the call, the game never hears the answer.</summary>
    private static TransferReply LoseAnswer(TransferRequest call)
    {
        using var request = new HttpRequestMessage(new HttpMethod(call.Method), call.Address) { Content = new ByteArrayContent(call.Body) };
        foreach (var (name, value) in call.Headers)
            if (!request.Headers.TryAddWithoutValidation(name, value)) request.Content.Headers.TryAddWithoutValidation(name, value);
        using var reply = http.Send(request);
        Assert.True(reply.IsSuccessStatusCode);
        return TransferReply.Failure("lost");
    }
}
