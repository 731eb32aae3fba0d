/*
 * Runs two clients through the turn-based mode, from the state machine's start to the result.
 * Begin puts a client into the "Turns" state and returns once it is in a room, so the first of the
 * two is always in first and has the first shot. The tests then wait with IsOpen for a player's
 * turn, raise OnKick as a swipe would, and look into the other client's scene for the effect.
 * Shots and the scene lookups depend on the running client, so they belong inside Do.
 */
using Ostrelle.Rooms;

namespace Ostrelle.Game.Tests;

/// <summary>Two whole games in which people shoot in turns.</summary>
public sealed class TurnMatchTests : OnlineTest
{
    /// <summary>
    /// The longest that a test waits for a turn to open.
    /// </summary>
    private const float RunUp = 30;

    /// <summary>
    /// Looked up anew at each use, because each client has a scene of its own.
    /// </summary>
    private static ScenarioLogic Shots => Scenes.FindFirst<ScenarioLogic>();

    [Fact]
    public void Players_shoot_in_turns_see_each_others_ball_and_keep_goal_meanwhile()
    {
        var players = new[] { Begin(), Begin() };
        // The roles swap with each shot: at shot 0 players[0] shoots and players[1] watches, at
        // shot 1 it is the other way round.
        for (var shot = 0; shot < 4; shot++)
        {
            var (shooter, watcher) = (players[shot % 2], players[(shot + 1) % 2]);
            Until(() =>
            {
                // Checked at each poll and not just at the end, so a view that strays for a moment
                // during the wait fails too.
                Assert.All(players, SeesPitch);
                return IsOpen(shooter);
            }, RunUp);
            Assert.False(IsOpen(watcher));
            if (shot > 0) Dive(watcher, seenBy: shooter);
            shooter.Do(static () => Shots.Get<FlickInterpreter>().OnKick.Raise(new KickData { isValid = true, worldTarget = new Vector3(3, 2, 0) }));
            // The ball that the watcher sees flying is a BallTracker, apart from his own
            // Shots.ball. More than 3 between them shows that it has moved off and does not merely
            // exist.
            Until(() => watcher.Do(static () => Scenes.FindFirst<BallTracker>() is var ball && ball && Vector3.Distance(ball.Transform.Position, Shots.ball.Transform.Position) > 3));
            Assert.True(KeepsGoal(watcher));
            Assert.False(KeepsGoal(shooter));
        }
    }

    [Fact]
    public void Who_does_not_shoot_in_time_loses_his_turn()
    {
        var players = new[] { Begin(), Begin() };
        // Nobody kicks: the first player's turn opens and runs out, and only then can the second
        // one's open within the limit.
        foreach (var player in players) Until(() => IsOpen(player), RunUp);
    }

    /// <summary>Only his own game knows what a shot has brought.</summary>
    [Fact]
    public void A_goal_counts_for_who_has_shot_it_and_both_hear_how_it_stands()
    {
        var players = new[] { Begin(), Begin() };
        Until(() => IsOpen(players[0]), RunUp);
        players[0].Do(static () =>
        {
            // With the keeper switched off and the defenders gone, nothing stands in the way of
            // the ball, so the kick is a sure goal.
            Shots.goalieController.Object.SetActive(false);
            Shots.RemoveDefendersAndTeammates();
            Shots.Get<FlickInterpreter>().OnKick.Raise(new KickData { isValid = true, worldTarget = new Vector3(2.9f, 2, 0) });
        });
        // The turn passes on only after the shot has been dealt with. The second player hasn't
        // shot yet, so it stands 1 to 0 in both games.
        Until(() => IsOpen(players[1]), RunUp);
        Assert.Equal(["youWin", "you_lose"], players.Select(static player => player.Do(static () => Scenes.FindFirst<SoccerTurnManager>().FindResult())));
    }

    /// <summary>He used to keep the other one waiting as long as somebody whose line is down.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_leaves_ends_the_match_at_once(bool closesWindow)
    {
        var players = new[] { Begin(), Begin() };
        Until(() => IsOpen(players[0]), RunUp);
        players[1].Do(closesWindow ? static () => Application.Quit() : static () => GraskFSM.pInstance.ChangeState(States.MainMenu));
        // The limit of 2 is what "at once" means here; waiting for a turn may take up to RunUp.
        Until(() => players[0].Do(static () => Scenes.FindFirst<UITurnbased>() is { IsOver: true } view && view._ResultText.Key == "youWin"), 2);
    }

    /// <summary>
    /// Shots is tested first, since the scene may not have its ScenarioLogic yet while a test is
    /// polling.
    /// </summary>
    private static bool IsOpen(GameClient client) => client.Do(static () => Shots && Shots.AcceptingSwipes);

    /// <summary>The game of the one who shoots decides whether the ball is saved.</summary>
    private void Dive(GameClient watcher, GameClient seenBy)
    {
        // Called in the watcher's game for all. The wait below looks at the keeper in the
        // shooter's scene, so it passes only when the call has got across.
        watcher.Do(static () => Scenes.FindFirst<PlayerControlledGolie>().Get<NetworkView>().Call("Follow", CallTarget.All, isBuffered: false, SwipeDirection.Left));
        Until(() => seenBy.Do(static () => Scenes.FindFirst<GoalieController>().animator.IsIn("DiveLeft")), 2);
    }

    private static bool KeepsGoal(GameClient client) => client.Do(static () => Scenes.FindFirst<PlayerControlledGolie>().Enabled);

    /// <summary>His eye used to go along with a keeper who had dived, and into the net.</summary>
    private static void SeesPitch(GameClient client) => client.Do(static () =>
    {
        // Holds only for who is keeping goal at the moment; for the shooter, or before the scene
        // is there, nothing is checked.
        if (Scenes.FindFirst<PlayerControlledGolie>() is not { Enabled: true }) return;
        Assert.InRange(Vector3.Distance(Scenes.Find("KeepersView").Transform.Position, Shots.goalieController.Transform.Position), 3, 3.3f);
    });

    /// <summary>Starts a game that goes straight into the mode.</summary>
    private GameClient Begin()
    {
        // The count before Add serves as the client's number: 0 for the first call, 1 for the
        // second.
        var client = GameClient.Start(Clients.Count, Server, clock);
        Clients.Add(client);
        client.Do(static () =>
        {
            ShippedCareer.Load();
            TutorialManager._TutorialsComplete = true;
            ZVMultiplayerManager.Init(connectToServerOnInit: true);
            new SceneObject("Content").Add<ContentLoader>();
            var states = new SceneObject("States");
            // autoInit is off so that the machine waits for ChangeState below, after the logic for
            // "Turns" has been added under it. MainMenu is listed because a player can leave the
            // match for it.
            var machine = states.Add<GraskFSM>(static fsm => (fsm.autoInit, fsm._states) = (false, [new(States.MainMenu, 0), new("Turns", 1)]));
            new SceneObject("TurnsLogic", states).Add<TurnbasedMultiplayerLogic>(static logic => logic._MatchLogic = new SceneObject("Match").Add<MatchLogic>());
            machine.ChangeState("Turns");
        });
        Until(() => client.Do(static () => ZVMultiplayerManager.pIsInRoom));
        return client;
    }
}
