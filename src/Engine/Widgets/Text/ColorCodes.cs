using System.Text;

namespace Ostrelle.Engine;

/// <summary>
/// Takes the colour codes out of a text: "[FFAA00]" colours what follows, "[-]" goes back to the colour before.
/// Any other bracket is text.
/// </summary>
internal static class ColorCodes
{
    /// <param name="spans">Where a colour begins, by index into the plain text; none stands for the label's own.</param>
    /// <param name="sources">For each character of the plain text its index in <paramref name="text"/>.</param>
    public static string Read(string text, List<(int Start, Color? Color)> spans, List<int> sources)
    {
        spans.Clear();
        sources.Clear();
        if (!text.Contains('['))
        {
            for (var i = 0; i < text.Length; i++) sources.Add(i);
            return text;
        }
        var plain = new StringBuilder(text.Length);
        var open = new Stack<Color>();
        for (var i = 0; i < text.Length; i++)
        {
            if (text[i] == '[' && text.IndexOf(']', i) is > 0 and var end && Apply(text.AsSpan(i + 1, end - i - 1), open))
            {
                spans.Add((plain.Length, open.Count > 0 ? open.Peek() : null));
                i = end;
                continue;
            }
            plain.Append(text[i]);
            sources.Add(i);
        }
        return plain.ToString();
    }

    private static bool Apply(ReadOnlySpan<char> code, Stack<Color> open)
    {
        if (code is "-")
        {
            open.TryPop(out _);
            return true;
        }
        if (code.Length is not (6 or 8) || !Color.TryParse(code.ToString(), out var color)) return false;
        open.Push(color);
        return true;
    }
}
