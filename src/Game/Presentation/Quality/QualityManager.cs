namespace Ostrelle.Game;

/// <summary>
/// Chooses how much work goes into the picture: first by the device's model or memory, then by the frame rate. Once that
/// has made the picture plainer, it stays as it is until the player comes to a menu or begins another match.
/// </summary>
public sealed partial class QualityManager : Component
{
    /// <summary>The levels of <see cref="Quality"/> by their index.</summary>
    public enum QualityType
    {
        Fastest, Fast, Simple, Good, Beautiful, Fantastic,
    }

    private const string FileName = "QualitySettings.xml";
    private const float UnknownFrameRate = 33.33f;

    public static readonly Signal<QualityType> OnQualityChange = new();

    private static QualityType mCurrentQualityType = QualityType.Simple;
    private static QualityManager mInstance;

    /// <summary>Its changes tell when the player is in a menu.</summary>
    [Optional] public GraskFSM _FSM;

    private FrameRate frameRate;
    private float mUpgradeTime;
    private bool mDegraded;
    private ZVQualityConfigs mQualityConfig;
    private QualityConfig mCurrentQualityConfig;

    /// <summary>The latest median, in frames a second.</summary>
    public static float pFrameRate => mInstance ? mInstance.frameRate.Median : UnknownFrameRate;

    /// <summary>Reports a level to all who listen.</summary>
    public static QualityType pCurrentQualityType
    {
        set
        {
            if (value == mCurrentQualityType) return;
            if (mInstance) mInstance.NoteChange(isDown: value < mCurrentQualityType);
            mCurrentQualityType = value;
            OnQualityChange.Raise(value);
        }
    }

    /// <summary>Tells the listener the present level at once, and each new one.</summary>
    public static void AddListener(Action<QualityType> callback)
    {
        if (callback is null) return;
        OnQualityChange.Add(callback);
        callback(mCurrentQualityType);
    }

    /// <summary>
    /// To be called before a match is seen. Where the processor draws, two teams that walk towards the camera are too much for smooth edges,
    /// and the frame rate of the menu knows nothing of them.
    /// </summary>
    public static void BeginMatch()
    {
        if (Quality.IsDrawnByProcessor && Quality.Level > (int)QualityType.Fast)
        {
            Quality.Set((int)QualityType.Fast, withExpensive: false);
            pCurrentQualityType = QualityType.Fast;
        }
        Quality.Settle();
    }

    /// <summary>None, with an error in the log, for an unknown tag.</summary>
    public QualityConfig GetQualityConfig(string tag)
    {
        var config = mQualityConfig?._QualityConfig.Find(config => config.Tag == tag);
        if (config is null) Log.Error($"QualityConfig with tag {tag} not found.");
        return config;
    }

    protected override void OnBegin()
    {
        // The scene that brought it may be loaded again, with another state machine.
        if (mInstance) mInstance.Object.Destroy();
        mInstance = this;
        frameRate = new FrameRate(Clock.RealTime);
        pCurrentQualityType = (QualityType)Quality.Level;
        Object.SurvivesSceneLoads = true;
        ResourceManager.Load<string>(FileName, OnFileLoaded);
        if (_FSM) _FSM.OnStateChange.Add(OnStateChange);
    }

    protected override void OnFrame()
    {
        // Frames without a picture say nothing of how long one takes.
        if (mQualityConfig is null || !Application.IsSeen) return;
        frameRate.Count(mQualityConfig.UpdateInterval, Clock.RealTime);
        if (!mQualityConfig.AutoUpdate || (mUpgradeTime -= Clock.Delta) > 0) return;
        mUpgradeTime = mQualityConfig.DegradeTime;
        FollowFrameRate();
    }

    private static int LevelOf(string name)
    {
        var level = Utilities.GetQualityIndexByName(name);
        // Where the processor draws, the better levels never pay.
        return Quality.IsDrawnByProcessor ? Math.Min(level, (int)QualityType.Simple) : level;
    }

    private void OnFileLoaded(string text)
    {
        if (text is null)
        {
            ZVDebug.LogError("Failed to load : " + FileName);
            return;
        }
        mQualityConfig = Utilities.DeserializeFromXml<ZVQualityConfigs>(text, FileName);
        if (mQualityConfig is null) ZVDebug.LogWarning("QualityConfig not found. Will use defaults.", Mask.Optimization);
        else
        {
            BeginByDevice();
            mUpgradeTime = mQualityConfig.UpgradeTime;
        }
    }

    /// <summary>Objects that need a level hear of it only with the first choice by frame rate.</summary>
    private void BeginByDevice()
    {
        var configs = mQualityConfig._QualityConfig.OrderByDescending(static config => config.MinSystemMemory).ToArray();
        var chosen = Array.Find(configs, static config => config.DeviceModel.Contains(Device.Model, StringComparer.OrdinalIgnoreCase));
        if (chosen is null)
        {
            ZVDebug.LogWarning($"Quality config not found for the device model {Device.Model}, trying to use memory", Mask.Optimization);
            chosen = Array.Find(configs, static config => Device.SystemMemory >= config.MinSystemMemory);
        }
        if (chosen is null)
        {
            mCurrentQualityConfig ??= GetQualityConfig("Mid");
            ZVDebug.LogWarning("QualityConfig not found. Will use defaults.", Mask.Optimization);
            return;
        }
        mCurrentQualityConfig = chosen;
        Quality.Set(LevelOf(chosen.QualitySetting), chosen.ApplyExpensiveChanges);
    }

    private void FollowFrameRate()
    {
        // On a monitor of 100 pictures a second, 50 frames are all that it shows.
        var rate = frameRate.Median * Clock.TargetFrameRate / Clock.Pace;
        GraphicsQualitySetting best = null;
        foreach (var setting in mQualityConfig._GraphicsQualitySetting)
            if (setting.MinFPS <= rate) best = setting;
        if (best is not null) Quality.SetForSpeed(LevelOf(best.QualitySetting));
        pCurrentQualityType = (QualityType)Quality.Level;
    }

    private void NoteChange(bool isDown)
    {
        mDegraded = isDown;
        if (isDown && mQualityConfig is not null) mQualityConfig.AutoUpdate = false;
    }

    private void OnStateChange()
    {
        var state = _FSM.current.name;
        if (mDegraded && state is "MainMenu" or "Career Map") FollowAgain();
        else if (state is "Single Player" or "OneVsOne" or "KOTournament" or "ChallengeFriends") ScenarioLogic.OnScenarioStart.AddForNext(HandleOnScenarioStart);
    }

    private void HandleOnScenarioStart(string scenario, bool isFirst) => FollowAgain();

    private void FollowAgain()
    {
        if (mDegraded && mQualityConfig is not null) mQualityConfig.AutoUpdate = true;
    }
}
