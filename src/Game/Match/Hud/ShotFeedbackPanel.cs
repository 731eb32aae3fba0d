using System.Globalization;

namespace Ostrelle.Game;

/// <summary>Praises a goal, comforts after a miss, names an activated powerup, and lets the points fly up where the ball went in.</summary>
public sealed partial class ShotFeedbackPanel : GuiPanel
{
    private const string PopupAnim = "Baloon";

    /// <summary>The goals in a row.</summary>
    public Label streakCountLabel;

    /// <summary>The words of praise.</summary>
    public Label goalLabel;

    /// <summary>What is shown at a goal; its tweens play it.</summary>
    public SceneObject successObject;

    /// <summary>Stands beside the number of goals in a row where that is worth a word.</summary>
    public SceneObject streakObject;

    /// <summary>So many goals in a row are; without any, all from the second on.</summary>
    public List<int> _DisplayInARow = [3, 5, 10];

    /// <summary>For the goal's zones.</summary>
    public Texture _Star_1;
    public Texture _Star_2;
    public Texture _Star_3;

    /// <summary>The points that fly up.</summary>
    [Optional] public SceneObject _Particles;

    public Label missLabel;

    /// <summary>Says why nothing came of a flick. It stands below the ball, where it covers nothing.</summary>
    public Label _AdviceLabel;
    public SceneObject _Advice;

    public ZVWidget _PowerUpActivatedWidget;
    public List<PowerUpIconDetail> _PowerUpSprites = [];

    private static Vector3 mParticlePosition;
    private static int mMultiplier;

    private Tween[] successAnims = [];
    private Tween[] missAnims = [];
    private Tween[] mPowerUpactivateAnims = [];
    private Tween[] adviceAnims = [];
    private ScoreParticles3D mScoreParticles;
    private bool mClimaxActivated;

    public static Vector3 pParticlePosition => mParticlePosition;

    /// <summary>Where the points of the next goal appear, and the combo that they show.</summary>
    public static void ShowScoreParticleAtPosition(Vector3 position, int multiplier) => (mParticlePosition, mMultiplier) = (position, multiplier);

    public void HandleOnGoal()
    {
        if (mClimaxActivated) return;
        var streak = StageManager.matchStateData?.goalStreak ?? 1;
        _PowerUpActivatedWidget.Object.SetActive(false);
        missLabel.Object.SetActive(false);
        var isWorthAWord = _DisplayInARow.Count > 0 ? _DisplayInARow.Contains(streak) : streak > 1;
        streakObject.SetActive(isWorthAWord);
        streakCountLabel.Text = streak.ToString(CultureInfo.InvariantCulture);
        goalLabel.Text = Localization.Get(GetPraise(streak));
        var isNew = !successObject.ActiveSelf;
        successObject.SetActive(true);
        if (isNew || streak % 2 == 1 || streakObject.Active) GuiManager.PlayTweenArray(successAnims);
    }

    public void HandleOnMiss()
    {
        if (!mClimaxActivated) HandleOnMiss(Chance.Pick(mMissText));
    }

    /// <param name="missKey">What to say.</param>
    public void HandleOnMiss(string missKey)
    {
        _PowerUpActivatedWidget.Object.SetActive(false);
        successObject.SetActive(false);
        missLabel.Text = Localization.Get(missKey);
        missLabel.Object.SetActive(true);
        GuiManager.PlayTweenArray(missAnims);
    }

    /// <param name="key">The text's.</param>
    public void Advise(string key)
    {
        _AdviceLabel.Text = Localization.Get(key);
        _Advice.SetActive(true);
        GuiManager.PlayTweenArray(adviceAnims);
    }

    /// <summary>Clears the screen.</summary>
    public void Deinit()
    {
        HandleOnAdviceFinished();
        HandleOnSuccessAnimFinished();
        HandleOnMissAnimFinished();
    }

    public void HandleOnSuccessAnimFinished() => successObject.SetActive(false);

    public void HandleOnMissAnimFinished() => missLabel.Object.SetActive(false);

    public void HandleOnAdviceFinished() => _Advice.SetActive(false);

    public void HandleOnPowerUpAnimFinished() => _PowerUpActivatedWidget.Object.SetActive(false);

    public Texture GetStarTexture(int range) => range switch { 1 => _Star_1, 2 => _Star_2, 3 => _Star_3, _ => null };

    protected override void OnWake()
    {
        base.OnWake();
        PowerupManager.OnPowerupActivated.Add(HandleOnPowerUpActivated);
        MatchLogic.OnClimaxActivated.Add(HandleOnClimaxActivated);
        successAnims = TweensOf(successObject);
        missAnims = TweensOf(missLabel.Object);
        mPowerUpactivateAnims = TweensOf(_PowerUpActivatedWidget.Object);
        adviceAnims = TweensOf(_Advice);
        Deinit();
        HandleOnPowerUpAnimFinished();
    }

    protected override void OnSwitchedOn() => ScenarioScoreRecord.OnScoreRecorded.AddOnce(HandleOnScore);

    protected override void OnSwitchedOff() => ScenarioScoreRecord.OnScoreRecorded.Remove(HandleOnScore);

    /// <summary>The popup stands in the world, not below the panel.</summary>
    protected override void OnRemoved()
    {
        base.OnRemoved();
        if (mScoreParticles) mScoreParticles.Object.Destroy();
    }

    private void HandleOnScore(int newScore, int scoreRange)
    {
        if (newScore <= 0 || !_Particles || !MatchMode.Current.ShowsPoints) return;
        if (!mScoreParticles) mScoreParticles = Utilities.Instantiate<ScoreParticles3D>(_Particles, "ScoreParticles", null);
        (mScoreParticles.Transform.Position, mScoreParticles.Transform.Rotation) = (mParticlePosition, Quaternion.Identity);
        mScoreParticles.Object.SetActive(true);
        // The points have been multiplied already: what the popup adds up has to be what the player gets.
        var (points, combo) = mMultiplier > 1 && newScore % mMultiplier == 0 ? (newScore / mMultiplier, mMultiplier) : (newScore, 1);
        mScoreParticles.SetValues(points, combo, PopupAnim, GetStarTexture(scoreRange), repeatEffects: false, scoreRange, freeKick: false);
    }

    private void HandleOnPowerUpActivated(PowerupType type)
    {
        if (mClimaxActivated) return;
        _PowerUpActivatedWidget.Object.SetActive(true);
        _PowerUpActivatedWidget.SetSprite(_PowerUpSprites.Find(icon => icon._Type == type)?._SpriteName);
        GuiManager.PlayTweenArray(mPowerUpactivateAnims);
    }

    private void HandleOnClimaxActivated(bool isActive)
    {
        mClimaxActivated = isActive;
        if (isActive) TutorialManager.StartTutorial("TutorialClimax");
    }

    private static Tween[] TweensOf(SceneObject o) => [.. o.GetAll<Tween>()];
}
