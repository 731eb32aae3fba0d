/*
 * Sets up a match that derived tests play by script. The constructor builds the state machine, the
 * match logic and a practice pitch, and hooks up the events that fill Said. A test calls Make to
 * register a level, Enter to start it, Shoot to send kicks and UntilSaid to wait for an
 * announcement. Both of these wait through Until, which steps frames and fails with a report when
 * its patience runs out.
 */
namespace Ostrelle.Game.Tests;

/// <summary>
/// Plays whole levels by script: the real match, rules, stadium and goal, and a ball that flies where the script wants it.
/// There is nobody else on the pitch.
/// </summary>
public abstract class MatchFlowTest : MatchTest
{
    /// <summary>
    /// Seconds of game time that Until waits at most; divided by FrameTime they give the number of
    /// frames.
    /// </summary>
    private const float Patience = 100;
    /// <summary>
    /// Index of the level in the list that Make registers, where an empty match takes place 0.
    /// </summary>
    private const int Level = 1;

    protected MatchFlowTest()
    {
        ResourceManager.Init();
        for (var i = 0; i < 100 && !ResourceManager.pIsReady; i++) Step();
        var states = new SceneObject("States");
        Machine = states.Add<GraskFSM>(fsm =>
        {
            fsm.autoInit = false;
            fsm._states = [new("Start", 0), new(States.SinglePlayer, 1), new(States.PostMatch, 2), new(SinglePlayerLogic.WayBack, 3)];
        });
        Logic = new SceneObject("Match").Add<MatchLogic>(m => m.scenarioLogic = PracticePitch.BuildPitch(new Vector3(0, PracticeBall.Radius, -20), null));
        (Logic.mainCamera, Shots._MatchLogic) = (Camera.Main, Logic);
        new SceneObject("SinglePlayerLogic", states).Add<SinglePlayerLogic>(s => (s.stateID, s.match) = (States.SinglePlayer, Logic));
        ScenarioLogic.OnScenarioStart.Add((name, isClimax) =>
        {
            Shots.ball.IsKinematic = true;
            Shots.ball.Transform.Position = new Vector3(0, PracticeBall.Radius, -20);
            Said.Add(isClimax ? "climax" : "shot");
        });
        MatchLogic.OnMatchEnded.Add(() => Said.Add("end"));
        MatchLogic.OnShowOutOfKicks.Add(() => Said.Add("out of kicks"));
        MatchLogic.OnShowRoundFailUI.Add(() => Said.Add("round lost"));
        Machine.OnStateChange.Add(() => Said.Add(Machine.current.name));
    }

    protected GraskFSM Machine { get; }

    protected MatchLogic Logic { get; }

    protected ScenarioLogic Shots => Logic.scenarioLogic;

    /// <summary>What the match has announced since it began.</summary>
    protected List<string> Said { get; } = [];

    /// <summary>A round of so many kicks.</summary>
    protected static QuestSagaRoundData Kicks(int count, int goals) => new() { _Type = Quest_Type.SHOOT, _NumberOfShots = count, _Goals = goals };

    /// <summary>A round against the clock.</summary>
    protected static QuestSagaRoundData Seconds(float time, int goals) => new() { _Type = Quest_Type.TIMER, _Timer = time, _Goals = goals };

    /// <summary>The second level of the career, with these rounds.</summary>
    protected static MatchData Make(params ReadOnlySpan<QuestSagaRoundData> rounds)
    {
        var level = new ZVQuestData();
        foreach (var asked in rounds)
        {
            var round = new RoundData { _Scenarios = [.. Enumerable.Range(0, 3).Select(static _ => PracticeRound.MakeShot(new Vector3(0, 0, -20), 0, 0))] };
            round.SetRoudData(new QuestRoundData { _SagaRound = [asked], _OutOfKickShots = 3, _OutOfKickTime = 15 });
            level._RoundData.Add(round);
        }
        var match = new MatchData { id = 1, stage = Stage.Street, stageModel = "Street.gpak/Street", goalieDifficulty = 0, _QuestData = level };
        StageManager.Instance.SetMatches(Stage.Street, [new MatchData(), match]);
        return match;
    }

    protected void Enter()
    {
        // Cleared before the start, so that an earlier level's announcements can't satisfy
        // UntilSaid, while those made during PlayLevel are kept.
        Said.Clear();
        SinglePlayerLogic.PlayLevel(Level);
    }

    /// <summary>Kicks at the goal's zones one after the other; 0 is a miss.</summary>
    protected void Shoot(params ReadOnlySpan<int> zones)
    {
        foreach (var zone in zones)
        {
            Until(() => Shots.AcceptingSwipes, $"the player was never let in before the kick at {zone}");
            // Zones 1 to 3 aim farther from the middle as they grow, and any other number aims at
            // x = 7. The assertion below expects a goal for each number above 0, so only 0 may
            // stand for a miss.
            Vector3 target = zone switch { 1 => new(0.2f, 1, 0), 2 => new(2, 1, 0), 3 => new(3, 2.1f, 0), _ => new(7, 2, 0) };
            Shots.Get<FlickInterpreter>().OnKick.Raise(new KickData { isValid = true, worldTarget = target });
            Until(() => Shots.IsOver, "the shot never ended");
            Assert.Equal(zone > 0, Goal.goal);
        }
    }

    protected void Until(Func<bool> isReached, string complaint)
    {
        // The condition is checked before each step, so one that already holds costs no frame.
        for (var i = 0; i < Patience / FrameTime && !isReached(); i++) Step();
        Assert.True(isReached(), $"{complaint}\n{string.Join(", ", Said)}\n{string.Join('\n', Logged.TakeLast(15).Select(static l => l.Text))}");
    }

    /// <summary>
    /// Searches all of Said, so a word heard earlier counts at once; to wait for it a second time,
    /// clear the list first.
    /// </summary>
    protected void UntilSaid(string what) => Until(() => Said.Contains(what), $"Never heard '{what}'");
}
