/*
 * Keeps the named definitions that templates draw on, in one dictionary for each kind. Add reads a
 * parts file and sorts the children of its root element by their names into these dictionaries. It
 * collects messages instead of stopping at a bad definition. The loader then asks Part, Style and
 * Tween by name, and gets null for a name that isn't there.
 */
namespace Ostrelle.Engine;

/// <summary>What all templates share: parts with parameters, text styles and named tweens.</summary>
public sealed class TemplateLibrary
{
    /// <summary>
    /// Holds the whole part element, not the one element inside it. Names are compared with their
    /// case, and each kind has its own, so a part and a style may share a name.
    /// </summary>
    private readonly Dictionary<string, MarkupNode> parts = [];
    private readonly Dictionary<string, MarkupNode> styles = [];
    private readonly Dictionary<string, MarkupNode> tweens = [];

    /// <summary>The library that the game's screens use.</summary>
    public static TemplateLibrary Shared { get; set; } = new();

    internal bool IsEmpty => parts.Count + styles.Count + tweens.Count == 0;

    /// <summary>Adds the definitions of a parts file; a message for each that can't be used.</summary>
    public List<TemplateMessage> Add(string text, string file)
    {
        var messages = new List<TemplateMessage>();
        try
        {
            // The file is read to its end before the first definition is added, so broken XML adds
            // nothing from it.
            foreach (var node in MarkupNode.Read(new StringReader(text), file).Children) Add(node, messages);
        }
        catch (System.Xml.XmlException e)
        {
            messages.Add(new TemplateMessage(file, e.LineNumber, e.Message));
        }
        return messages;
    }

    /// <summary>
    /// Checks kind, name and content in that order and reports only the first thing wrong. Of two
    /// definitions with one name the earlier stays, also when they come from different files.
    /// </summary>
    private void Add(MarkupNode node, List<TemplateMessage> messages)
    {
        var kind = node.Name switch { "part" => parts, "style" => styles, "anim" => tweens, _ => null };
        var name = node["name"];
        if (kind is null) messages.Add(new TemplateMessage(node.File, node.Line, $"<{node.Name}> is none of part, style and anim."));
        else if (name is null) messages.Add(new TemplateMessage(node.File, node.Line, $"<{node.Name}> has no name."));
        else if (node.Name == "part" && node.Children.Count != 1)
            messages.Add(new TemplateMessage(node.File, node.Line, $"The part '{name}' needs exactly one element."));
        else if (!kind.TryAdd(name, node)) messages.Add(new TemplateMessage(node.File, node.Line, $"There are two of '{name}'."));
    }

    /// <summary>
    /// Children[0] exists for each part, because Add takes only parts with exactly one element.
    /// </summary>
    internal MarkupNode? Part(string name) => parts.GetValueOrDefault(name)?.Children[0];

    internal MarkupNode? Style(string name) => styles.GetValueOrDefault(name);

    internal MarkupNode? Tween(string name) => tweens.GetValueOrDefault(name);
}

/// <summary>Something wrong in a template, with its place.</summary>
public sealed record TemplateMessage(string File, int Line, string Text)
{
    public override string ToString() => $"{File}({Line}): {Text}";
}
