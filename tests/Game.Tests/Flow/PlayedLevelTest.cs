namespace Ostrelle.Game.Tests;

/// <summary>Plays levels of the career kick by kick, with all that ships.</summary>
public abstract class PlayedLevelTest : FlowTest
{
    protected const int KickLevel = 0;
    protected const int LevelOfItems = 3;
    protected const int TimeLevel = 7;
    protected const int LevelOfTwoRounds = 9;
    protected const int LevelWithWall = 19;

    protected static ScenarioLogic Shots => Scenes.FindFirst<ScenarioLogic>();

    protected static OutOfKicksPanel Offer => Find<OutOfKicksPanel>();

    /// <summary>Says "Not this time".</summary>
    protected static PostMatchFailPanel Result => GuiManager.Instance.GetAllInChildren<PostMatchFailPanel>(includeInactive: true)
        .Find(static panel => panel._Type == PostMatchFailPanel.FailPanelType.LevelFail);

    protected static int Gold => UserData.pInstance.HardCurrency;

    protected static void Press(Component button) => button.Object.Send("OnClick");

    protected static T Find<T>() where T : Component => GuiManager.Instance.GetInChildren<T>(includeInactive: true);

    protected void Enter(int level)
    {
        Begin(level);
        Kick(null);
    }

    protected void Begin(int level)
    {
        Launch("");
        PlayUntil(static () => IsAtMenu, 10);
        GameDataConfig.SetBool("EnableCutscene", false);
        Shorten();
        SinglePlayerLogic.PlayLevel(level);
    }

    /// <summary>Whatever the levels ask for when they ship, two of them begin here with five kicks.</summary>
    protected static void Shorten()
    {
        foreach (var (level, goals) in (ReadOnlySpan<(int, int)>)[(KickLevel, 2), (LevelOfTwoRounds, 1)])
        {
            var asked = QuestManager.Instance.GetXMLQuestData(level + 1)._QuestRoundData[0]._SagaRound[0];
            (asked._NumberOfShots, asked._Goals) = (5, goals);
        }
    }

    protected void Miss(int count)
    {
        for (var i = 0; i < count; i++) Kick(9);
    }

    /// <param name="side">Where the ball crosses the goal's line; none only waits for the turn.</param>
    protected void Kick(float? side, float height = 2)
    {
        PlayUntil(static () => Shots && Shots.AcceptingSwipes, 30);
        if (side is not { } x) return;
        Shots.Get<FlickInterpreter>().OnKick.Raise(new KickData { isValid = true, worldTarget = new Vector3(x, height, 0) });
        PlayUntil(static () => Shots.IsOver, 10);
    }
}
