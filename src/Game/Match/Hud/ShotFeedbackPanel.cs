using System.Globalization;

namespace Ostrelle.Game;

/// <summary>Praises a goal, comforts after a miss, names an activated powerup, and lets the points fly up where the ball went in.</summary>
public sealed partial class ShotFeedbackPanel : GuiPanel
{
    private const string PopupAnim = "Baloon";

    /// <summary>Seconds in which one reads how the shot was.</summary>
    private const float ReadingTime = 2;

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

    /// <summary>Says below the miss what to change.</summary>
    public Label _ReasonLabel;
    public SceneObject _Reason;

    /// <summary>Stands where the ball passed the goal, or what it touched.</summary>
    public SceneObject _Mark;

    public ZVWidget _PowerUpActivatedWidget;
    public List<PowerUpIconDetail> _PowerUpSprites = [];

    private Tween[] successAnims = [];
    private Tween[] missAnims = [];
    private Tween[] mPowerUpactivateAnims = [];
    private Tween[] adviceAnims = [];
    private Tween[] reasonAnims = [];
    private Tween[] markAnims = [];
    private ScoreParticles3D mScoreParticles;

    /// <summary>What the player has just read; none if it was left out the last time.</summary>
    private string lastHint;

    public void HandleOnGoal()
    {
        if (MatchLogic.IsBonus || !Announcer.Speak(Announcer.Rank.Shot, ReadingTime, MakeRoom)) return;
        var streak = StageManager.matchStateData?.goalStreak ?? 1;
        _PowerUpActivatedWidget.Object.SetActive(false);
        missLabel.Object.SetActive(false);
        var isWorthAWord = _DisplayInARow.Count > 0 ? _DisplayInARow.Contains(streak) : streak > 1;
        streakObject.SetActive(isWorthAWord && !_Reason.ActiveSelf);
        streakCountLabel.Text = streak.ToString(CultureInfo.InvariantCulture);
        goalLabel.Text = Localization.Get(GetPraise(streak));
        var isNew = !successObject.ActiveSelf;
        successObject.SetActive(true);
        if (isNew || streak % 2 == 1 || streakObject.Active) GuiManager.PlayTweenArray(successAnims);
    }

    public void HandleOnMiss()
    {
        if (!MatchLogic.IsBonus) HandleOnMiss(Chance.Pick(mMissText));
    }

    /// <param name="missKey">What to say.</param>
    public void HandleOnMiss(string missKey)
    {
        if (!Announcer.Speak(Announcer.Rank.Shot, ReadingTime, MakeRoom)) return;
        _PowerUpActivatedWidget.Object.SetActive(false);
        successObject.SetActive(false);
        missLabel.Text = Localization.Get(missKey);
        missLabel.Object.SetActive(true);
        GuiManager.PlayTweenArray(missAnims);
    }

    /// <param name="key">The text's.</param>
    public void Advise(string key) => Say(Localization.Get(key), _AdviceLabel, _Advice, adviceAnims);

    /// <param name="key">The text's.</param>
    public void AdviseUntilKick(string key)
    {
        Advise(key);
        foreach (var tween in adviceAnims)
            if (tween is FadeTween) tween.Enabled = false;
    }

    /// <summary>After a miss.</summary>
    /// <param name="key">The text's; none for the mark alone.</param>
    public void Explain(string key)
    {
        if (MatchLogic.IsBonus) return;
        Hint(key);
        MarkMiss();
    }

    /// <summary>After a goal that isn't what the player needs. It takes the place of how many he has scored in a row.</summary>
    /// <param name="key">The text's.</param>
    public void Remind(string key)
    {
        if (!MatchLogic.IsBonus && Hint(key)) streakObject.SetActive(false);
    }

    /// <summary>Shows where the ball has missed.</summary>
    public void MarkMiss()
    {
        _Mark.SetActive(true);
        GuiManager.PlayTweenArray(markAnims);
    }

    /// <summary>Clears the screen.</summary>
    public void Deinit()
    {
        HandleOnAdviceFinished();
        HandleOnReasonFinished();
        HandleOnMarkFinished();
        HandleOnSuccessAnimFinished();
        HandleOnMissAnimFinished();
    }

    public void HandleOnSuccessAnimFinished() => successObject.SetActive(false);

    public void HandleOnMissAnimFinished() => missLabel.Object.SetActive(false);

    public void HandleOnAdviceFinished() => _Advice.SetActive(false);

    public void HandleOnReasonFinished() => _Reason.SetActive(false);

    public void HandleOnMarkFinished() => _Mark.SetActive(false);

    public void HandleOnPowerUpAnimFinished() => _PowerUpActivatedWidget.Object.SetActive(false);

    public Texture GetStarTexture(int range) => range switch { 1 => _Star_1, 2 => _Star_2, 3 => _Star_3, _ => null };

    protected override void OnWake()
    {
        base.OnWake();
        PowerupManager.OnPowerupActivated.Add(HandleOnPowerUpActivated);
        ScenarioLogic.OnAcceptingSwipes.Add(HandleOnAcceptingSwipes);
        ScenarioLogic.OnKick.Add(HandleOnAdviceFinished);
        ScenarioLogic.OnScenarioStart.Add((_, _) => Deinit());
        QuestManager.OnGoldCollected.Add(HandleOnGoldCollected);
        successAnims = TweensOf(successObject);
        missAnims = TweensOf(missLabel.Object);
        mPowerUpactivateAnims = TweensOf(_PowerUpActivatedWidget.Object);
        adviceAnims = TweensOf(_Advice);
        reasonAnims = TweensOf(_Reason);
        markAnims = TweensOf(_Mark);
        Deinit();
        HandleOnPowerUpAnimFinished();
    }

    protected override void OnSwitchedOn()
    {
        lastHint = null;
        ScenarioScoreRecord.OnScoreRecorded.AddOnce(HandleOnScore);
    }

    protected override void OnSwitchedOff() => ScenarioScoreRecord.OnScoreRecorded.Remove(HandleOnScore);

    protected override void OnLateFrame()
    {
        if (_Mark.Active) PlaceMark();
    }

    /// <summary>The popup stands in the world, not below the panel.</summary>
    protected override void OnRemoved()
    {
        base.OnRemoved();
        if (mScoreParticles) mScoreParticles.Object.Destroy();
    }

    /// <summary>The points fly up from the crossbar: one is to see the ball, the goal and the keeper.</summary>
    private void HandleOnScore(ScenarioScoreRecord shot)
    {
        if (shot.score <= 0 || !_Particles || !MatchMode.Current.ShowsPoints) return;
        if (!mScoreParticles) mScoreParticles = Utilities.Instantiate<ScoreParticles3D>(_Particles, "ScoreParticles", null);
        (mScoreParticles.Transform.Position, mScoreParticles.Transform.Rotation) = (new Vector3(shot.relBallPosition.X, PracticeGoal.Height, 0), Quaternion.Identity);
        mScoreParticles.Object.SetActive(true);
        mScoreParticles.SetValues(shot.score / shot.Factor, shot.Factor, PopupAnim, GetStarTexture(shot.Zone), repeatEffects: false, shot.Zone, freeKick: false);
    }

    private void HandleOnPowerUpActivated(PowerupType type)
    {
        if (MatchLogic.IsBonus) return;
        _PowerUpActivatedWidget.Object.SetActive(true);
        _PowerUpActivatedWidget.SetSprite(_PowerUpSprites.Find(icon => icon._Type == type)?._SpriteName);
        GuiManager.PlayTweenArray(mPowerUpactivateAnims);
    }

    /// <summary>For something more important, which stands where the points fly up.</summary>
    private void MakeRoom()
    {
        Deinit();
        if (mScoreParticles) mScoreParticles.Object.SetActive(false);
    }

    /// <summary>What was said of the last shot makes room for the next one.</summary>
    private void HandleOnAcceptingSwipes(bool isAccepting)
    {
        if (isAccepting) Deinit();
    }

    /// <summary>The ball meets a coin before its shot has ended.</summary>
    private void HandleOnGoldCollected(int amount)
    {
        if (!MatchLogic.IsBonus) SayBelow("+" + Money.Write(amount, Money.Gold));
    }

    /// <summary>Nobody reads the same thing twice running.</summary>
    private bool Hint(string key)
    {
        lastHint = key == lastHint ? null : key;
        if (lastHint is not null) SayBelow(Localization.Get(lastHint));
        return lastHint is not null;
    }

    /// <summary>Below the words about the shot.</summary>
    private void SayBelow(string text) => Say(text, _ReasonLabel, _Reason, reasonAnims);

    private static void Say(string text, Label label, SceneObject panel, Tween[] tweens)
    {
        label.Text = text;
        panel.SetActive(true);
        GuiManager.PlayTweenArray(tweens);
    }

    /// <summary>A ball that passed just out of sight has its mark at the picture's edge, until the camera turns to somebody else.</summary>
    private void PlaceMark()
    {
        if (Camera.Main is not { } camera || !camera) return;
        var seen = camera.WorldToViewport(Goal.EndPlace);
        if (seen is not { Z: > 0, X: > -0.5f and < 1.5f })
        {
            HandleOnMarkFinished();
            return;
        }
        var edge = new Vector3((((WidgetTransform)Transform).Size - ((WidgetTransform)_Mark.Transform).Size) / 2, 0);
        _Mark.Transform.LocalPosition = Vector3.Clamp(Transform.ToLocal(UITransformTracking.PlaceOver(Goal.EndPlace)), -edge, edge);
    }

    private static Tween[] TweensOf(SceneObject o) => [.. o.GetAll<Tween>()];
}
