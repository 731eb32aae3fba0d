namespace Ostrelle.Shared;

/// <summary>What goes to the boards and comes from them is no plain text.</summary>
public static class Scrambling
{
    /// <summary>Undoes itself when applied twice. Without a key the text stays as it is.</summary>
    public static string Apply(string text, string key) => key.Length == 0 ? text : string.Create(text.Length, (text, key), static (result, source) =>
    {
        for (var i = 0; i < result.Length; i++) result[i] = (char)(source.text[i] ^ source.key[i % source.key.Length]);
    });
}
