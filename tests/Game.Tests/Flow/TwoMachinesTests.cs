/*
 * Plays one player's progress on several machines by swapping the preferences file between starts,
 * and compares what the game holds with what the service keeps. PlayOn does the swap: it saves the
 * running state under the name in machine, then starts from the copy of the next one. Gold tells
 * the copies apart, and goals decide between them. The last test keeps one game open and sends the
 * second machine's save straight to the service.
 */
using System.Text.Json.Nodes;
using Ostrelle.Backend.Tests;

namespace Ostrelle.Game.Tests;

/// <summary>A player has his folder on two machines, and the same service behind both.</summary>
public sealed class TwoMachinesTests : KeptProgressTest
{
    /// <summary>
    /// Name of the copy that the next PlayOn writes to, so it has to name the machine being played.
    /// </summary>
    private string machine = "desk";

    [Fact]
    public void Played_in_turn_they_share_one_progress()
    {
        Play();
        Earn(90);
        PlayOn("sofa");
        Earn(50);
        PlayOn("desk");
        Assert.Equal(150, UserData.pInstance.HardCurrency);
        Earn(5);
        PlayOn("sofa");
        Assert.Equal((155, null), (UserData.pInstance.HardCurrency, ReadAside()));
    }

    /// <summary>The later one used to overwrite the other.</summary>
    [Theory]
    [InlineData(3, 20, 150)]
    [InlineData(20, 3, 110)]
    public void Of_both_played_offline_the_one_with_more_goals_counts_and_the_other_is_kept(int goalsAtDesk, int goalsOnSofa, int gold)
    {
        Play();
        Earn(90);
        PlayOn("sofa", isOffline: true);
        Win(goalsOnSofa, gold: 50);
        PlayOn("desk", isOffline: true);
        Win(goalsAtDesk, gold: 10);
        PlayOn("desk");
        // Desk has to reach the service first, otherwise sofa would find nothing to compete with.
        PlayInRealTimeUntil(() => Kept().HardCurrency == 110);
        PlayOn("sofa");
        PlayInRealTimeUntil(() => Kept().HardCurrency == gold);
        // The two copies hold 110 and 150, so the sum minus the winner is the loser. With 3 goals
        // at the desk and 20 on the sofa, 150 counts and 110 lies aside.
        Assert.Equal((gold, 110 + 150 - gold), (UserData.pInstance.HardCurrency, Json.Read<UserData>(ReadAside()).HardCurrency));
    }

    /// <summary>The service had heard of the last match, and the disk hadn't when the power went.</summary>
    [Fact]
    public void What_only_the_service_has_got_comes_back()
    {
        Play();
        Earn(90);
        PlayOn("the same before the match");
        // Sends the next save to "desk", which leaves the other copy at 100 gold while the service
        // goes on to 150.
        machine = "desk";
        Earn(50);
        PlayOn("the same before the match", isOffline: true);
        // The old copy now has 101 and has moved on by itself, yet the 150 of the service must
        // win, not 151.
        UserData.pInstance.AddHardCurrency(1);
        PlayOn("the same before the match");
        Assert.Equal((150, 150), (UserData.pInstance.HardCurrency, Kept().HardCurrency));
    }

    /// <summary>Both are open. What was played on the one with fewer goals went without a word.</summary>
    [Theory]
    [InlineData("here", 110)]
    [InlineData("there", 150)]
    [InlineData("", 110)]
    public async Task Of_both_played_at_once_the_player_says_in_the_menu_which_is_his(string choice, int gold)
    {
        Play();
        Earn(90);
        var sofa = JsonNode.Parse(Read("SELECT profile FROM accounts WHERE id = $0", Device.Id));
        (sofa["TotalGoals"], sofa["HardCurrency"]) = (20, 150);
        // Concatenation turns the node into its text, so the entry is appended to the history both
        // copies share.
        sofa["CustomData"]["Lineage"] += " sofa:1";
        using var http = new HttpClient();
        (await http.SendAsync(GameRequest.Make(Service.Address + "/save", Device.Id, sofa.ToJsonString(), ProductSettings.pInstance._SecretKey, Device.Key))).EnsureSuccessStatusCode();

        GraskFSM.pInstance.ChangeState(States.LockerRoom);
        UserData.pInstance.AddHardCurrency(10);
        PlayInRealTimeUntil(static () => UserData.pIsPutAside);
        PlayForASecond();
        // Outside the main menu the conflict is known but not asked about. The second before it
        // gives a wrong question time to appear.
        Assert.Null(Question);
        GraskFSM.pInstance.ChangeState(States.MainMenu);
        PlayInRealTimeUntil(static () => Question);
        Assert.Equal(("0", "20"), (Question._Here._Goals.Text, Question._Online._Goals.Text));
        if (choice == "here") Question.ChooseHere();
        else if (choice == "there") Question.ChooseOnline();
        else Question.Close();

        // He is asked once.
        GraskFSM.pInstance.ChangeState(States.LockerRoom);
        UserData.pInstance.AddHardCurrency(1);
        PlayForASecond();
        GraskFSM.pInstance.ChangeState(States.MainMenu);
        PlayForASecond();
        Assert.Null(Question);
        // Choosing "here" gives 111 on both sides and "there" 151. Closing lets him play on with
        // 111 while the service stays at 150.
        Assert.Equal((gold + 1, choice.Length > 0 ? gold + 1 : 150), (UserData.pInstance.HardCurrency, Kept().HardCurrency));
    }

    private static void Win(int goals, int gold)
    {
        UserData.pInstance.TotalGoals += goals;
        UserData.pInstance.AddHardCurrency(gold);
    }

    /// <summary>A machine that is new gets what the last one has.</summary>
    private void PlayOn(string next, bool isOffline = false)
    {
        PlayForASecond();
        var file = Preferences.File;
        Preferences.Flush();
        File.Copy(file, machine, overwrite: true);
        // A new machine starts from the state just saved; a known one keeps its own older copy.
        if (!File.Exists(next)) File.Copy(file, next);
        machine = next;
        Play(() =>
        {
            // The file is detached while it is replaced, and assigned again once the new content
            // is in place.
            Preferences.File = null;
            File.Copy(next, file, overwrite: true);
            Preferences.File = file;
            if (!isOffline) return;
            ReachabilityVerifier.ForcedStatus = ReachabilityStatus.Offline;
            Transfer.Script = static call => Transfer.IsWeb(call.Address) ? TransferReply.Failure("no way") : null;
        });
    }

    /// <summary>
    /// Gives null when nothing was put aside, which the first test relies on.
    /// </summary>
    private string ReadAside() => Read("SELECT profile FROM profiles_aside WHERE account = $0", UserData.GetPlayerID());
}
