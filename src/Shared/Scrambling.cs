namespace Ostrelle.Shared;

/// <summary>What goes to the boards and comes from them is no plain text.</summary>
public static class Scrambling
{
    /// <summary>Undoes itself when applied twice. Without a key the text stays as it is.</summary>
    public static string Apply(string text, string key) => key.Length == 0 ? text : string.Create(text.Length, (text, key), static (result, source) =>
    {
        var (text, key) = source;
        for (var (i, k) = (0, 0); i < result.Length; i++, k = k + 1 < key.Length ? k + 1 : 0) result[i] = (char)(text[i] ^ key[k]);
    });
}
