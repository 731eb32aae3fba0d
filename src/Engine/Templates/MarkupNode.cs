using System.Xml;

namespace Ostrelle.Engine;

/// <summary>An element of a template file that remembers where it stands.</summary>
internal sealed class MarkupNode(string name, string file, int line)
{
    public string Name { get; } = name;

    public string File { get; private set; } = file;

    public int Line { get; private set; } = line;

    public List<(string Name, string Value)> Attributes { get; } = [];

    public List<MarkupNode> Children { get; } = [];

    public string Text { get; set; } = "";

    public string? this[string attribute]
    {
        get
        {
            foreach (var (name, value) in Attributes)
                if (name == attribute) return value;
            return null;
        }
    }

    public static MarkupNode Read(TextReader text, string file)
    {
        using var reader = XmlReader.Create(text, new XmlReaderSettings
        {
            DtdProcessing = DtdProcessing.Prohibit, XmlResolver = null, IgnoreComments = true, IgnoreWhitespace = true,
        });
        reader.MoveToContent();
        return ReadElement(reader, file);
    }

    private static MarkupNode ReadElement(XmlReader reader, string file)
    {
        var node = new MarkupNode(reader.Name, file, ((IXmlLineInfo)reader).LineNumber);
        var isEmpty = reader.IsEmptyElement;
        while (reader.MoveToNextAttribute()) node.Attributes.Add((reader.Name, reader.Value));
        if (isEmpty) return node;
        while (reader.Read() && reader.NodeType != XmlNodeType.EndElement)
        {
            if (reader.NodeType == XmlNodeType.Element) node.Children.Add(ReadElement(reader, file));
            else if (reader.NodeType is XmlNodeType.Text or XmlNodeType.CDATA) node.Text += reader.Value.Trim();
        }
        return node;
    }

    /// <summary>This element and all parts that it is built from, each once.</summary>
    public List<MarkupNode> WithParts(TemplateLibrary library)
    {
        List<MarkupNode> found = [this];
        for (var i = 0; i < found.Count; i++) FindParts(found[i]);
        return found;

        void FindParts(MarkupNode node)
        {
            if (library.Part(node.Name) is { } part && !found.Contains(part)) found.Add(part);
            node.Children.ForEach(FindParts);
        }
    }

    /// <summary>Lists the values of all attributes and texts, those within lists apart: there mostly one of many is chosen. A part's parameter counts as what it falls back to.</summary>
    public void CollectWords(List<string> words, List<string> choices)
    {
        if (Name == "item") words = choices;
        foreach (var (_, value) in Attributes) words.Add(value is ['{', .., '}'] ? value[(value.IndexOf('=') + 1)..^1] : value);
        if (Text.Length > 0) words.Add(Text);
        foreach (var child in Children) child.CollectWords(words, choices);
    }

    /// <summary>Looks up what the classes behind these elements have: that takes long for the first template that names one.</summary>
    public void PrepareClasses()
    {
        if (ComponentTypes.FindElement(Name, out var type, out var element))
            foreach (var each in element.With.Prepend(type)) Prepare(each);
        if (ComponentTypes.Find(this["is"] ?? Name) is { } named) Prepare(named);
        foreach (var child in Children) child.PrepareClasses();

        static void Prepare(Type type)
        {
            MarkupMembers.Of(type);
            CallbackTable.Of(type);
            FieldCopier.Of(type);
        }
    }

    /// <summary>
    /// The node as a part's use wants it: "{name}" becomes the use's attribute, "{name=x}" falls back to x, and an
    /// attribute whose only value is a parameter that was not given drops out. A node that holds anything of the use
    /// stands where the use does, so that messages lead to whoever wrote it.
    /// </summary>
    public MarkupNode Fill(MarkupNode use, ISet<string> used)
    {
        var copy = new MarkupNode(Name, File, Line);
        copy.Text = copy.Fill(Text, use, used) ?? "";
        foreach (var (name, value) in Attributes)
            if (copy.Fill(value, use, used) is { } filled) copy.Attributes.Add((name, filled));
        foreach (var child in Children) copy.Children.Add(child.Fill(use, used));
        return copy;
    }

    private string? Fill(string text, MarkupNode use, ISet<string> used)
    {
        for (var open = text.IndexOf('{'); open >= 0; open = text.IndexOf('{', open))
        {
            var close = text.IndexOf('}', open);
            if (close < 0) break;
            var parameter = text[(open + 1)..close];
            var equals = parameter.IndexOf('=');
            var fallback = equals < 0 ? null : parameter[(equals + 1)..];
            if (equals >= 0) parameter = parameter[..equals];
            used.Add(parameter);
            var value = use[parameter];
            if (value is not null) (File, Line) = (use.File, use.Line);
            value ??= fallback;
            if (value is null && open == 0 && close == text.Length - 1) return null;
            value ??= "";
            text = text[..open] + value + text[(close + 1)..];
            open += value.Length;
        }
        return text;
    }
}
