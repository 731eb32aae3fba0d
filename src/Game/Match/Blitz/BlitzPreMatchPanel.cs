using System.Globalization;

namespace Ostrelle.Game;

/// <summary>The screen before and after a match against the clock.</summary>
public sealed class BlitzPreMatchPanel : GuiPanel
{
    private const float CountTime = 1.2f;

    /// <summary>Whoever has more points than that is praised, also without a record.</summary>
    private const int GoodScore = 600;

    public readonly Signal OnPlayClicked = new();

    /// <summary>One more try at the same shots.</summary>
    public readonly Signal OnFinishClicked = new();

    public readonly Signal OnCloseClicked = new();

    public SceneObject retryButton;
    public Label retryPriceLabel;
    public Label countdownLabel;

    /// <summary>Says that the next match is free.</summary>
    public SceneObject canPlayPanel;

    /// <summary>Says what it costs, and when the next free one is due.</summary>
    public SceneObject cantPlayPanel;

    public Label _PriceLabel;
    public Label _Play;

    /// <summary>What one sees before the first match, and what after it.</summary>
    public SceneObject _Invitation;
    public SceneObject _Result;

    /// <summary>Where the player's footballer stands.</summary>
    public Transform _Place;

    /// <summary>Where he cheers a record. Upright the result leaves less room above the cards, and he throws his arms up.</summary>
    public Transform _PlaceOfJoy;

    /// <summary>What there is to beat.</summary>
    public Label _Record;
    public Label _RecordTitle;

    /// <summary>The clips with which he warms up there.</summary>
    public string[] _Pastimes = [];

    /// <summary>The stadium of the match.</summary>
    public ZVWidget _Stage;

    public CountLabelAnimator _ScoreCount;

    /// <summary>How many of the shots went in.</summary>
    public Label _Goals;

    /// <summary>A ribbon with a word of praise, and what rains down on a record.</summary>
    public SceneObject _Praise;
    public Label _PraiseText;
    public SceneObject _Paper;

    private PlayerModelAligner waiting;
    private bool isRecord;
    private TimeSpan _timeSpan = TimeSpan.MinValue;

    public void SetTimeSpan(TimeSpan span)
    {
        if ((long)span.TotalSeconds == (long)_timeSpan.TotalSeconds) return;
        _timeSpan = span;
        countdownLabel.Text = string.Format(Localization.Get("blitz_next_free"), TimeUtilities.GetTimerString((long)span.TotalSeconds));
    }

    public void SetData(bool canPlay, int price, int retryPrice)
    {
        canPlayPanel.SetActive(canPlay);
        cantPlayPanel.SetActive(!canPlay);
        countdownLabel.Object.SetActive(!canPlay);
        _PriceLabel.Text = price.ToString(CultureInfo.InvariantCulture);
        retryPriceLabel.Text = retryPrice.ToString(CultureInfo.InvariantCulture);
    }

    /// <param name="record">0 for who hasn't scored yet.</param>
    public void ShowRecord(int record)
    {
        _RecordTitle.Text = Localization.Get(record > 0 ? "blitz_record" : "blitz_no_record");
        _Record.Text = record > 0 ? Localization.Number(record) : "";
    }

    /// <summary>What became of a match, in place of the invitation to one.</summary>
    public void ShowResult(MatchScoreRecord match, bool isRecord)
    {
        this.isRecord = isRecord;
        _Invitation.SetActive(false);
        _Result.SetActive(true);
        retryButton.SetActive(true);
        _Play.Text = Localization.Get("blitz_play");
        var score = match._score ?? 0;
        _Stage.SetText(match.stage.GetArenaName());
        _Stage.SetTextureFromBundle($"blitz.gpak/{match.stage}");
        _Goals.Text = $"{match.Goals}/{match.Goals + match.Misses}";
        _ScoreCount.StartCountAnimation(new(score, stringFormat: "N0"), CountTime, isRecord ? Celebrate : score > GoodScore ? Praise : null);
    }

    public void Play() => OnPlayClicked.Raise();

    public void PlayAgain() => OnFinishClicked.Raise();

    public void Close() => OnCloseClicked.Raise();

    protected override void OnWake()
    {
        base.OnWake();
        Screen.ShapeChanged.Add(() =>
        {
            if (waiting) Place(waiting);
        });
    }

    protected override void OnShown()
    {
        base.OnShown();
        if (UiCommonBackground.HasInstance()) UiCommonBackground.Instance.Show(true);
        if (PlayerModelAligner.HasInstance()) Present(PlayerModelAligner.Instance);
    }

    /// <summary>He is free for the match.</summary>
    protected override void OnHidden()
    {
        base.OnHidden();
        if (waiting) waiting.Object.SetActive(false);
        waiting = null;
    }

    private void Present(PlayerModelAligner player)
    {
        waiting = player;
        player.Object.SetActive(true);
        Place(player);
        player.SetPositionMode(PositionMode.ChallengeAcceptedFromLeft);
        if (isRecord) player.PlayFTUEWinAnimation();
        else player.PassTimeWith(_Pastimes);
        Attention.Draw(player.Object, Object.GetInChildren<Camera>());
    }

    private void Place(PlayerModelAligner player)
    {
        var place = isRecord ? _PlaceOfJoy : _Place;
        player.Transform.SetWorldPose(place.Position, place.Rotation);
    }

    private void Celebrate()
    {
        Praise();
        AudioController.PlaySFX(Sounds.Win);
    }

    private void Praise()
    {
        _PraiseText.Text = Localization.Get(isRecord ? "blitz_new_best" : "greatPlay");
        _Paper.SetActive(isRecord);
        _Praise.SetActive(true);
    }
}
