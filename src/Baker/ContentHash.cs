using System.Security.Cryptography;
using System.Text;

namespace Ostrelle.Baker;

/// <summary>Tells whether files are still the same.</summary>
public static class ContentHash
{
    public static string Of(ReadOnlySpan<byte> bytes) => Convert.ToHexStringLower(MD5.HashData(bytes));

    public static string Of(string text) => Of(Encoding.UTF8.GetBytes(text));

    /// <summary>The present hash of an input: a file, or the listing of a folder if it ends in a slash. Empty when it is gone.</summary>
    public static string OfInput(string root, string input)
    {
        var path = Path.Combine(root, input);
        if (input.EndsWith('/')) return Directory.Exists(path) ? List(root, input[..^1]).Hash : "";
        return File.Exists(path) ? Of(File.ReadAllBytes(path)) : "";
    }

    /// <summary>The files below a folder, in order.</summary>
    public static (IReadOnlyList<string> Files, string Hash) List(string root, string folder)
    {
        var files = Directory.EnumerateFiles(Path.Combine(root, folder), "*", SearchOption.AllDirectories)
            .Select(f => Path.GetRelativePath(root, f).Replace('\\', '/')).Order(StringComparer.Ordinal).ToList();
        return (files, Of(string.Join('\n', files)));
    }

    /// <summary>A hash over the code in a folder, with or without the folders in it.</summary>
    public static string OfCode(string folder, bool withInner)
    {
        var text = new StringBuilder();
        if (Directory.Exists(folder))
            foreach (var file in Directory.EnumerateFiles(folder, "*.cs", withInner ? SearchOption.AllDirectories : SearchOption.TopDirectoryOnly).Order(StringComparer.Ordinal))
                text.AppendLine(Of(File.ReadAllBytes(file)));
        return Of(text.ToString());
    }
}
