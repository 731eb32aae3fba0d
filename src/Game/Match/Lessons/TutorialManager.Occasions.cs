namespace Ostrelle.Game;

/// <summary>Lessons that begin by themselves when something happens for the first time.</summary>
public sealed partial class TutorialManager
{
    private const string LessonPrefix = "Tutorial";

    /// <summary>Tells that the balls of a result can be pressed.</summary>
    internal const string BallsLesson = "TutorialMatchBallCompletion";

    /// <summary>The end of the running lesson puts a powerup in play.</summary>
    internal static bool IsAboutPowerup => Enum.TryParse<PowerupType>(GetActiveTutorialName().Replace(LessonPrefix, ""), out _);

    /// <summary>
    /// The player has pressed a powerup. The first time he learns about it, and the end of the lesson puts it in play; the
    /// freeze ball has a silent lesson for all later times.
    /// </summary>
    public static void StartPowerupTutorial(PowerupType powerup)
    {
        var name = LessonPrefix + powerup;
        if (Data.Persistent.IsTutorialComplete(name) && !(FTUEManager.HasInstance() && FTUEManager.Instance.isActive))
        {
            if (powerup != PowerupType.FreezeBall)
            {
                PowerupManager.ActivatePowerup(powerup, 0, forceFree: true);
                return;
            }
            name += "Silent";
        }
        StartTutorial(name, forcePlay: true);
    }

    /// <summary>The player sees the balls of the first level that he has won.</summary>
    public static void HandleOnPostMatchSuccess(MatchData.Type matchType)
    {
        if (MatchMode.Of(matchType).HasLessons) StartTutorial(BallsLesson);
    }

    public static void HandleOnEnterHomeState()
    {
        Data.Persistent.numTimesEnteringTheHomeMenu++;
        Data.Instance.Save();
    }
}
