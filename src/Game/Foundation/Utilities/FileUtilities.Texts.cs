/*
 * Forwards each call unchanged to the method of the same name in Utilities, so results, nulls and
 * exceptions are decided there.
 */
namespace Ostrelle.Game;

/// <summary>What files are written in, under the names that it has in <see cref="Utilities"/>.</summary>
public static partial class FileUtilities
{
    public static string Serialize<T>(T inData) => Utilities.Serialize(inData);

    public static string SerializeToXMLWithUTF8<T>(T inData) => Utilities.SerializeToXMLWithUTF8(inData);

    public static T Deserialize<T>(string inData) => Utilities.Deserialize<T>(inData);

    /// <summary>
    /// Given a key, an unreadable text is rethrown only if Preferences held that key, whatever
    /// rethrow says.
    /// </summary>
    public static T DeserializeFromXml<T>(string inData, string key = null, bool rethrow = false) => Utilities.DeserializeFromXml<T>(inData, key, rethrow);

    public static string Encode(string plainText) => Utilities.Encode(plainText);

    public static string Decode(string base64EncodedData) => Utilities.Decode(base64EncodedData);

    public static string EncryptOrDecrypt(string text) => Utilities.EncryptOrDecrypt(text);

    public static string EncryptAndEncode(string text) => Utilities.EncryptAndEncode(text);

    /// <summary>
    /// Text that is not Base64 gives an empty string here, while Decode throws a FormatException.
    /// </summary>
    public static string DecryptAndDecode(string text) => Utilities.DecryptAndDecode(text);
}
