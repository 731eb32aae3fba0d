using System.Runtime.CompilerServices;

namespace Ostrelle.Game;

/// <summary>A text with values in it that nobody will read: it is never put together, so it costs nothing.</summary>
[InterpolatedStringHandler]
public readonly ref struct UnwrittenText
{
    public UnwrittenText(int literalLength, int valueCount, out bool isBuilt) => isBuilt = false;

    public void AppendLiteral(string text) { }

    public void AppendFormatted<T>(T value) { }
}
