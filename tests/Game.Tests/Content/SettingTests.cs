using System.Reflection;
using System.Reflection.Emit;
using System.Runtime.CompilerServices;
using System.Xml;
using System.Xml.Linq;
using System.Xml.Serialization;

namespace Ostrelle.Game.Tests;

/// <summary>
/// Whoever changes a setting in "content/data" wants to see something change, so none stands there that the game doesn't read.
/// The records may have more fields: the files of other editions are read, too.
/// </summary>
public sealed class SettingTests
{
    private const BindingFlags Own = BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    private static readonly Type[] types = typeof(GuiPanel).Assembly.GetTypes();

    [Fact]
    public void Every_setting_is_read()
    {
        var unread = FindUnreadFields();
        var without = new XmlAttributeOverrides();
        foreach (var field in unread) without.Add(field.DeclaringType!, field.Name, new XmlAttributes { XmlIgnore = true });
        var files = Directory.GetFiles(Folder(), "*.xml", SearchOption.AllDirectories);
        Assert.NotEmpty(files);
        Assert.Empty(files.SelectMany(file =>
        {
            var root = XElement.Load(file);
            var name = root.Name.LocalName;
            var record = Array.Find(types, type => type.GetCustomAttribute<XmlRootAttribute>()?.ElementName == name) ?? types.Single(type => type.Name == name);
            return record.IsSubclassOf(typeof(DataAsset)) ? FieldsIn(root, record).Where(unread.Contains).Select(NameOf) : FindUnknown(root, new(record, without));
        }).Distinct());
    }

    [Fact]
    public void Every_key_of_the_configuration_is_asked_for()
    {
        var entries = XElement.Load(Path.Combine(Folder(), "GameDataConfig.xml")).Descendants("string").Select(static entry => entry.Value.Split(':')[0]).ToList();
        Assert.NotEmpty(entries);
        Assert.Empty(ShippedContent.MissingInSources(entries));
    }

    private static string Folder([CallerFilePath] string here = "") => Path.GetFullPath("../../../content/data", Path.GetDirectoryName(here)!);

    private static string NameOf(FieldInfo field) => $"{field.DeclaringType!.Name}.{field.Name}";

    private static HashSet<FieldInfo> FindUnreadFields()
    {
        var read = new HashSet<int>();
        foreach (var method in types.SelectMany(static type => type.GetMembers(Own)).OfType<MethodBase>())
        {
            // A field's number after one of these bytes is an instruction that reads it: by chance it hardly ever stands there.
            var code = method.GetMethodBody()?.GetILAsByteArray() ?? [];
            for (var i = 0; i < code.Length - 4; i++)
                if (code[i] == OpCodes.Ldfld.Value || code[i] == OpCodes.Ldflda.Value) read.Add(BitConverter.ToInt32(code, i + 1));
        }
        return [.. types.SelectMany(static type => type.GetFields(Own)).Where(field => field is { IsPublic: true, IsStatic: false } && !read.Contains(field.MetadataToken))];
    }

    /// <summary>What the game's own reader of such files would find no place for.</summary>
    private static List<string> FindUnknown(XElement root, XmlSerializer serializer)
    {
        var unknown = new List<string>();
        serializer.UnknownElement += (_, e) => unknown.Add($"{e.ObjectBeingDeserialized!.GetType().Name}.{e.Element.Name}");
        using var reader = root.CreateReader();
        serializer.Deserialize(reader);
        return unknown;
    }

    /// <summary>The fields that a data asset's text fills. The items of a list have none.</summary>
    private static IEnumerable<FieldInfo> FieldsIn(XElement part, Type type)
    {
        foreach (var attribute in part.Attributes()) yield return type.GetField(attribute.Name.LocalName)!;
        foreach (var element in part.Elements())
        {
            var field = type.GetField(element.Name.LocalName);
            if (field is not null) yield return field;
            foreach (var inner in FieldsIn(element, field?.FieldType ?? type.GetInterface("IEnumerable`1")!.GenericTypeArguments[0])) yield return inner;
        }
    }
}
