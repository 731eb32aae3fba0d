using System.Security.Cryptography;
using System.Text;

namespace Ostrelle.Game;

/// <summary>Digests, and the scrambling that league requests and replies go through.</summary>
public static partial class Utilities
{
    public static string HashText(string text) =>
        Convert.ToBase64String(SHA1.HashData(Encoding.UTF8.GetBytes(text + ProductSettings.pInstance._HashSalt)));

    /// <summary>Upper-case digits over the ASCII form. Files use <see cref="FileUtilities.GetMD5OfText"/>.</summary>
    public static string MD5Hash(string text) => MD5Hash(Encoding.ASCII.GetBytes(text));

    public static string MD5Hash(byte[] byteArray) => Convert.ToHexString(MD5.HashData(byteArray));

    /// <summary>
    /// Whether a text differs from the last one asked about under this key. The answer "changed" counts the text as
    /// handled, whatever becomes of it.
    /// </summary>
    public static bool HasChanged(string key, string saveData)
    {
        var hash = MD5Hash(saveData);
        if (Preferences.Has(key) && Preferences.GetText(key) == hash) return false;
        Preferences.Set(key, hash);
        return true;
    }

    public static bool Equals(string a, string b) => string.Equals(a, b, StringComparison.OrdinalIgnoreCase);

    public static bool Equals(byte[] a, byte[] b) =>
        ReferenceEquals(a, b) || (a is not null && b is not null && a.AsSpan().SequenceEqual(b));

    /// <summary>Undoes itself when applied twice.</summary>
    public static string EncryptOrDecrypt(string text) => Scrambling.Apply(text, ProductSettings.pInstance._ScrambleKey);

    public static string EncryptAndEncode(string text) => Encode(EncryptOrDecrypt(text));

    /// <summary>Takes the text with or without the quotes of a JSON string. Empty for one that was never scrambled.</summary>
    public static string DecryptAndDecode(string text)
    {
        try
        {
            return EncryptOrDecrypt(Decode(text.Replace("\"", "")));
        }
        catch (FormatException)
        {
            return "";
        }
    }

    public static string Encode(string plainText) => Convert.ToBase64String(Encoding.UTF8.GetBytes(plainText));

    public static string Decode(string base64EncodedData) => Encoding.UTF8.GetString(Convert.FromBase64String(base64EncodedData));
}
