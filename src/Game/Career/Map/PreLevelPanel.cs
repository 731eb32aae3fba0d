using System.Globalization;

namespace Ostrelle.Game;

/// <summary>What a level asks for, what it costs and brings, and how the player did in it before. Play leads into the match.</summary>
public sealed partial class PreLevelPanel : GuiPanel
{
    /// <summary>The levels that the report on new players follows.</summary>
    private const int FirstReported = 1, LastReported = 9;

    /// <summary>Play was accepted and the panel has gone.</summary>
    public readonly Signal OnPlayPressed = new();
    public readonly Signal OnClosePressed = new();

    /// <summary>Its row shows when there is a bag to win.</summary>
    public TextureWidget _BagTexture;
    public SceneObject _UnlimitedEnergyIcon;
    public Arrangement _UiTable;

    /// <summary>Is as high as its rows, and so much more.</summary>
    public WidgetTransform _Card;
    public float _CardFrame = 380;
    public TargetIcons _Icons = new();
    public ZVWidget _PlayBtn;
    public ZVWidget _CloseBtn;
    public ZVWidget _LevelNumber;

    /// <summary>What the level costs.</summary>
    public ZVWidget _LifeWidget;
    public ZVWidget _HighScore;

    /// <summary>The first for a level of one round, the others for the rounds of a longer one.</summary>
    public List<RoundObjectives> _RoundUIData = [];
    public SceneObject _BallsObject;
    public List<OnBalls> _OnBalls = [];

    /// <summary>Here stand the first of the level's board.</summary>
    public SceneObject _FriendListAnchor;

    private List<int> mBallRange = [];
    private bool mClickedPlay;

    private static int Level => StageManager.currentMatch;

    /// <summary>What the player has reached in the level; none before he has completed it.</summary>
    private static MatchInfo Info => Level < CareerMap.NextLevel ? StageManager.CurrentStageMatchInfo[Level] : null;

    protected override void OnBegin()
    {
        EventListener.Of(_PlayBtn).Clicked.Add(_ => Play());
        EventListener.Of(_CloseBtn).Clicked.Add(_ => Close());
        OnTweenOutComplete.Add(OnGone);
    }

    protected override void OnShown()
    {
        StageManager.pCurrentRound = 0;
        base.OnShown();
        _LevelNumber.SetText(string.Format(Localization.Get("level_number"), Level + 1));
        var highScore = Info?.highScore ?? 0;
        _BallsObject.SetActive(highScore > 0);
        _HighScore.Object.SetActive(highScore > 0);
        _HighScore.SetText(highScore.ToString("0000", CultureInfo.InvariantCulture).DimNoughts(_HighScore._Label.Color));
        ShowEnergy();
        ShowObjectives();
        UpdateBalls();
        ShowBag();
        FitCard();
        foreach (var row in _RoundUIData) row.Pop();
        EventFriendsLBPanel.ShowFor(Level, _FriendListAnchor);
        if (UICareerHud.HasInstance()) UICareerHud.Instance.Hide(true);
    }

    private void FitCard()
    {
        _UiTable.Reposition();
        _Card.SizeRule = new WidgetSize(_Card.Size.X, _UiTable.Area.Size.Y + _CardFrame);
    }

    private void Close()
    {
        mClickedPlay = false;
        Hide(true);
        OnClosePressed.Raise();
        if (UICareerHud.HasInstance()) UICareerHud.Instance.Show(true);
    }

    /// <summary>The match takes the energy; here the player only has to have it.</summary>
    private void Play()
    {
        if (mClickedPlay) return;
        if (PlayerIOManager.Energy is { } energy && energy && !energy.IsHaveEnergy(StageManager.Instance.GetLivesForAllRounds(Level)._LivesDeduction)) LivesRefillPanel.ShowEnergyPanel();
        else
        {
            mClickedPlay = true;
            MenuMusic.Stop();
            Hide(true);
            if (UiTopBar.HasInstance()) UiTopBar.Instance.Hide(true);
        }
        if (Level is >= FirstReported and <= LastReported) ZVAnalyticsManager.SendStep(ZVAnalyticEventsData.pInstance._LevelClickPlay, Level + 1);
    }

    private void OnGone()
    {
        if (!mClickedPlay) return;
        mClickedPlay = false;
        OnPlayPressed.Raise();
    }
}
