/*
 * Loads the shipped arenas, bots and matchmaking rules and checks that they agree with each other
 * and with the code that reads them. The later tests draw the content of a match, hand it to
 * another match as a room would, and check which shots are left to play. Assets and shots arrive
 * over several frames, so the helpers Load and LoadShots step the game until they are there, and
 * must run before anything uses them.
 */
namespace Ostrelle.Game.Tests;

/// <summary>What the shipped arenas and bots must keep to, whoever tunes them.</summary>
public class MultiplayerDataTests : GameTest
{
    public MultiplayerDataTests() => ResourceManager.Init();

    /// <summary>Other code finds an arena by its place, and a friend's challenge by its city's name.</summary>
    [Theory]
    [InlineData("onevsonedata.gpak/OneVsOne", 2, 2)]
    [InlineData("onevsonedata.gpak/OneVsThree", 4, 4)]
    [InlineData("tournamentsettings.gpak/KOTournament2Rounds", 4, 2)]
    [InlineData("tournamentsettings.gpak/KOTournament3Rounds", 8, 2)]
    public void Arenas_stand_in_the_order_of_the_cities_and_never_pay_out_more_than_they_take(string path, int seats, int perMatch)
    {
        var arenas = Load<ZVMatchArenaSettings>(path)._Arena;
        Assert.Equal(["STREET", "INDOOR", "NATIONAL", "OVERSEA", "SNOWCLIFF", "INTERNATIONAL"], arenas.Select(static arena => arena._Name));
        // The id has to equal the place in the list, counted from 0.
        Assert.Equal(Enumerable.Range(0, 6), arenas.Select(static arena => arena._Id));
        Assert.All(arenas, arena =>
        {
            Assert.Equal((seats, perMatch), (arena._PlayersCount, arena._PlayersPerMatch));
            // The prizes of the last match add up to more than one stake, but to no more than all
            // stakes together. With a stake of 100 and four players in one match, the winner and
            // three runners-up may get 101 to 400.
            Assert.InRange(arena._WinnerAmount + arena._RunnerUpAmount * (perMatch - 1), arena._BetAmount + 1, arena._BetAmount * seats);
            Assert.True(arena._PlayDuration > 0 && arena._BotJoinFrequency._Max > arena._BotJoinFrequency._Min);
        });
    }

    [Fact]
    public void There_are_bots_for_every_balance_mode_and_stage()
    {
        var bots = MultiplayerBotManager.pInstance;
        bots.Init();
        Step(5);
        Assert.Equal((0, 100000), (bots.GetMinMedalOfBot, bots.GetMaxMedalOfBot));
        // The numbers include both ends of a bracket and values outside the range. Below 0 and
        // above 100000 alike, the level that ends at 100000 is given.
        foreach (var medals in (ReadOnlySpan<int>)[0, 30, 31, 150, 151, 99999, 200000, -5])
        {
            var level = bots.GetBotConfigForMedal(medals);
            Assert.True(medals is < 0 or > 100000 ? level._Medals._Max == 100000 : level._Medals.IsInRange(medals));
            foreach (var mode in (ReadOnlySpan<StageManager.Mode>)[StageManager.Mode.PvP, StageManager.Mode.Tournament])
                foreach (var stage in (ReadOnlySpan<TournamentStages>)[TournamentStages.Final, TournamentStages.SemiFinal, TournamentStages.QuarterFinal])
                    Assert.True(bots.GetBotConfigForMode(mode, stage, level)._ShotsRange._Min > 0);
        }
        Assert.Equal((60, 100, 500), (bots.GetMinimumAvgScore(0), bots.GetMinimumAvgScore(5), bots.GetMinimumAvgScore(77)));
    }

    /// <summary>Brackets of players and levels of bots are the same, so that nobody meets bots of another strength.</summary>
    [Fact]
    public void Players_are_matched_in_the_brackets_of_the_bots()
    {
        GameDataConfig.Init();
        Step(5);
        var levels = Load<MultiplayerBotConfiguration>("multiplayerbots.gpak/MultiplayerBotConfiguration")._BotConfiguration;
        // Order and spelling count: a level from 0 to 30 must stand in the rule as "0-30", at the
        // same place.
        Assert.Equal(GameDataConfig.GetStringArray("MatchMakingMedalsRule", []), levels.Select(static level => $"{level._Medals._Min}-{level._Medals._Max}"));
    }

    /// <summary>
    /// What counts is how many rounds remain, not how many matches are played at once: 16 players
    /// in fours leave 4 winners, who fill one final, so they begin in the semi-final. 6 in pairs
    /// leave 3, which fits no bracket, and they get PreQuarter.
    /// </summary>
    [Theory]
    [InlineData(2, 2, TournamentStages.Final)]
    [InlineData(4, 2, TournamentStages.SemiFinal)]
    [InlineData(8, 2, TournamentStages.QuarterFinal)]
    [InlineData(16, 2, TournamentStages.PreQuarter)]
    [InlineData(6, 2, TournamentStages.PreQuarter)]
    [InlineData(4, 4, TournamentStages.Final)]
    [InlineData(16, 4, TournamentStages.SemiFinal)]
    public void A_tournament_begins_at_the_stage_of_its_seats(int players, int perMatch, TournamentStages stage) =>
        Assert.Equal(stage, PlayersCountInStages.FindTournamentStage(players, perMatch));

    /// <summary>Everybody reads the same shots from the room; a shot that one game doesn't know is left out there.</summary>
    [Fact]
    public void Content_reaches_the_other_players_as_it_was_drawn()
    {
        LoadShots();
        TutorialManager._TutorialsComplete = true;
        var drawn = new MultiplayerMatch { mMatchType = MatchData.Type.RealTimeMultiplayer }.GenerateRandomMatchData((int)Stage.OverSea);
        // A shot with an unknown MatchID goes in front. The receiver must drop just this one and
        // keep the others in their order, hence the Skip(1) below.
        drawn._Scenarios = [new MatchScenarioData { MatchID = 9, ScenarioID = 1 }, .. drawn._Scenarios];
        var received = new MultiplayerMatch { mMatchType = MatchData.Type.RealTimeMultiplayer };
        // Through JSON and back, so that a field that doesn't survive the text shows up here.
        received.SetMatchData(drawn.ToJson().FromJson<MultiplayerMatchData>());
        var match = received.GetMatchDataToSetup();
        // The last pair is the other way round: it checks that the current stage is OverSea by
        // now.
        Assert.Equal((Stage.OverSea, "OverSea.gpak/OverSea", StageManager.currentStage), (match.stage, match.stageModel, Stage.OverSea));
        Assert.Equal(drawn._Scenarios.Skip(1).Select(ScenarioManager.pInstance.GetScenarioData), match.scenarios);
        Assert.Equal(60, match.scenarios.Count);
    }

    /// <summary>Somebody who has changed his game could leave his opponent a single ball.</summary>
    [Theory]
    [InlineData(60, 0, Stage.Street, true)]
    [InlineData(30, 30, Stage.Street, true)]
    [InlineData(29, 31, Stage.Street, false)]
    [InlineData(60, 0, Stage.Indoor, false)]
    public void A_match_needs_half_of_its_shots(int known, int unknown, Stage stage, bool fits)
    {
        LoadShots();
        // There are 60 shots in each row, so 30 known ones are just enough and 29 are not. Content
        // for Indoor is refused here although all its shots are known.
        var content = new MultiplayerMatchData
        {
            _Stage = (int)stage, _Scenarios = [.. Enumerable.Repeat(new MatchScenarioData(), known), .. Enumerable.Repeat(new MatchScenarioData { MatchID = 9 }, unknown)],
        };
        Assert.Equal(fits, content.FitsIn(new()));
    }

    /// <summary>Who changes to a new account while the game runs has a first match again, whose shots weren't loaded.</summary>
    [Fact]
    public void A_first_match_without_its_own_shots_plays_what_was_drawn()
    {
        LoadShots();
        var match = new KOTournamentStageMatch(new ZVMatchArenaSettings.ZVMatchAreana(), TournamentStages.Final, 0);
        // The match has no shots of its own loaded, so it must fall back on what it is given here,
        // before it is asked for its setup.
        match.SetMatchData(new MultiplayerMatch().GenerateRandomMatchData((int)Stage.Street));
        Assert.NotEmpty(match.GetMatchDataToSetup().scenarios);
    }

    private static void LoadShots()
    {
        new SceneObject("ScenarioManager").Add<ScenarioManager>();
        // Drawing and looking up shots both need the manager to be ready, so tests call this
        // first.
        for (var i = 0; i < 100 && !ScenarioManager.pInstance.IsReady(); i++) Step();
    }

    private static T Load<T>(string path) where T : class
    {
        T found = null;
        // The callback may come in a later frame. The first asset of the right type is kept; one
        // of another type counts as not found.
        ResourceManager.Load(path, (_, _, asset, _) => found ??= asset as T);
        for (var i = 0; i < 100 && found is null; i++) Step();
        // Null if nothing came within 100 frames, and the test then fails where it uses the
        // result.
        return found;
    }
}
