using System.Globalization;
using System.Linq.Expressions;
using System.Text;
using System.Xml;
using System.Xml.Serialization;

namespace Ostrelle.Game;

/// <summary>Records from and to XML. Text from outside is read without DTDs and without fetching anything.</summary>
public static partial class Utilities
{
    private static readonly XmlReaderSettings safely = new() { DtdProcessing = DtdProcessing.Prohibit, XmlResolver = null };

    public static string Serialize<T>(T inData) => Write(inData, new StringWriter(CultureInfo.InvariantCulture));

    /// <summary>For files: the text says that it is UTF-8.</summary>
    public static string SerializeToXMLWithUTF8<T>(T inData) => Write(inData, new StringWriterUtf8());

    /// <summary>None, with an error in the log, for a text that is no such record.</summary>
    public static T Deserialize<T>(string inData)
    {
        try
        {
            return Read<T>(inData);
        }
        catch (Exception e) when (IsParseError(e))
        {
            ReportUnreadable<T>(inData, e);
            return default;
        }
    }

    /// <summary>
    /// Reads a data file. With the key of a stored copy, a copy that can't be read is deleted and the error passed on,
    /// so that the caller loads the file again.
    /// </summary>
    public static T DeserializeFromXml<T>(string inData, string key = null, bool rethrow = false)
    {
        if (inData is null)
        {
            ZVDebug.LogError("Deserialize error inData is null!");
            return default;
        }
        try
        {
            return Read<T>(inData);
        }
        catch (Exception e) when (IsParseError(e))
        {
            ReportUnreadable<T>(inData, e);
            if (!string.IsNullOrEmpty(key))
            {
                rethrow = Preferences.Has(key);
                ResourceManager.RemoveFromCache(key);
                Preferences.Delete(key);
            }
            if (rethrow) throw;
            return default;
        }
    }

    /// <summary>None for none.</summary>
    public static byte[] ConvertObjectToByteArray(object obj) => obj is null ? null : Encoding.UTF8.GetBytes(Json.Write(obj));

    public static string GetMemberName<T>(Expression<Func<T>> memberExpression) => ((MemberExpression)memberExpression.Body).Member.Name;

    /// <summary>Makes what reads these records, and reads the files once that ship with them: the first time takes long.</summary>
    internal static void PrepareToRead(params ReadOnlySpan<(Type Record, string File)> files)
    {
        foreach (var (record, name) in files)
        {
            var serializer = new XmlSerializer(record);
            var file = Path.Combine(ShippedData.Files, name);
            if (!File.Exists(file)) continue;
            try
            {
                // By its name it might be taken for a web address.
                using var content = File.OpenRead(file);
                using var reader = XmlReader.Create(content, safely);
                serializer.Deserialize(reader);
            }
            catch (Exception e) when (IsParseError(e) || e is IOException)
            {
                // Told when the game wants it.
            }
        }
    }

    internal static T Read<T>(string text)
    {
        using var reader = XmlReader.Create(new StringReader(text.TrimStart('\uFEFF')), safely);
        return (T)new XmlSerializer(typeof(T)).Deserialize(reader);
    }

    private static string Write<T>(T data, StringWriter writer)
    {
        new XmlSerializer(typeof(T)).Serialize(writer, data);
        return writer.ToString();
    }

    private static bool IsParseError(Exception e) => e is InvalidOperationException or XmlException or FormatException;

    private static void ReportUnreadable<T>(string text, Exception e)
    {
        // The product configuration holds the console's password, which has no business in a log.
        var content = typeof(T) == typeof(ProductConfig) ? "" : " \n " + text;
        ZVDebug.LogError("Deserialize error = " + (e.InnerException ?? e).Message + content);
    }

    private sealed class StringWriterUtf8() : StringWriter(CultureInfo.InvariantCulture)
    {
        public override Encoding Encoding => Encoding.UTF8;
    }
}
