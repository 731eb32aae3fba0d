using System.Text.Json.Nodes;

namespace Ostrelle.Game.Tests;

/// <summary>
/// The player has an honest service and comes to a stranger's once. That one wants to take from him what he has: it says that it keeps
/// another profile, and that this was played on from his.
/// </summary>
public sealed class HostileServiceTests : KeptProgressTest
{
    private const string Aside = "playerData.json.bad";

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_empty_profile_takes_the_place_of_the_players_only_if_he_says_so(bool isHis)
    {
        Play();
        Win(levels: 12, gold: 990);
        Visit(static profile => (profile["CareerProgress"], profile["TotalGoals"], profile["HardCurrency"]) = (null, 0, 10));
        Assert.Equal(("12", "340", "0"), (Question._Here._Levels.Text, Question._Here._Goals.Text, Question._Online._Levels.Text));
        if (isHis) Question.ChooseOnline();
        else Question.ChooseHere();
        PlayInRealTimeUntil(() => IsAtMenu);
        var gold = isHis ? 10 : 1000;
        Assert.Equal(gold, UserData.pInstance.HardCurrency);
        Assert.Contains($"\"HardCurrency\":{1010 - gold},", Preferences.GetText(Aside));

        Play();
        PlayInRealTimeUntil(() => Kept().HardCurrency == gold);
        Assert.Equal(gold, UserData.pInstance.HardCurrency);
    }

    /// <summary>Nothing that he does without an answer takes anything from him.</summary>
    [Fact]
    public void A_question_without_an_answer_stays_open()
    {
        Play();
        Win(levels: 12, gold: 990);
        for (var start = 0; start < 2; start++)
        {
            Visit(static profile => profile["TotalGoals"] = 0);
            if (start == 0) continue; // he closes the window
            ScriptedInput.Install().Hit(Key.Escape);
            PlayInRealTimeUntil(() => IsAtMenu);
        }
        UserData.pInstance.AddHardCurrency(5);
        PlayForASecond();
        Play();
        PlayInRealTimeUntil(() => Kept().HardCurrency == 1005);
        Assert.Equal((1005, 12), (UserData.pInstance.HardCurrency, UserData.pInstance.WonLevels));
    }

    /// <summary>Whatever it makes up then, and however often.</summary>
    [Fact]
    public void What_it_takes_without_asking_is_kept_aside()
    {
        Play();
        Win(levels: 12, gold: 990);
        for (var visit = 0; visit < 5; visit++)
        {
            Visit(static profile => profile["HardCurrency"] = 0, asks: false);
            Assert.Equal(0, UserData.pInstance.HardCurrency);
        }
        Assert.Contains(new[] { "", "2", "3" }, static number => Preferences.GetText(Aside + number).Contains("\"HardCurrency\":1000,"));
    }

    /// <summary>No honest service would take it from the player any more.</summary>
    [Fact]
    public void A_profile_that_is_too_large_stays_where_it_is()
    {
        Play();
        Win(levels: 1, gold: 90);
        Visit(static profile => profile["PlayerLastName"] = new string('x', 300_000), asks: false);
        Play();
        Earn(5);
        Assert.Equal(105, Kept().HardCurrency);
    }

    private void Win(int levels, int gold)
    {
        UserData.pInstance.TotalGoals = 340;
        UserData.pInstance.CareerProgress = [.. Enumerable.Range(0, levels).Select(static i => new MatchInfo { index = i, matchID = i, matchBalls = [true, false, false] })];
        Earn(gold);
    }

    /// <summary>The other service answers a login with the profile that it got, changed.</summary>
    private void Visit(Action<JsonObject> change, bool asks = true)
    {
        Launch(Service.Address, () => Transfer.Script = call =>
        {
            if (!call.Address.EndsWith("/syncGuest")) return call.Address.EndsWith("/save") ? new TransferReply("""{"code":200,"data":true}""") : null;
            var profile = JsonNode.Parse(ScriptedService.Data(call)).AsObject();
            profile["CustomData"]["Lineage"] += $" {Guid.NewGuid():N}:1";
            change(profile);
            return new TransferReply($$"""{"code":200,"data":{{profile.ToJsonString()}}}""");
        });
        PlayInRealTimeUntil(() => asks ? Question : IsAtMenu);
    }
}
