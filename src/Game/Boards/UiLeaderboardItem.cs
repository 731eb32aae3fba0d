namespace Ostrelle.Game;

/// <summary>A row of a board, or the line between two parts of it.</summary>
public sealed class UiLeaderboardItem : BaseBehaviour
{
    /// <summary>How clearly one sees that others have won nothing.</summary>
    private const float Faint = 0.45f;

    [Optional] public Label _Rank;
    public Label _Score;
    [Optional] public Label _Name;

    /// <summary>What the place has won.</summary>
    [Optional] public Label _Prize;
    [Optional] public SceneObject _PrizeBase;

    /// <summary>Of his whole career.</summary>
    [Optional] public Label _Goals;
    [Optional] public Label _Levels;

    /// <summary>Lies behind the player's own row, which has texts of another colour.</summary>
    [Optional] public SpriteWidget _HighlightItem;
    public Color _OwnColor = Color.White;

    /// <summary>Money is told in short.</summary>
    public bool _IsShort;

    [Optional] public SpriteWidget _ScoreIcon;

    /// <summary>Stands behind the ranks that have one.</summary>
    [Optional] public SpriteWidget _RankBase;
    [Optional] public TextureWidget _CountryIcon;
    [Optional] public UIProfilePicture2D _Picture;

    /// <summary>The picture in its frame. A free place has none.</summary>
    [Optional] public SceneObject _Portrait;

    /// <summary>Marks who goes up a league.</summary>
    [Optional] public SpriteWidget _Promoted;

    /// <summary>What they are made of, from the first place on; all others are as the last one.</summary>
    public Color[] _Metals = [];

    /// <summary>Stands in a place that nobody holds.</summary>
    [Optional] public SceneObject _Free;

    /// <summary>All of a member's row; it glides within the row's place.</summary>
    [Optional] public SpriteWidget _Row;

    /// <summary>The line between two parts of the board.</summary>
    [Optional] public SceneObject _Line;
    [Optional] public Label _LineText;

    /// <summary>Says that there are members whom the line leaves out, or who stand between the player's row and its neighbour.</summary>
    [Optional] public SceneObject _Gap;

    /// <summary>As the template has them, for the rows of others.</summary>
    private Dictionary<Label, Color> colors;

    public LBEntry mLeaderboardItem { get; private set; }

    /// <summary>"9,999", "12.50 K", "1.5 M", in the player's language.</summary>
    public static string GetNumInUSFormat(long value) => value switch
    {
        >= 1_000_000 => (value / 1_000_000f).ToString(value % 1_000_000 == 0 ? "0 M" : "0.0 M", Localization.Culture),
        >= 10_000 => (value / 1_000f).ToString(value % 1_000 == 0 ? "0 K" : "0.00 K", Localization.Culture),
        _ => Localization.Number(value),
    };

    public void SetupItem(LBEntry entry, bool isPromoted = false)
    {
        mLeaderboardItem = entry;
        if (entry is null) return;
        var isLine = entry.rank == BoardRows.Separator;
        if (_Row) _Row.Object.SetActive(!isLine);
        if (_Line) _Line.SetActive(isLine);
        if (isLine) ShowLine(entry);
        else ShowMember(entry, isPromoted);
    }

    public void OpenPlayersProfile()
    {
        if (mLeaderboardItem is { rank: not BoardRows.Separator, member: { Length: > 0 } member }) UiProfile.ShowUi(member);
    }

    public void ShowPrize(int amount)
    {
        _PrizeBase.SetActive(true);
        _Prize.Text = Localization.Number(amount);
    }

    /// <summary>Lets the row come from another one's place.</summary>
    /// <param name="height">Above its own.</param>
    public void GlideFrom(float height, float time, float delay)
    {
        var shown = _Row.Object.ActiveSelf ? _Row.Object : _Line;
        shown.Transform.LocalPosition = new Vector3(0, height, 0);
        var tween = MoveTween.Begin(shown, time, Vector3.Zero);
        (tween.StartDelay, tween.Ease) = (delay, Ease.EaseInOut);
    }

    private void ShowLine(LBEntry entry)
    {
        _LineText.Text = entry.member;
        if (_Gap) _Gap.SetActive(entry.score > 0);
    }

    private void ShowMember(LBEntry entry, bool isPromoted)
    {
        entry.score = Math.Max(0, entry.score);
        var isPlayer = Utilities.IsLocalPlayerID(entry.member);
        // A place that waits for somebody. With nothing nobody has earned its badge.
        var isFree = entry.member is "";
        var badge = entry.score > 0 || isFree ? RankSign.FindShield(entry.rank) : null;
        if (_ScoreIcon) _ScoreIcon.Object.SetActive(!isFree);
        _Score.Text = isFree ? "" : _IsShort ? GetNumInUSFormat(entry.score) : Localization.Number(entry.score);
        // As long as nobody has won anything there are no ranks.
        if (_Rank) _Rank.Text = entry.rank > 0 ? Localization.Number(entry.rank) : "–";
        if (_RankBase) _RankBase.Object.SetActive(badge is not null);
        if (_RankBase && badge is not null) _RankBase.SpriteName = badge;
        if (_Name) _Name.Text = isPlayer ? Localization.Get("you") : entry.member_data?.name;
        if (_Goals) _Goals.Text = $"{Localization.Get("goals")} {Localization.Number(entry.member_data?.goals ?? 0)}";
        if (_Levels) _Levels.Text = string.Format(Localization.Get("level_number"), Localization.Number(entry.member_data?.levels ?? 0));
        if (_CountryIcon) _CountryIcon.Texture = isFree ? null : UserData.GetCountryFlag(entry.member_data?.country);
        if (_Picture) _Picture.UserID = entry.member;
        if (_Portrait) _Portrait.SetActive(!isFree);
        if (_Promoted) _Promoted.Object.SetActive(isPromoted);
        if (isPromoted) _Promoted.Color = _Metals[Math.Clamp(entry.rank, 1, _Metals.Length) - 1];
        if (_Free) _Free.SetActive(isFree);
        if (_HighlightItem) _HighlightItem.Object.SetActive(isPlayer);
        if (_Row) _Row.Depth = isPlayer ? 10 : 0;
        colors ??= new[] { _Rank, _Score, _Name, _Goals, _Levels }.Where(static label => label).ToDictionary(static label => label, static label => label.Color);
        foreach (var (label, color) in colors) label.Color = isPlayer ? _OwnColor : color;
        _Score.Alpha = entry.score > 0 || isPlayer ? 1 : Faint;
        if (_ScoreIcon) _ScoreIcon.Alpha = _Score.Alpha;
    }
}
