/*
 * Carries a glove's colours from Tailor to GarmentPainter, with defaults until set.
 */
namespace Ostrelle.Baker;

internal sealed class GlovesStyle
{
    public Color Base { get; set; } = Color.Parse("#B6F03C");
    public Color Second { get; set; } = Color.Parse("#1D2026");
    public Color Palm { get; set; } = Color.Parse("#F2F2F2");
}
