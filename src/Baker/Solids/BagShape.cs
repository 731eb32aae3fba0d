using static Ostrelle.Baker.Shape;

namespace Ostrelle.Baker;

/// <summary>
/// A kit bag with two handles and a zip along its top; its front looks towards negative z. The texture's first coordinate
/// tells the shader what a place is made of: 0 the cloth, 1 the handles, 2 the zip's puller.
/// </summary>
internal static class BagShape
{
    private static readonly Vector3 min = new(-0.32f, -0.02f, -0.20f), max = new(0.32f, 0.56f, 0.20f);

    /// <summary>From the front of the body over the top and back down, for the handle at negative z.</summary>
    private static readonly Vector3[] handle = [.. Enumerable.Range(0, 33).Select(static i =>
    {
        var (rise, side) = MathF.SinCos(MathF.PI * i / 32);
        rise = MathF.Pow(MathF.Max(rise, 0), 0.8f);
        return new Vector3(-0.105f * MathF.Sign(side) * MathF.Pow(MathF.Abs(side), 0.8f), 0.235f + 0.225f * rise, -0.128f + 0.085f * rise);
    })];

    public static Mesh Make() => Moulding.Make(min, max,
        new(Body, 0.010f, 5200, Color.White), new(Handles, 0.005f, 1500, Color.White, Kind: 1), new(Puller, 0.0035f, 260, Color.White, Kind: 2));

    /// <summary>Full below, flat where it closes, pulled in a little round the middle.</summary>
    private static float Body(Vector3 p)
    {
        var d = Box(p, new Vector3(0, 0.115f, 0), new Vector3(0.262f, 0.115f, 0.148f), 0.075f);
        d = Join(d, Box(p, new Vector3(0, 0.27f, 0), new Vector3(0.215f, 0.072f, 0.058f), 0.045f), 0.13f);
        // Cloth hangs in soft folds between the handles and the corners.
        var fold = MathF.Sin(p.X * 34 + p.Y * 21) * MathF.Sin(p.Y * 19 - p.X * 9 + 1.3f);
        return d + 0.0035f * fold * Fade(0.02f, 0.12f, p.Y) * Fade(0.34f, 0.26f, p.Y);
    }

    private static float Handles(Vector3 p)
    {
        p.Z = -MathF.Abs(p.Z);
        var d = float.MaxValue;
        // The grip in the middle is padded.
        for (var i = 1; i < handle.Length; i++) d = MathF.Min(d, Limb(p, handle[i - 1], handle[i], Thickness(i - 1), Thickness(i)));
        return d;
    }

    private static float Thickness(int i) => 0.0125f + 0.0065f * Fade(7, 4, MathF.Abs(i - 16));

    private static float Puller(Vector3 p) =>
        MathF.Min(Sphere(p, new Vector3(0.165f, 0.343f, 0), 0.013f), Box(p, new Vector3(0.186f, 0.334f, -0.012f), new Vector3(0.024f, 0.006f, 0.009f), 0.005f));
}
