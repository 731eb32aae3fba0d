using System.Globalization;
using System.Runtime.CompilerServices;

namespace Ostrelle.Game;

/// <summary>A line of the log with values in it. While nobody watches its category it is never put together, so it costs nothing.</summary>
[InterpolatedStringHandler]
public ref struct WatchedText
{
    private DefaultInterpolatedStringHandler text;

    public WatchedText(int literalLength, int valueCount, Mask mask, out bool isWatched)
    {
        isWatched = ZVDebug.CanLog(mask);
        if (isWatched) text = new(literalLength, valueCount, CultureInfo.InvariantCulture);
    }

    public void AppendLiteral(string part) => text.AppendLiteral(part);

    public void AppendFormatted<T>(T value) => text.AppendFormatted(value);

    public string Take() => text.ToStringAndClear();
}
