/*
 * Shows one ball from the shop's tiles and lets the player put it to use or go on to buy it.
 * SetupBallPopUp fills the texts and bars and shows the panel; OnShown then dresses the sphere and
 * picks the buttons by _ID, so the ball must be set before the panel is shown. The outcome leaves
 * through two signals, OnBallUsed and OnBuyClicked, and no money is taken here. When the panel has
 * come in, a tutorial may start that ends in EquipBall.
 */
namespace Ostrelle.Game;

/// <summary>One ball: how it flies, how many of its cards the player has, and the way to play with it.</summary>
public sealed class BallPopUp : GuiPanel
{
    private const string PickLesson = "TutorialPickBall";

    /// <summary>The player has put another ball to use.</summary>
    public readonly Signal OnBallUsed = new();

    /// <summary>He wants to buy the ball on this tile.</summary>
    public readonly Signal<UiBallsMenuItem> OnBuyClicked = new();

    public Label _BallName;

    /// <summary>A line about it.</summary>
    public Label _BallInfo;
    public Label _ButtonText;
    public Label _BallProgressText;
    public Label _BallCardsRemaining;
    public MeshRenderer _Ball;
    public SceneObject _DisabledButton;

    /// <summary>From 0 to 1.</summary>
    public ProgressBar _Curve;
    public ProgressBar _Speed;
    public ProgressBar _Accuracy;
    public ProgressBar _BallProgressBar;
    public Button _UseNow;

    /// <summary>For whoever doesn't want to wait for the cards.</summary>
    public SpriteWidget _Currency;
    public Label _Price;
    public SceneObject _NotEnoughGroup;
    public SceneObject _ButtonGroup;

    private Dresser leather;
    private string _ID = "";
    private UiBallsMenuItem tile;

    /// <summary>Shows the ball on a tile as the catalogue has it.</summary>
    public void SetupBallPopUp(UiBallsMenuItem chosen)
    {
        var ball = chosen.pBall;
        (tile, _ID) = (chosen, ball.ID);
        _BallName.Text = Localization.Get(ball.name).InCapitals();
        _BallInfo.Text = Localization.Get(ball.info);
        // Price and currency sign are copied from the tile, so it must have been filled before.
        _Price.Text = chosen._Price.Text;
        _Currency.SpriteName = chosen._BuyCurrency.SpriteName;
        _Curve.Value = Share(ball._CurlAmount, AbstractArticle._MinCurlFactor, AbstractArticle._MaxCurlValue);
        _Speed.Value = Share(ball._SpeedFactor, AbstractArticle._MinSpeedFactor, AbstractArticle._MaxSpeedFactor);
        _Accuracy.Value = Share(ball._Accuracy, 0, AbstractArticle._MaxAccValue);
        var (owned, required) = (CardManager.GetOwnedForItem(_ID), CardManager.GetRequiredQuantityForItem(_ID));
        _BallProgressText.Text = $"{owned}/{required}";
        _BallCardsRemaining.Text = string.Format(Localization.Get("find_cards_unlock"), required - owned);
        // With nothing required, Share would divide by zero, so the bar is simply full.
        _BallProgressBar.Value = required == 0 ? 1 : Share(owned, 0, required);
        Show(true);

        // Places a value between two limits: 3 between 2 and 6 gives (3 - 2) / (6 - 2) = 0.25.
        // What lies outside them ends at 0 or 1.
        static float Share(float value, float from, float to) => Math.Clamp((value - from) / (to - from), 0, 1);
    }

    /// <summary>From now on the player plays with a ball that is his.</summary>
    public static void Use(string ball)
    {
        PlayerIOManager.UserData.SavePlayerCustomizationByType(ArticleType.ball, ball, save: true);
        Mannequin.Instance.LoadOutfitDataFromDatabase();
        AudioController.PlaySFX("Use_Ball", loop: false, "SFX", volume: 1, pitch: 1, delay: 0);
    }

    /// <summary>Bound to the use button.</summary>
    public void EquipBall()
    {
        // Ownership is checked here too, since the end of the tutorial calls this without a press
        // on the button.
        if (!isShown || !PlayerIOManager.UserData.IsItemOwned(_ID)) return;
        Use(_ID);
        OnBallUsed.Raise();
        Hide(true);
    }

    /// <summary>Bound to the price.</summary>
    public void Buy()
    {
        if (!isShown) return;
        Hide(true);
        OnBuyClicked.Raise(tile);
    }

    public void OnBack() => Hide(true);

    protected override void OnWake()
    {
        base.OnWake();
        _Ball.Mesh = Primitives.Sphere(48);
        // Made once here and dressed anew at each showing; OnRemoved releases it.
        leather = new Dresser(_Ball.Object, _Ball);
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        leather?.Release();
    }

    protected override void OnShown()
    {
        base.OnShown();
        leather.Wear(ArticleType.ball, _ID);
        var owned = PlayerIOManager.UserData.IsItemOwned(_ID);
        // Without a mannequin no ball counts as in use.
        var inUse = Mannequin.HasInstance() && Mannequin.Instance.ball?.ID == _ID;
        _ButtonText.Text = Localization.Get("use_now");
        // An owned ball shows this button or, while it is in use, the disabled one; a ball not
        // owned shows the price group instead.
        _UseNow.Object.SetActive(owned && !inUse);
        _DisabledButton.SetActive(inUse);
        _ButtonGroup.SetActive(owned);
        _NotEnoughGroup.SetActive(!owned);
    }

    protected override void OnAnimInComplete()
    {
        base.OnAnimInComplete();
        // The lesson waits until the one about the unlocked ball is done, and doesn't come again
        // once it is complete itself.
        if (!TutorialManager.IsTutorialComplete("TutorialHighlightUnlockedBall") || TutorialManager.IsTutorialComplete(PickLesson)) return;
        // A target that is set already means that the lesson has been given its button, so it
        // isn't started a second time.
        if (TutorialManager.GetTutorial(PickLesson) is not { } lesson || !lesson || lesson.target) return;
        lesson.target = _UseNow.Get<BoxCollider>();
        TutorialManager.OnTutorialFinsihed.AddForNext(HandleOnTutorialFinished);
        TutorialManager.StartTutorial(PickLesson);
    }

    private void HandleOnTutorialFinished(Tutorial tutorial)
    {
        if (tutorial.Name != PickLesson) return;
        ZVAnalyticsManager.SendStep(ZVAnalyticEventsData.pInstance._BallUse);
        EquipBall();
    }
}
