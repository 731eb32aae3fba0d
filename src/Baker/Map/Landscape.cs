namespace Ostrelle.Baker;

/// <summary>
/// All cities in their row, as one of them sees it: places are its own, and beyond its borders lie its neighbours. There the
/// hours of the day and the colours of both flow into each other.
/// </summary>
internal sealed class Landscape
{
    /// <summary>From so far away a neighbour's light begins to show.</summary>
    private const float Dusk = 34;

    private const int Coast = 2;

    private static readonly string[] names = ["Street", "Indoor", "National", "OverSea"];

    private readonly CityPlan?[] plans;
    private readonly CityPlan own;

    private Landscape(CityPlan?[] plans) => (this.plans, own) = (plans, plans[1]!);

    public CityStyle Style => own.Style;

    public CityPlan Plan => own;

    public static Landscape Read(Source source)
    {
        var place = Array.IndexOf(names, source.Name);
        return new Landscape([.. Enumerable.Range(place - 1, 3).Select(i =>
            i >= 0 && i < names.Length ? CityPlan.Read(source, $"map/map{names[i].ToLowerInvariant()}.gpak/{names[i]}.city") : null)]);
    }

    /// <summary>Whether no city follows on a side, -1 or 1.</summary>
    public bool IsEnd(int side) => plans[side + 1] is null;

    /// <summary>The sign of the drawing at a place.</summary>
    public char At(float x, float z) => At((int)MathF.Floor((x + Road.Length / 2) / CityPlan.Cell), (int)MathF.Floor((CityPlan.Far - z) / CityPlan.Cell));

    /// <summary>Beyond the ends of the row there is a narrow coast, and then the sea.</summary>
    public char At(int column, int row)
    {
        var side = column < 0 ? 0 : column >= CityPlan.Columns ? 2 : 1;
        if (plans[side] is { } plan) return plan.At(column - (side - 1) * CityPlan.Columns, row);
        var border = Math.Clamp(column, 0, CityPlan.Columns - 1);
        return Math.Abs(column - border) > Coast ? '~' : own.At(border, row);
    }

    /// <summary>A colour of the styles at a place along the row.</summary>
    public Color Mix(float x, Func<CityStyle, Color> part)
    {
        var (other, share) = Neighbour(x);
        return other is null ? part(Style) : Color.Lerp(part(Style), part(other), share);
    }

    public float Mix(float x, Func<CityStyle, float> part)
    {
        var (other, share) = Neighbour(x);
        return other is null ? part(Style) : part(Style) + (part(other) - part(Style)) * share;
    }

    /// <summary>Half of each at the border.</summary>
    private (CityStyle? Style, float Share) Neighbour(float x)
    {
        var t = Math.Clamp((MathF.Abs(x) - Road.Length / 2 + Dusk) / (2 * Dusk), 0, 1);
        return t > 0 ? (plans[x < 0 ? 0 : 2]?.Style, t * t * (3 - 2 * t)) : (null, 0);
    }
}
