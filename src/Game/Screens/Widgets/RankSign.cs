using System.Globalization;

namespace Ostrelle.Game;

/// <summary>A player's rank on a shield; those of the first ones shine.</summary>
public sealed class RankSign : Component
{
    /// <summary>The sprites of the first ranks: "1,GoldShield,2,SilverShield" and so on.</summary>
    private static Dictionary<int, string> shields;

    public Label _Number;

    public void Show(int rank)
    {
        Object.Get<SpriteWidget>().SpriteName = FindShield(rank) ?? "PlainShield";
        _Number.Text = rank.ToString(CultureInfo.CurrentCulture);
    }

    /// <summary>None for ranks without one.</summary>
    internal static string FindShield(int rank)
    {
        shields ??= GameDataConfig.GetString("LBRankRewardBag", "").Split(',').Chunk(2)
            .Where(static pair => pair.Length == 2 && int.TryParse(pair[0], out _)).ToDictionary(static pair => int.Parse(pair[0]), static pair => pair[1]);
        return shields.GetValueOrDefault(rank);
    }
}
