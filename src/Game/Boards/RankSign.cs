using System.Globalization;

namespace Ostrelle.Game;

/// <summary>A player's rank, on the shield that boards have for it.</summary>
public sealed class RankSign : Component
{
    public Label _Number;

    public void Show(int rank)
    {
        Object.Get<SpriteWidget>().SpriteName = UiLeaderboardItem.FindBadge(rank) ?? "pill";
        _Number.Text = rank.ToString(CultureInfo.CurrentCulture);
    }
}
