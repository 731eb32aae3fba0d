namespace Ostrelle.Game;

/// <summary>Asks the player to rate the game in its store, and remembers when and what he answered.</summary>
public sealed class UiRateUs : GuiPanel
{
    private const string mRatedKey = "USER_RATING_DONE";
    private const string mLevelKey = "RateUsLevelKey";
    private const string mShownTimeKey = "RateUsShownAt";

    public readonly Signal OnClose = new();
    public readonly Signal OnRateUs = new();

    /// <summary>So many of the stars shine.</summary>
    public int _NumStars = 5;
    public List<SceneObject> _BtnStars = [];

    /// <summary>Tells of the bag that a rating brings.</summary>
    [Optional] public SceneObject _RewardWidget;

    private static bool IsRewarded => GameDataConfig.GetBool("RateUsReward", false);

    public void OnClickYes()
    {
        OnRateUs.Raise();
        VersionUpdateInfo.Published?.OpenStore();
        Preferences.Set(mRatedKey, ProductSettings.GetProductVersion());
        Preferences.Save();
        Hide(true);
        if (!IsRewarded) return;
        RewardPopupPanel.pRateUsReward = true;
        RewardPopupPanel.Show();
    }

    public void OnClickNo()
    {
        OnClose.Raise();
        RememberLevel();
        Hide(true);
    }

    protected override void OnWake()
    {
        base.OnWake();
        for (var i = 0; i < _BtnStars.Count; i++) _BtnStars[i].SetActive(i < _NumStars);
    }

    protected override void OnShown()
    {
        base.OnShown();
        if (_RewardWidget) _RewardWidget.SetActive(IsRewarded);
        Preferences.Set(mShownTimeKey, ServerTime.pCurrentTime.AddHours(GameDataConfig.GetInt("RateUsAppearTime", 24)).ToString("u", System.Globalization.CultureInfo.InvariantCulture));
        RememberLevel();
    }

    /// <summary>The next question waits for another level.</summary>
    private static void RememberLevel()
    {
        if (StageManager.CurrentStageMatchInfo is { } levels) Preferences.Set(mLevelKey, levels.Length);
        Preferences.Save();
    }
}
