namespace Ostrelle.Game.Tests;

/// <summary>Who has connected an account plays on with what he had, whatever happens to his machine.</summary>
public sealed class ConnectedProgressTests : KeptProgressTest
{
    /// <summary>The profile that had just begun anew overwrote 5,000 gold.</summary>
    [Fact]
    public void A_damaged_profile_comes_back_to_its_account()
    {
        Play();
        Connect();
        Earn(4990);
        Play(DamageProfile);
        PlayForASecond();
        Assert.Equal((5000, 5000), (UserData.pInstance.HardCurrency, Kept().HardCurrency));
    }

    /// <summary>His own profile was shown to him as a stranger's.</summary>
    [Fact]
    public void A_damaged_profile_is_still_his_own_without_a_line()
    {
        Play();
        Connect();
        Play(static () =>
        {
            DamageProfile();
            ReachabilityVerifier.ForcedStatus = ReachabilityStatus.Offline;
        });
        UiProfile.ShowUi(UserData.pInstance.UUID);
        PlayInRealTimeUntil(static () => Scenes.FindFirst<UiProfile>() is { isShown: true });
        Assert.True(Scenes.FindFirst<UiProfile>()._PlayerOnlyGroup.Active);
    }

    /// <summary>The title used to stay over his menu for ever.</summary>
    [Fact]
    public void Who_never_saw_the_first_lesson_comes_to_the_menu()
    {
        Play();
        Connect();
        Play(static () => MakeVeteran());
    }

    /// <summary>It waited for the next save with a line, and he may have played on elsewhere by then.</summary>
    [Fact]
    public void What_he_earns_on_a_shaky_line_is_sent_also_after_such_damage()
    {
        Play();
        Connect();
        Earn(40);
        Play(DamageProfile);
        PlayForASecond();
        ReachabilityVerifier.ForcedStatus = ReachabilityStatus.Offline;
        Step(3);
        Earn(7);
    }

    /// <summary>The game forgot that he was connected, and brought a state from before that to the account.</summary>
    [Fact]
    public void Damaged_preferences_and_connecting_again_cost_nothing()
    {
        Play();
        Connect();
        Earn(4990);
        Play(Preferences.DeleteAll);
        Connect();
        PlayForASecond();
        Assert.Equal((5000, 5000), (UserData.pInstance.HardCurrency, Kept().HardCurrency));
    }

    /// <summary>The account had been played on elsewhere. The guest's own progress is kept beside it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_guest_who_connects_an_account_that_exists_goes_on_with_that(bool isAnswerLost)
    {
        Play();
        Connect();
        Earn(4990);
        var account = FacebookManager.pUserID;
        BecomeAnotherGuest();
        Play(() => Preferences.Set(LocalNetwork.AccountId, account));
        Earn(40);
        if (isAnswerLost)
        {
            Transfer.Script = static call => call.Address.EndsWith("/connect") ? LoseAnswer(call) : null;
            Connect(succeeds: false);
            UserData.pInstance.AddHardCurrency(7);
            PlayForASecond();
            Play();
        }
        else Connect();
        PlayForASecond();
        Assert.Equal((account, 5000, 5000), (UserData.GetPlayerID(), UserData.pInstance.HardCurrency, Kept().HardCurrency));
        Assert.Equal(isAnswerLost ? 57 : 50, Json.Read<UserData>(Read("SELECT profile FROM profiles_aside WHERE account = $0 ORDER BY number DESC", account)).HardCurrency);
    }

    /// <summary>His own had gone without a word.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_guest_who_has_more_goals_than_the_account_that_he_connects_says_which_is_his(bool isOwn)
    {
        Play();
        Connect();
        Earn(4990);
        var account = FacebookManager.pUserID;
        BecomeAnotherGuest();
        Play(() => Preferences.Set(LocalNetwork.AccountId, account));
        UserData.pInstance.TotalGoals = 50;
        Earn(40);
        Connect();
        PlayInRealTimeUntil(static () => Question);
        if (isOwn) Question.ChooseHere();
        else Question.ChooseOnline();
        var gold = isOwn ? 50 : 5000;
        PlayInRealTimeUntil(() => Kept().HardCurrency == gold);
        Play();
        Assert.Equal((gold, gold, account), (UserData.pInstance.HardCurrency, Kept().HardCurrency, Kept().FBID));
        Assert.Contains($"\"HardCurrency\":{5050 - gold},", Preferences.GetText("playerData.json.bad"));
    }

    /// <summary>Also when the game ended before it had written down what came.</summary>
    [Fact]
    public void What_is_played_while_the_answer_to_a_login_is_lost_stays()
    {
        Play();
        Transfer.Script = static call => call.Address.EndsWith("/connect") ? LoseAnswer(call) : call.Address.EndsWith("/sync") ? TransferReply.Failure("no way") : null;
        Connect(succeeds: false);
        UserData.pInstance.AddHardCurrency(500);
        PlayForASecond();
        Assert.Equal(10, Kept().HardCurrency);
        Play();
        PlayInRealTimeUntil(() => Kept().HardCurrency == 510);
        Assert.Equal(510, UserData.pInstance.HardCurrency);
    }

    /// <summary>The service's database goes back to the account's state, and the device has never heard of it.</summary>
    private void BecomeAnotherGuest()
    {
        Restart();
        Preferences.DeleteAll();
        Preferences.Flush();
        Write("UPDATE accounts SET connected = NULL; DELETE FROM accounts WHERE id = $0", Device.Id);
    }
}
