using System.Globalization;

namespace Ostrelle.Game;

/// <summary>One of the players who face each other: his figure, and who he is.</summary>
public sealed partial class UiVersusCard : Component
{
    private const float TurnTime = 0.5f;

    /// <summary>All that is known of him.</summary>
    public SceneObject _Details;
    public Label _Name;
    public Label _Level;
    public TextureWidget _Country;

    public CountLabelAnimator _LevelCount;

    /// <summary>Before the match his fee, after it his points.</summary>
    public Label _Amount;
    public CountLabelAnimator _AmountCount;

    /// <summary>Holds the amount; gone if he plays for nothing.</summary>
    public SceneObject _Purse;

    /// <summary>Takes the amount's place when his fee is in the pot.</summary>
    public SceneObject _Paid;

    /// <summary>Where the figure stands.</summary>
    public Transform _Anchor;

    /// <summary>How far he stands from the place above his card, in metres: to the right, up and nearer to the viewer.</summary>
    public Vector3 _Step;

    /// <summary>And how much farther a winner steps forward.</summary>
    public Vector3 _WinnerStep;

    /// <summary>In the card as long as nobody has come.</summary>
    [Optional] public SceneObject _Question;

    /// <summary>Somebody's picture, which stands there until then.</summary>
    [Optional][Clips("Idle", "Found")] public Anim3D _SearchAnim;

    [Optional] public SceneObject _WinnerEffects;
    [Optional] public SceneObject _OpponentLeft;

    /// <summary>Of those among four players who haven't won.</summary>
    [Optional] public RankSign _Rank;

    /// <summary>The medals that the match has given or cost.</summary>
    public Label _MedalsWon;
    [Clips("Show")] public Anim3D _MedalsWonEffects;

    /// <summary>The player may have gone before the screen does.</summary>
    private IAligner figure;

    [Runtime] public KOTournamentPlayer Player { get; private set; }

    /// <summary>Somebody stands there, though he may have left by now.</summary>
    [Runtime] public bool IsTaken { get; private set; }

    /// <summary>What he puts in.</summary>
    [Runtime] public int Fee { get; set; }

    /// <summary>The player of this game, who may not be in a room yet. Or he has met somebody who waited there, and his stake is in already.</summary>
    public void ShowOwn(int fee)
    {
        Player = null;
        var own = PlayerManager.GetLocalPlayer<KOTournamentPlayer>();
        Write(Localization.Get("you"), own ? own.CurrentMedal : MedalSystemManager.GetCurrentMedalCount(), UserData.FindCountryFlag(UserData.pInstance?.Country), Fee = fee);
        _Purse.SetActive(fee > 0);
        Place(PositionMode.ChallengeAcceptedFromLeft);
    }

    /// <summary>Waits for an opponent.</summary>
    public void Search()
    {
        Leave();
        ShowDetails(false);
        _SearchAnim.Object.SetActive(true);
        _SearchAnim.Play("Idle");
    }

    /// <summary>The opponent comes in.</summary>
    public void Meet(KOTournamentPlayer player, int fee)
    {
        _SearchAnim.Play("Found");
        Show(player, Fee = fee);
        _Purse.SetActive(fee > 0);
        Place(PositionMode.ChallengeAcceptedFromRight);
    }

    public void Show(KOTournamentPlayer player, int amount)
    {
        (Player, IsTaken) = (player, true);
        ShowDetails(true);
        _MedalsWonEffects.Object.SetActive(false);
        Write(player.IsLocal ? Localization.Get("you") : player.Name, player.CurrentMedal, player.GetCountry(), amount);
        OfferFriendship();
    }

    /// <summary>He puts in his fee.</summary>
    public void Pay(float time) => _AmountCount.StartCountAnimation(new CountLabelAnimator.CountLabelData(0, Fee), time, () => ShowPaid(true));

    /// <summary>There is nobody to play against after all.</summary>
    public void TakeBack()
    {
        ShowPaid(false);
        _AmountCount.StartCountAnimation(new CountLabelAnimator.CountLabelData(Fee, Fee), 0);
    }

    /// <param name="rank">Among all players.</param>
    public void ShowResult(bool hasWon, int rank)
    {
        _WinnerEffects.SetActive(hasWon);
        if (!_Rank) return;
        _Rank.Object.SetActive(!hasWon);
        _Rank.Show(rank);
    }

    /// <summary>From those that he had to those that he has now.</summary>
    public void CountMedals(int before, int now, Color color, float time)
    {
        (_MedalsWon.Text, _MedalsWon.Color) = ((now - before).ToString("+0;-0", CultureInfo.CurrentCulture), color);
        _MedalsWonEffects.Object.SetActive(true);
        _MedalsWonEffects.Play("Show");
        _LevelCount.StartCountAnimation(new CountLabelAnimator.CountLabelData(now, before, "N0"), time);
    }

    public void OnClickShowProfile()
    {
        if (Player) Player.ShowProfile();
    }

    public void Place(PositionMode mode) => Place(FindFigure(), mode);

    /// <summary>Puts the figure there and lets it act.</summary>
    public void Place(IAligner who, PositionMode mode)
    {
        figure = who;
        if (figure is null) return;
        figure.pGameObject.SetActive(true);
        figure.pGameObject.Transform.SetWorldPose(_Anchor.Position, _Anchor.Rotation);
        figure.SetPositionMode(mode);
    }

    public void Turn(float degrees)
    {
        if (figure is Component { IsDestroyed: false }) TurnTween.Begin(figure.pGameObject, TurnTime, figure.pGameObject.Transform.LocalEuler + new Vector3(0, degrees, 0));
    }

    /// <summary>The figure is free for other scenes.</summary>
    public void Leave()
    {
        if (figure is Component { IsDestroyed: false }) figure.pGameObject.SetActive(false);
        (figure, Player, IsTaken) = (null, null, false);
    }

    /// <summary>Above his card. He may have turned meanwhile.</summary>
    public void StandIn(StandingView view)
    {
        var step = _WinnerEffects && _WinnerEffects.ActiveSelf ? _Step + _WinnerStep : _Step;
        _Anchor.LocalPosition = step with { X = -step.X - Transform.LocalPosition.X / view.ScaleAt(step.Z) };
        if (figure is Component { IsDestroyed: false }) figure.pGameObject.Transform.Position = _Anchor.Position;
        if (_SearchAnim) view.Stand((WidgetTransform)_SearchAnim.Transform, Transform.LocalPosition.X, step);
    }

    public void ShowDetails(bool on)
    {
        _Details.SetActive(on);
        if (_Question) _Question.SetActive(!on);
    }

    private partial void OfferFriendship();

    private void ShowPaid(bool on)
    {
        _Paid.SetActive(on);
        _Amount.Object.SetActive(!on);
    }

    private IAligner FindFigure() =>
        !Player || Player.IsLocal ? PlayerModelAligner.HasInstance() ? PlayerModelAligner.Instance : null
        : ChallengerMannequin.HasInstance() ? ChallengerMannequin.Instance.GetChallenger(Player.UserID) : null;

    private void Write(string name, int medals, Texture flag, int amount)
    {
        _LevelCount.Forget();
        _AmountCount.Forget();
        ShowPaid(false);
        _Name.Text = name;
        _Level.Text = Localization.Number(medals);
        _Country.Texture = flag;
        _Country.Object.SetActive(flag);
        _Amount.Text = amount.ToString(CultureInfo.CurrentCulture);
    }
}
