/*
 * Claims an id at the service through Take, lets the player go on with that id, and checks that he
 * ends up under another one with his earnings intact. What has to be in place for a start goes
 * into the callback of Play, and a plain Play afterwards shows that the result lasts. The other
 * cases cover a number missing from the preferences and a refused sync.
 */
using Ostrelle.Backend.Tests;

namespace Ostrelle.Game.Tests;

/// <summary>Eve has seen Ann's ids somewhere, and comes to this service with them before Ann does. Ann notices nothing.</summary>
public sealed class TakenIdTests : KeptProgressTest
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_guest_whose_id_is_taken_plays_under_another_one(bool isKnownElsewhere)
    {
        var taken = "";
        Play(() =>
        {
            Take(taken = Device.Id);
            if (isKnownElsewhere) Preferences.Set(GameConfig.GuestCreatedkey, 1);
        });
        Earn(40);
        Assert.NotEqual(taken, Device.Id);
        Assert.Equal((Device.Id, Device.Id), (UserData.pInstance.UUID, Kept().UUID));
        Play();
        // The 40 earned come on top of 10 that were there before, and another start must not lose
        // them.
        Assert.Equal((50, 50), (UserData.pInstance.HardCurrency, Kept().HardCurrency));
    }

    /// <summary>He read that his account was ready, while all that he did was refused.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_account_whose_number_is_taken_gets_another_one(bool isConnected)
    {
        const string taken = "20000000000000017";
        Play();
        if (isConnected) Connect();
        Earn(40);
        // Set together with Take below, so that the number remembered here is one already claimed
        // at the service.
        Preferences.Set(LocalNetwork.AccountId, taken);
        Take(taken);
        if (isConnected) Play();
        else Connect();
        Earn(50);
        // 10 + 40 + 50: what was earned under the old number has to follow him to the new one.
        Assert.Equal((true, 100, UserData.GetPlayerID()), (FacebookManager.pIsLoggedIn, Kept().HardCurrency, UserData.pInstance.FBID));
        Assert.NotEqual(taken, UserData.GetPlayerID());
    }

    /// <summary>Who was connected before his number was kept has it in his profile.</summary>
    [Fact]
    public void An_account_of_yesterday_keeps_its_number()
    {
        Play();
        Connect();
        Earn(40);
        var account = UserData.GetPlayerID();
        Play(static () => Preferences.Delete(LocalNetwork.AccountId));
        Assert.Equal(account, UserData.GetPlayerID());
    }

    [Fact]
    public void Nobody_reads_that_his_account_is_ready_while_the_service_refuses_it()
    {
        Play(static () =>
        {
            Preferences.Set("SocialAccount", "Ann");
            // Refuses just the addresses that end in /sync; for others the script returns null.
            Transfer.Script = static call => call.Address.EndsWith("/sync") ? new TransferReply("""{"code":505,"message":"No"}""") : null;
        });
        Assert.Equal((Localization.Get("fb_conn_failed"), false), (GuiManager.Instance.Popup.lblInfo.Text, Preferences.Has(GameConfig.FBLinked)));
    }

    private void Take(string id) => GameRequest.JoinAsync(Service.Address, id, ProductSettings.pInstance._SecretKey).Wait();
}
