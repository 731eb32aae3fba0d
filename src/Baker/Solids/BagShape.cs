using static Ostrelle.Baker.Shape;

namespace Ostrelle.Baker;

/// <summary>
/// A kit bag with two handles and a zip along its top; its front looks towards negative z. The texture's first coordinate
/// tells the shader what a place is made of: 0 the cloth, 1 the handles, 2 the zip's puller.
/// </summary>
internal static class BagShape
{
    private static readonly Vector3 min = new(-0.32f, -0.02f, -0.20f), max = new(0.32f, 0.56f, 0.20f);

    private const float ZipEnd = 0.185f;

    /// <summary>From the front of the body over the top and back down, for the handle at negative z.</summary>
    private static readonly Vector3[] handle = [.. Enumerable.Range(0, 33).Select(static i =>
    {
        var (rise, side) = MathF.SinCos(MathF.PI * i / 32);
        rise = MathF.Pow(MathF.Max(rise, 0), 0.8f);
        return new Vector3(-0.105f * MathF.Sign(side) * MathF.Pow(MathF.Abs(side), 0.8f), 0.235f + 0.225f * rise, -0.128f + 0.085f * rise);
    })];

    public static Mesh Make()
    {
        var bag = Moulding.Make(min, max,
            new(Body, 0.010f, 5200, Color.White), new(Handles, 0.004f, 3600, Color.White, Kind: 1), new(Puller, 0.0022f, 900, Color.White, Kind: 2));
        // Where the shader tears it open it needs its triangles on slow machines, too.
        bag.Coarser = MeshReducer.Reduce(bag, static p => 1 + 60 * Fade(0.24f, 0.31f, p.Y), 0.5f, 0.25f);
        return bag;
    }

    /// <summary>Full below, flat where it closes, pulled in a little round the middle. It lies on the ground with its whole sole.</summary>
    private static float Body(Vector3 p)
    {
        var d = Meet(Box(p, new Vector3(0, 0.108f, 0), new Vector3(0.262f, 0.122f, 0.148f), 0.075f), -p.Y, 0.012f);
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

    /// <summary>A slider at the zip's end; its tab hangs from a narrow neck and lies on the cloth.</summary>
    private static float Puller(Vector3 p)
    {
        var slider = Box(p, new Vector3(ZipEnd, 0.338f, 0), new Vector3(0.017f, 0.009f, 0.012f), 0.006f);
        var flat = new Vector3(p.X - ZipEnd, p.Y, 0);
        var outline = Cut(Box(flat, new Vector3(0, 0.284f, 0), new Vector3(0.013f, 0.032f, 1), 0.010f), Sphere(flat, new Vector3(0, 0.270f, 0), 0.006f), 0.002f);
        outline = Join(outline, Box(flat, new Vector3(0, 0.325f, 0), new Vector3(0.0055f, 0.020f, 1), 0.002f), 0.008f);
        var tab = Meet(MathF.Abs(Body(p) - 0.007f) - 0.0035f, MathF.Max(outline, p.Z), 0.003f);
        return Join(slider, tab, 0.008f);
    }
}
