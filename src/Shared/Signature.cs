using System.Security.Cryptography;
using System.Text;

namespace Ostrelle.Shared;

/// <summary>Each request names its player, a number that it alone uses, and the digest of both with a secret.</summary>
public static class Signature
{
    public const string PlayerHeader = "Tolv-UUID";
    public const string NonceHeader = "Tolv-Timer";
    public const string DigestHeader = "Tolv-Secure";

    /// <summary>A random key of each game's own: the secret ships in every copy, so it doesn't tell one player from another.</summary>
    public const string KeyHeader = "Tolv-Key";

    /// <summary>The answer to who comes with another key than the first one that came with the id.</summary>
    public const string Refusal = "The id is another player's";

    /// <summary>Tells players apart without telling a key.</summary>
    public static byte[] DigestKey(string key) => SHA256.HashData(Encoding.UTF8.GetBytes(key));

    public static string Compute(string player, string secret, string nonce) =>
        Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(player + secret + nonce)));
}
