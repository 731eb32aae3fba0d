namespace Ostrelle.Game;

/// <summary>From the start of a lesson to its end.</summary>
public sealed partial class TutorialManager
{
    /// <summary>The lesson whose end is being announced: handlers can't end it a second time.</summary>
    private static Tutorial finishing;

    /// <param name="forcePlay">Also when it has been learnt.</param>
    /// <param name="target">What to press from now on in place of the lesson's own target.</param>
    /// <param name="inText">What it says from now on; empty keeps its text.</param>
    /// <param name="runTimeTutorial">A lesson that isn't one of the manager's.</param>
    public static void StartTutorial(
        string tutorialIdString, bool forcePlay = false, BoxCollider target = null, string inText = "", Tutorial runTimeTutorial = null)
    {
        var tutorial = runTimeTutorial ? runTimeTutorial : GetTutorial(tutorialIdString);
        if (!tutorial)
        {
            if (Teaches) ZVDebug.LogError($"TutorialManager was told to play a tutorial named: '{tutorialIdString}', which does not seem to exist.");
            return;
        }
        if (!IgnoresHistory && !forcePlay && !tutorial.isRepeatable && IsTutorialComplete(tutorialIdString)) return;
        if (tutorial == mActiveTutorial) return;
        if (mActiveTutorial && !mActiveTutorial.nextTutorial) FinishTutorial();
        mActiveTutorial = tutorial;
        if (!string.IsNullOrEmpty(inText)) tutorial.instructions = inText;
        if (target) tutorial.target = target;
        if (tutorial.target) LeadTo(tutorial.target);
        ShowOverlays(tutorial, true);
        OnTutorialStarted.Raise(tutorial);
    }

    /// <summary>Ends the running lesson if it is the one named.</summary>
    public static void FinishTutorial(string tutorialIdString, bool sentEvent)
    {
        var tutorial = mActiveTutorial;
        if (!tutorial || tutorial.Name != tutorialIdString || tutorial == finishing) return;
        finishing = tutorial;
        if (!IgnoresHistory && !tutorial.isRepeatable) Data.Persistent.MarkTutorialComplete(tutorialIdString);
        LetGo(tutorial);
        if (sentEvent) OnTutorialFinsihed.Raise(tutorial);
        finishing = null;
        tutorial.pPlayed = true;
        if (tutorial.nextTutorial) StartTutorial(tutorial.nextTutorial.Name);
        else if (mActiveTutorial == tutorial) mActiveTutorial = null;
    }

    public static void FinishTutorial()
    {
        if (mActiveTutorial) FinishTutorial(mActiveTutorial.Name, true);
    }

    /// <summary>The running lesson ends in the next frame.</summary>
    public static void DelayedFinishActiveTutorial() => mFinishTutorialOnNextUpdate = true;

    /// <summary>Leaves the running lesson for another time, if it allows that.</summary>
    public static void OnSkipTutorial()
    {
        if (mActiveTutorial && mActiveTutorial._Skippable) Leave();
    }

    /// <summary>Leaves the running lesson for another time also if it doesn't offer that.</summary>
    internal static void Leave()
    {
        if (!mActiveTutorial) return;
        LetGo(mActiveTutorial);
        OnTutorialSkipped.Raise(mActiveTutorial);
        mActiveTutorial.pPlayed = true;
        mActiveTutorial = null;
    }

    /// <summary>The player has gone his own way, and needn't be told again.</summary>
    internal static void PassOver()
    {
        if (!IgnoresHistory) Data.Persistent.MarkTutorialComplete(mActiveTutorial.Name);
        Leave();
    }

    public static void OnTutorialTargetClicked(SceneObject go) => FinishTutorial();

    private static void LeadTo(BoxCollider target)
    {
        EventListener.Of(target).Clicked.AddOnce(OnTutorialTargetClicked);
        var list = target.Object.GetInParents<CenterOnChild>();
        if (!list) return;
        list.CenterOn(target.Object);
        list.Recenter();
    }

    /// <summary>What was to be pressed is a button like all others again.</summary>
    private static void LetGo(Tutorial tutorial)
    {
        if (tutorial.target) EventListener.Of(tutorial.target).Clicked.Remove(OnTutorialTargetClicked);
        ShowOverlays(tutorial, false);
    }

    private static void ShowOverlays(Tutorial tutorial, bool show)
    {
        if (tutorial.overlay) tutorial.overlay.SetActive(show);
        if (tutorial.overlay2) tutorial.overlay2.SetActive(show);
    }
}
