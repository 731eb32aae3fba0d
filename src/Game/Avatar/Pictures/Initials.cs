namespace Ostrelle.Game;

/// <summary>Stand where a player's picture is to come: he is seen from behind, in colours that he keeps.</summary>
public sealed class Initials : Component
{
    public SpriteWidget _Jersey;
    public SpriteWidget _Hair;
    public Label _Letters;
    public Color[] _Colors = [];
    public Color[] _HairColors = [];

    public void Show(string name)
    {
        name ??= "";
        var sum = name.Sum(static letter => letter);
        _Letters.Text = Of(name);
        _Jersey.Color = _Colors[sum % _Colors.Length];
        _Hair.Color = _HairColors[sum % _HairColors.Length];
    }

    /// <summary>Of his first two names. Numbers and signs don't count.</summary>
    private static string Of(string name) =>
        string.Concat(name.Split(' ').Where(static word => word.Length > 0 && char.IsLetter(word[0])).Take(2).Select(static word => char.ToUpperInvariant(word[0])));
}
