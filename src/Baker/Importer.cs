using System.Reflection;
using System.Runtime.CompilerServices;

namespace Ostrelle.Baker;

/// <summary>
/// Turns the files of one kind into assets. A new kind needs a class with <see cref="ImportsAttribute"/> and nothing
/// else: all importers are found by themselves.
/// </summary>
public abstract class Importer
{
    protected Importer()
    {
        var imports = GetType().GetCustomAttribute<ImportsAttribute>()
            ?? throw new InvalidOperationException($"{GetType().Name} does not say what it imports.");
        Endings = imports.Endings.Split(' ');
        string[] others = [.. imports.With.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(static folder => Path.Combine(ContentBaker.CodeFolder, folder))];
        CodeFolders = [Path.GetDirectoryName(imports.Code)!, .. others];
    }

    public string[] Endings { get; }

    /// <summary>Only a change in one of these, or in what all importers share, bakes its files again.</summary>
    public IReadOnlyList<string> CodeFolders { get; }

    public abstract void Import(Source source);
}

/// <summary>
/// The file endings that an importer takes, separated by blanks, as ".png .jpg"; the longest match wins. "art/" takes
/// each folder of that name as one source.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ImportsAttribute(string endings, [CallerFilePath] string code = "") : Attribute
{
    public string Endings { get; } = endings;

    public string Code { get; } = code;

    /// <summary>The baker's other folders whose code takes part, separated by blanks.</summary>
    public string With { get; init; } = "";
}
