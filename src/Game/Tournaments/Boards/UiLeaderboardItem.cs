/*
 * Fills a row's labels from one LBEntry; whoever makes the row, such as FBFriendListPanel, calls
 * SetupItem on it before switching it on.
 */
using System.Globalization;

namespace Ostrelle.Game;

/// <summary>A row of a board.</summary>
public sealed class UiLeaderboardItem : BaseBehaviour
{
    private static readonly CultureInfo american = CultureInfo.GetCultureInfo("en-US");

    [Optional] public Label _Rank;
    public Label _Score;
    [Optional] public Label _Name;

    /// <summary>Lies behind the player's own row, which has texts of another colour.</summary>
    [Optional] public SpriteWidget _HighlightItem;
    public Color _OwnColor = Color.White;

    public LBEntry mLeaderboardItem { get; private set; }

    public void SetupItem(LBEntry entry, bool inShowRankNumber)
    {
        if (entry is null) return;
        mLeaderboardItem = entry;
        // Writes the clamped value back into the caller's entry: -5 becomes 0 there too, not only
        // in the text.
        entry.score = Math.Max(0, entry.score);
        var isPlayer = Utilities.IsLocalPlayerID(entry.member);
        _Score.Text = entry.score.ToString("N0", american);
        // Rank 1234 reads "# 1,234"; only the player's own row drops the sign, and only when
        // inShowRankNumber is false.
        if (_Rank) _Rank.Text = (isPlayer && !inShowRankNumber ? "" : "# ") + entry.rank.ToString("N0", american);
        if (_Name) _Name.Text = isPlayer ? Localization.Get("you") : entry.member_data?.name;
        if (_HighlightItem) _HighlightItem.Object.SetActive(isPlayer);
        if (!isPlayer) return;
        foreach (var label in (ReadOnlySpan<Label>)[_Rank, _Score, _Name])
            if (label) label.Color = _OwnColor;
    }
}
