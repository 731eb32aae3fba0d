namespace Ostrelle.Game;

/// <summary>Stand where a player's picture is to come, on a shirt in a colour of his own.</summary>
public sealed class Initials : Component
{
    /// <summary>A prime with which names that stand together seldom get the same colour.</summary>
    private const uint Spread = 63149;

    public SpriteWidget _Tile;
    public Label _Letters;

    /// <summary>The names of the tiles to choose from.</summary>
    public string[] _Tiles = [];

    public void Show(string name)
    {
        name ??= "";
        _Letters.Text = Of(name);
        _Tile.SpriteName = _Tiles[(name.Aggregate(0u, static (sum, letter) => (sum * Spread) + letter) >> 16) % _Tiles.Length];
    }

    /// <summary>Of his first two names. Numbers and signs don't count.</summary>
    private static string Of(string name) =>
        string.Concat(name.Split(' ').Where(static word => word.Length > 0 && char.IsLetter(word[0])).Take(2).Select(static word => char.ToUpperInvariant(word[0])));
}
