namespace Ostrelle.Game;

/// <summary>Stand where a player's picture is to come, on a jersey in a colour that he keeps.</summary>
public sealed class Initials : Component
{
    public SpriteWidget _Jersey;
    public Label _Letters;
    public Color[] _Colors = [];

    public void Show(string name)
    {
        _Letters.Text = Of(name ?? "");
        _Jersey.Color = _Colors[(name ?? "").Sum(static letter => letter) % _Colors.Length];
    }

    /// <summary>Of his first two names. Numbers and signs don't count.</summary>
    private static string Of(string name) =>
        string.Concat(name.Split(' ').Where(static word => word.Length > 0 && char.IsLetter(word[0])).Take(2).Select(static word => char.ToUpperInvariant(word[0])));
}
