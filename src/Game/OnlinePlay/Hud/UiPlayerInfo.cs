using System.Globalization;

namespace Ostrelle.Game;

/// <summary>The card of one player of a running match: his score, his combo, and whether he leads.</summary>
public sealed class UiPlayerInfo : Component
{
    private const float Full = 0.999f;
    private const string GoalClip = "Goal", MissClip = "Miss", Leads = "Leads", Trails = "Trails";

    public Label _Name;
    public Label _Score;
    public TextureWidget _Country;
    public TextureWidget _ProfilePic;
    public ZVProgressTweener _OnFireProgress;
    public UiHudOneVsOne.UiMultiplierAnim _MultiplierComponent = new();
    [Clips(Leads, Trails)] public Anim3D _LeadingAnim;

    /// <summary>What the player's last shot has brought, and below it how that came about: "3x100".</summary>
    public Label _ShotFeedback;
    public Label _ShotCombo;
    [Clips(GoalClip, MissClip)] public Anim3D _ShotFeedbackAnim;

    /// <summary>Of somebody who isn't here: whether there is a score to beat.</summary>
    [Optional] public Label _ChallengeInfoText;

    /// <summary>His game can't be reached.</summary>
    public SceneObject _Away;

    /// <summary>All of the card. These three only among more than two, where the others play on without who is out.</summary>
    [Optional] public Panel _Card;
    [Optional] public Label _Rank;
    [Optional][Clips("Change")] public Anim3D _RankChangeAnim;

    private KOTournamentPlayer mPlayerAssigned;
    private UiHudOneVsOne.Challenger challenger;
    private KOTournamentStageMatch match;
    private ShotFeedbackPanel words;
    private bool isLeading;
    private int shownRank;

    /// <summary>What the card shows.</summary>
    [Runtime] public int Points { get; private set; }

    [Runtime] public bool HasShot { get; private set; }

    /// <param name="inWords">Praises and comforts the player; none for opponents.</param>
    public void SetPlayerInfo(KOTournamentPlayer player, KOTournamentStageMatch inMatch, ShotFeedbackPanel inWords)
    {
        Leave();
        (mPlayerAssigned, match, words) = (player, inMatch, inWords);
        player.OnShotCompleted.Add(OnPlayerShotCompleted);
        match.OnLeadingPlayerScoreChange.Add(HandleOnLeadingPlayerChange);
        _Name.Text = player.IsLocal ? Localization.Get("you") : player.Name;
        ShowPoints(player.Score);
        _Country.Texture = player.GetCountry();
        _OnFireProgress.Finished.Clear();
        _OnFireProgress.Reset();
        _OnFireProgress.Object.SetActive(true);
        if (_ChallengeInfoText) _ChallengeInfoText.Text = "";
        _MultiplierComponent.UpdateMultiplier(1);
        _MultiplierComponent.ShowBooster();
        _ShotFeedback.Text = _ShotCombo.Text = "";
        (isLeading, shownRank, HasShot) = (false, 0, false);
        _LeadingAnim.Play(Trails);
        if (_Rank) _Rank.Text = "-";
    }

    /// <summary>Somebody who isn't here: he has played before, or will later.</summary>
    public void SetChallenger(UiHudOneVsOne.Challenger rival)
    {
        Leave();
        challenger = rival;
        _Name.Text = rival.Name;
        _Score.Text = rival.Score is { } score ? Format((int)score) : "?";
        _Country.Texture = UserData.GetCountryFlag(rival.Country);
        _ChallengeInfoText.Text = Localization.Get(rival.Score is null ? "yet_to_play" : "beat_score");
        _Away.SetActive(false);
        _OnFireProgress.Object.SetActive(false);
        _MultiplierComponent.UpdateMultiplier(1);
        _ShotFeedback.Text = _ShotCombo.Text = "";
        _LeadingAnim.Play(Trails);
    }

    public void ShowRank(int rank)
    {
        if (rank == shownRank) return;
        shownRank = rank;
        _Rank.Text = Format(rank);
        _RankChangeAnim.Play("Change");
    }

    public void Leave()
    {
        if (mPlayerAssigned) mPlayerAssigned.OnShotCompleted.Remove(OnPlayerShotCompleted);
        match?.OnLeadingPlayerScoreChange.Remove(HandleOnLeadingPlayerChange);
        (mPlayerAssigned, challenger) = (null, null);
    }

    protected override void OnFrame()
    {
        if (challenger is not null) _ProfilePic.Texture = challenger.Picture;
        if (!mPlayerAssigned) return;
        _ProfilePic.Texture = mPlayerAssigned.pAvatarPicture;
        _Away.SetActive(mPlayerAssigned.IsAway || mPlayerAssigned.IsLocal && !ZVPhotonPlayer.CanReachRoom);
        if (_Card) _Card.Alpha = mPlayerAssigned.HasLeft ? 0.5f : 1;
    }

    /// <summary>With equal points both lead.</summary>
    private void HandleOnLeadingPlayerChange(OrderedDictionary<KOTournamentPlayer, int> scores)
    {
        var leads = mPlayerAssigned && mPlayerAssigned.Score > 0 && mPlayerAssigned.Score >= scores.GetAt(0).Value;
        if (leads == isLeading) return;
        isLeading = leads;
        _LeadingAnim.Play(leads ? Leads : Trails);
    }

    private void OnPlayerShotCompleted(KOTournamentPlayer player, int score)
    {
        HasShot = true;
        ShowPoints(player.Score);
        Tell(player, score);
        FillMeter(player, score);
    }

    private void Tell(KOTournamentPlayer player, int score)
    {
        if (words)
        {
            Comment(score);
            return;
        }
        var multiplier = player.CurrentMultiplier;
        _ShotFeedback.Text = score > 0 ? $"+{Format(score)}" : Localization.Get("miss");
        _ShotCombo.Text = score > 0 && multiplier > 1 ? $"{multiplier}x{Format(score / multiplier)}" : "";
        _ShotFeedbackAnim.Play(score > 0 ? GoalClip : MissClip);
    }

    /// <summary>On the player's own shot. The next one may have begun before the room has counted it.</summary>
    private void Comment(int score)
    {
        if (score > 0) words.HandleOnGoal();
        else words.HandleOnMiss();
        if (score <= 0 && Goal.miss) words.Explain(Scenes.FindFirst<FlickAdvice>().AfterMiss);
    }

    /// <summary>A full meter lets every further goal count once more, and fills anew; at the highest combo it stays full.</summary>
    private void FillMeter(KOTournamentPlayer player, int score)
    {
        var step = score > 0 ? player.MultiplierProgressValue - player.CurrentMultiplier : 0;
        var isFull = step >= Full;
        var reached = player.CurrentMultiplier + (isFull ? 1 : 0);
        _MultiplierComponent.UpdateMultiplier(reached);
        if (score > 0 && player.CurrentMultiplier >= ScoringSystem.GetMaxComboAllowed() || _OnFireProgress.Value <= 0 && step <= 0) return;
        MoveMeter(step);
        if (isFull && words && player.CurrentMultiplier == 1) UiHudOneVsOne.Instance.ShowComboToolTip();
        if (isFull && reached < ScoringSystem.GetMaxComboAllowed()) _OnFireProgress.Finished.AddForNext(_ => BeginNextStep(step - 1));
    }

    private void BeginNextStep(float step)
    {
        _OnFireProgress.Reset();
        if (step > 0) MoveMeter(step);
    }

    private void MoveMeter(float step)
    {
        _OnFireProgress.Finished.Clear();
        _OnFireProgress.PlayTween(_OnFireProgress.Value, Math.Clamp(step, 0, 1), -1);
    }

    private void ShowPoints(int points)
    {
        Points = points;
        _Score.Text = Format(points);
    }

    private static string Format(int points) => points.ToString(CultureInfo.CurrentCulture);
}
