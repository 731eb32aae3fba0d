namespace Ostrelle.Game;

/// <summary>
/// Texts over a match: tips that follow each other, the result, the stage of a tournament, extra time. It is loaded
/// when the first text is wanted; texts that come meanwhile wait.
/// </summary>
public sealed partial class HeaderTextManager : GuiPanel
{
    public const string BundlePath = "headertext.gpak/PfHeaderTextManager";
    public const string TopTicker = "TopTicker";
    public const string MatchResults = "MatchResults";
    public const string ExtraTime = "ExtraTime";
    public const string TournamentStage = "TournamentStage";

    public string _QuarterFinalKey = "stage_quarter_final";
    public string _SemiFinalKey = "stage_semi_final";
    public string _FinalKey = "stage_final";

    public ZVWidget _TopTicker;
    public ZVWidget _MatchResults;
    public ZVWidget _StageTitle;
    public ZVWidget _ExtraTime;
    public Label _TickerText;
    public Label _Win;
    public Label _Lose;
    public Label _Tie;
    public Anim3D _TickerAnim;
    [Clips("Show")] public Anim3D MatchResultsHeader;
    public SceneObject _WinnerParticles;

    /// <summary>All who gave a callback with any text hear of every text that has been shown.</summary>
    private readonly Signal<string> OnTextShownCallback = new();
    private int mTickerIndex = -1;
    private string[] mTickerTextKeys = [];

    /// <summary>Called by the ticker's clip at its end: the next tip follows.</summary>
    public void OnTickerShown() => ShowTicker();

    /// <summary>Called by the clips of the other texts at their end.</summary>
    public void OnTextShown(string type) => OnTextShownCallback.Raise(type);

    protected override void OnWake()
    {
        base.OnWake();
        mTickerTextKeys = GameDataConfig.GetString("CutSceneTickers", "ticker1").Split(',', StringSplitOptions.RemoveEmptyEntries);
    }

    private void Show(HeaderData header)
    {
        // What was cut short when the panel went would go on now.
        if (!isShown)
            foreach (var text in (ReadOnlySpan<ZVWidget>)[_TopTicker, _MatchResults, _StageTitle, _ExtraTime]) text.Object.SetActive(false);
        Show(true);
        switch (header._HeaderType)
        {
            case TopTicker: ShowTicker(); break;
            case MatchResults: ShowResult(header._Text); break;
            case TournamentStage: Announce(_StageTitle, Localization.Get(KeyOfStage(header._Text)).InCapitals()); break;
            case ExtraTime: Announce(_ExtraTime, header._Text); break;
        }
        if (header.Callback is not null) OnTextShownCallback.Add(header.Callback);
    }

    private void ShowTicker()
    {
        if (mTickerTextKeys.Length == 0) return;
        mTickerIndex = NextTicker();
        var increase = BoosterManager.GetRuleSetFor(PowerupType.ComboBooster)?._PercentageIncreaseInStat ?? 0;
        _TickerText.Text = string.Format(Localization.Get(mTickerTextKeys[mTickerIndex]), increase);
        _TopTicker.Object.SetActive(true);
        _TickerAnim.PlayAnim();
    }

    /// <summary>Any but the last one, unless there is no other.</summary>
    private int NextTicker()
    {
        if (mTickerTextKeys.Length == 1) return 0;
        var next = mTickerIndex;
        while (next == mTickerIndex) next = Chance.Range(0, mTickerTextKeys.Length);
        return next;
    }

    private void ShowResult(string text)
    {
        var shown = text == Localization.Get("youWin") ? _Win : text == Localization.Get("you_lose") ? _Lose : _Tie;
        shown.Text = text;
        _WinnerParticles.SetActive(shown == _Win);
        foreach (var label in (ReadOnlySpan<Label>)[_Win, _Lose, _Tie]) label.Object.SetActive(label == shown);
        if (shown != _Tie) AudioController.PlaySFX(shown == _Win ? Sounds.Win : Sounds.Lose, loop: false, "SFX", volume: 1, pitch: 1, delay: 0);
        _MatchResults.Object.SetActive(true);
        MatchResultsHeader.Play("Show");
    }

    private string KeyOfStage(string stage) => stage switch
    {
        "Final" => _FinalKey,
        "SemiFinal" => _SemiFinalKey,
        "QuarterFinal" => _QuarterFinalKey,
        _ => stage,
    };

    /// <summary>The header's own clip brings it in and out, each time anew.</summary>
    private static void Announce(ZVWidget header, string text)
    {
        header.Object.SetActive(true);
        header.SetText(text);
        if (header.Get<Anim3D>() is { } clips) clips.PlayAnim();
    }
}
