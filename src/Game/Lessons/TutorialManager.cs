namespace Ostrelle.Game;

/// <summary>
/// Runs the lessons that lie below its object, one at a time, and knows which the player has learnt. What has been
/// learnt stands in the profile, so it can be asked before the lessons are there.
/// </summary>
public sealed partial class TutorialManager : Component
{
    /// <summary>The preference that says which of the two hosts speaks.</summary>
    public const string _HostGuideKey = "HostGuide";

    private const int Hosts = 2;

    public static readonly Signal<Tutorial> OnTutorialStarted = new();
    public static readonly Signal<Tutorial> OnTutorialFinsihed = new();
    public static readonly Signal<Tutorial> OnTutorialSkipped = new();

    /// <summary>Counts every tutorial as complete.</summary>
    public static bool _TutorialsComplete;

    private static TutorialManager instance;
    private static Tutorial mActiveTutorial;
    private static bool mFinishTutorialOnNextUpdate;

    /// <summary>Every lesson runs whenever it is asked for, and none is recorded.</summary>
    public bool _IgnoreHistory;

    private List<Tutorial> mTutorials = [];

    /// <summary>Off for developers, who go straight somewhere: there are no lessons then.</summary>
    public static bool Teaches { get; set; } = true;

    public static bool IsTutorialActive => mActiveTutorial;

    /// <summary>A tutorial wants the player to touch its target and nothing else.</summary>
    public static bool IsBlockingInput => mActiveTutorial && (mActiveTutorial.target || mActiveTutorial.blocksInput);

    private static bool IgnoresHistory => instance && instance._IgnoreHistory;

    public static bool IsTutorialComplete(string inName) => _TutorialsComplete || Data.Persistent.IsTutorialComplete(inName);

    public static bool DidTutorialPlay(string inName) => GetTutorial(inName) is { } tutorial && tutorial && tutorial.pPlayed;

    public static Tutorial GetTutorial(string tutorialIdString) =>
        instance ? instance.mTutorials.Find(tutorial => tutorial && tutorial.Name == tutorialIdString) : null;

    public static string GetActiveTutorialName() => mActiveTutorial ? mActiveTutorial.Name : "";

    protected override void OnWake()
    {
        instance = this;
        if (Teaches) mTutorials = Object.GetAllInChildren<Tutorial>();
        _TutorialsComplete |= GameDataConfig.GetBool("SkipTutorials", false);
        if (Preferences.Has(_HostGuideKey)) return;
        Preferences.Set(_HostGuideKey, Chance.Range(0, Hosts));
        Preferences.Save();
    }

    protected override void OnFrame()
    {
        if (mFinishTutorialOnNextUpdate) FinishTutorial();
        mFinishTutorialOnNextUpdate = false;
    }
}
