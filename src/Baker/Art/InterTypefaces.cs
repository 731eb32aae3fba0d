using SkiaSharp;
using Svg.Skia.TypefaceProviders;

namespace Ostrelle.Baker;

/// <summary>Lets drawings write in the game's own typeface, whatever the machine has.</summary>
internal sealed class InterTypefaces : ITypefaceProvider
{
    private static readonly Lazy<Dictionary<int, SKTypeface>> byWeight = new(() =>
        FontPackage.Fonts.Values.Select(f => SKTypeface.FromData(SKData.CreateCopy(f))).ToDictionary(t => t.FontWeight));

    public SKTypeface FromFamilyName(string family, SKFontStyleWeight weight, SKFontStyleWidth width, SKFontStyleSlant slant) =>
        byWeight.Value.MinBy(t => Math.Abs(t.Key - (int)weight)).Value;
}
