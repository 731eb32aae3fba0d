/*
 * Drives the running game through its console: a test launches to the menu, types command lines,
 * and looks at the console's text, the log, the scene or the player's data. Start has to come
 * first, because it finds the console that Type writes to. Type returns what a line printed at
 * once; the leaderboard commands answer later and by way of the log, so their test waits for the
 * answer in real time.
 */
using Ostrelle.Backend;
using Ostrelle.Game.DebugPerformance;

namespace Ostrelle.Game.Tests;

/// <summary>Commands that need more of the game than the console.</summary>
public sealed class ConsoleFlowTests : FlowTest
{
    /// <summary>
    /// Null until Start has reached the menu, so Type can't be used earlier.
    /// </summary>
    private UiConsole console;

    /// <summary>
    /// Read afresh at each use: 0 after the failed level, 1 after the completed one, 80 after all
    /// are passed.
    /// </summary>
    private static int PassedLevels => UserData.pInstance.CareerProgress.Count;

    [Fact]
    public void A_word_ends_the_level_that_is_being_played()
    {
        Start();
        SinglePlayerLogic.PlayLevel(0);
        PlayUntil(static () => Scenes.FindFirst<ScenarioLogic>() is { AcceptingSwipes: true }, 30);
        Assert.Equal("level name\n" + StageManager.Instance.GetScenarioData().Name, Type("level name"));
        Type("dbg so x");
        Scenes.FindFirst<SceneObjects>().OnClickRefresh();
        Assert.DoesNotContain(Logged, static line => line.Text.StartsWith("Could not find"));
        Scenes.FindFirst<SceneObjects>().Hide();
        Type("level fail");
        Assert.False(QuestManager.CurrentRound.IsRoundCompleted());
        PlayUntil(static () => Scenes.FindFirst<PostMatchFailPanel>() is { isShown: true }, 20);
        Assert.Equal(0, PassedLevels);

        // Level 0 is begun again from the menu, so that the single entry at the end can only come
        // from "level complete".
        GraskFSM.pInstance.ChangeState(States.MainMenu);
        PlayUntil(static () => IsAtMenu, 10);
        SinglePlayerLogic.PlayLevel(0);
        PlayUntil(static () => Scenes.FindFirst<ScenarioLogic>() is { AcceptingSwipes: true }, 30);
        Type("level complete");
        PlayUntil(static () => Scenes.FindFirst<PostMatchPanel>() is { isShown: true }, 30);
        Assert.Equal(1, PassedLevels);
        Assert.DoesNotContain(Logged, static line => line.Kind == LogKind.Exception);
    }

    [Fact]
    public void Levels_that_do_not_exist_cannot_be_passed()
    {
        Start();
        // The number is a count and not the last index: 3 passes the levels 0, 1 and 2.
        Type("level max 3");
        Assert.Equal([0, 1, 2], UserData.pInstance.CareerProgress.Select(static level => level.index));
        Type("level max 999");
        // CountBy groups the entries by stage: 999 ends at four stages of 20 levels, which makes
        // the 80 below.
        Assert.Equal([20, 20, 20, 20], UserData.pInstance.CareerProgress.CountBy(static level => level.stageID).Select(static city => city.Value));
        Assert.All(UserData.pInstance.CareerProgress, static level => Assert.Equal([true, true, true], level.matchBalls));

        Type("dbg load Main");
        // The old menu has to go first, or the next wait would be over before the scene had
        // loaded.
        PlayUntil(static () => !IsAtMenu, 5);
        PlayUntil(static () => IsAtMenu, 20);
        Assert.Equal(80, PassedLevels);
    }

    /// <summary>Who switches all cameras off needs the list to switch them on again.</summary>
    [Fact]
    public void The_lists_of_the_scene_show_the_game_and_not_themselves()
    {
        Start();
        Type("dbg so c");
        var cameras = Scenes.FindFirst<SceneCameras>();
        cameras.OnClickRefresh();
        cameras.OnChangeStateAll();
        // The first call switches the game's screens off but spares the list itself, which is
        // needed for the second call.
        Assert.False(GuiManager.Instance.Object.Active);
        Assert.True(cameras.Object.Active);
        cameras.OnChangeStateAll();
        Assert.True(GuiManager.Instance.Object.Active);

        Type("dbg so R");
        var drawn = Scenes.FindFirst<SceneRenderers>();
        drawn.OnClickRefresh();
        // The row must be there first; otherwise its absence after the toggle would prove nothing.
        Assert.Contains(drawn._Grid.Object.Children, static row => row.Name == "Shirt_Geo");
        drawn._SMRToggle.Value = false;
        drawn.OnClickRefresh();
        Assert.DoesNotContain(drawn._Grid.Object.Children, static row => row.Name == "Shirt_Geo");
    }

    [Fact]
    public async Task The_boards_answer_the_console()
    {
        // It takes the game's own keys, so that both sides agree on them, and is stopped when the
        // test ends.
        await using var service = await GameService.StartAsync(new ServiceOptions
        {
            Secret = ProductSettings.pInstance._SecretKey, ScrambleKey = ProductSettings.pInstance._ScrambleKey, Database = Path.Combine(Folder, "service.db"),
        });
        Start(service.Address);
        // Each line builds on those before: one post makes one entry and rank 1, and the removal
        // leaves none.
        Ask("lb post glb w 500 50 3", "Post to global leaderbord result : true");
        Ask("lb leaders w 1", "Total leaderboard entries : 1");
        Ask("lb nearby w", "Total nearby players : 1");
        Ask("lb get glb w", "Get Leaderboard result : 1");
        Assert.Equal("1", FileUtilities.ReadFromFile("MyRank.txt"));
        Ask("lb post zone d 900 Novice", "Post to global leaderbord result : true");
        Ask("lb get zone d Novice", "Get Leaderboard result : 1");
        Ask("lb rm w", "OnRemoveUserFromleaderboard result : true");
        Ask("lb leaders w 1", "Total leaderboard entries : 0");

        void Ask(string line, string answer)
        {
            // An equal answer to an earlier line, such as that of the two posts, must not count
            // for this one.
            Logged.Clear();
            Type(line);
            PlayInRealTimeUntil(() => Logged.Exists(said => said.Text == answer));
        }
    }

    private void Start(string service = "")
    {
        Launch(service);
        PlayInRealTimeUntil(static () => IsAtMenu);
        console = Scenes.FindFirst<UiConsole>();
        Type("top corner");
    }

    private string Type(string line)
    {
        // Emptied first, so that only the output of this line is returned; what is printed in
        // later frames is missing.
        console._TextField.Text = "";
        console._InputField.Value = line;
        console._InputField.Submitted.Raise(line);
        return console._TextField.Text.TrimStart('\n');
    }
}
