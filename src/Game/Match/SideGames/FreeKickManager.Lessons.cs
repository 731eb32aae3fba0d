namespace Ostrelle.Game;

/// <summary>The first run is led by lessons. It can be played without them, too.</summary>
public sealed partial class FreeKickManager
{
    /// <summary>The steps done in this visit. They reach the profile with the last one.</summary>
    private readonly List<string> mLocalTutHistory = [];

    /// <summary>Whether a lesson has been learnt, or there is none of this name.</summary>
    public static bool Knows(string lesson) =>
        TutorialManager.IsTutorialComplete(lesson) || !TutorialManager.GetTutorial(lesson) || (Instance && Instance.IsFreekickTutorialComplete(lesson));

    public bool IsFreekickTutorialComplete(string inName) => mLocalTutHistory.Contains(inName);

    /// <summary>False when there is nothing to learn any more.</summary>
    public static bool Teach(string lesson)
    {
        if (Knows(lesson)) return false;
        TutorialManager.StartTutorial(lesson);
        return true;
    }

    private static bool IsTeaching(string lesson) => TutorialManager.GetActiveTutorialName() == lesson;

    private CardLessons GetLessons()
    {
        if (Knows("TutorialFKCollect")) return CardLessons.None;
        // He has aimed as soon as he has kicked, but the card that he opens then is to be a prize.
        if (!Knows("TutorialFKCardOpen")) return CardLessons.FirstRun | CardLessons.SafeStart;
        return Knows("TutorialFKCardJoker") ? CardLessons.FirstRun : CardLessons.FirstRun | CardLessons.MeetsJoker;
    }

    private void AddToLocalHistory(string name)
    {
        if (!mLocalTutHistory.Contains(name)) mLocalTutHistory.Add(name);
    }

    private static void TeachAiming()
    {
        if (Knows("TutorialFKCollect")) return;
        Teach("TutorialFKAimCard");
        ShowSwipe(!Knows("TutorialFKCardJoker"));
    }

    private static void ShowSwipe(bool isShown)
    {
        if (!BasicsTutorialFlowManager.HasInstance()) return;
        if (isShown) BasicsTutorialFlowManager.Instance.ShowSwipeParticles(true);
        else BasicsTutorialFlowManager.Instance.SetActiveSwipeParticles(false);
    }

    private void ShowOpenCardTutorial()
    {
        if (isVisiting && !Knows("TutorialFKCollect")) Teach("TutorialFKCardOpen");
    }

    private void HandleOnTutorialStarted(Tutorial tutorial)
    {
        switch (tutorial.Name)
        {
            case "TutorialFKAimCard": ShowSwipe(true); break;
            case "TutorialFKTotalWinnings":
                // The button that it speaks of lights up with it.
                AddToLocalHistory(tutorial.Name);
                if (_MiniGamePanel) _MiniGamePanel.CollectBtnDisableStatus(false);
                break;
            case "TutorialFKCollect": SetWayOut(true); break;
        }
    }

    private void HandleOnTutorialFinsihed(Tutorial tutorial)
    {
        switch (tutorial.Name)
        {
            case "TutorialFKAimCard": ShowSwipe(false); break;
            case "TutorialFKCardOpen" when mFreeKickState == FreeKickState.NONE:
                isDecided = true;
                PlayOnCards("Out");
                WinCard();
                AddToLocalHistory(tutorial.Name);
                break;
            case "TutorialFKCardJoker" when mFreeKickState == FreeKickState.NONE:
                isDecided = true;
                AddToLocalHistory(tutorial.Name);
                PlayOnCards("Out");
                Follow(NextShot, 2);
                break;
            case "TutorialFKCardWinnings" or "TutorialFKTotalWinnings":
                ShowSwipe(false);
                AddToLocalHistory(tutorial.Name);
                break;
            case "TutorialFKContinue": HandleOnPayAndPlayClicked(); break;
            case "TutorialFKCollect":
                if (_MiniGamePanel) _MiniGamePanel.ProgressObjectsStatus(false, true);
                HandleOnContinueClicked();
                KeepLessons();
                break;
        }
    }

    /// <summary>Who takes his prizes while the last lesson speaks of that knows it all, too.</summary>
    private void HandleOnTutorialSkipped(Tutorial tutorial)
    {
        if (TutorialManager.IsTutorialComplete("TutorialFKCollect")) KeepLessons();
    }

    private void KeepLessons()
    {
        foreach (var lesson in mLocalTutHistory) Data.Persistent.MarkTutorialComplete(lesson);
        mLocalTutHistory.Clear();
        UserData.Save();
    }
}
