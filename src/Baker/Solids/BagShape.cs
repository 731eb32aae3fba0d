using static Ostrelle.Baker.Shape;

namespace Ostrelle.Baker;

/// <summary>
/// A kit bag with two handles and a zip along its top; its front looks towards negative z. The texture's first coordinate
/// tells the shader what a place is made of: 0 the cloth, 1 the handles, 2 the zip's puller, 3 the rim of an open bag.
/// </summary>
internal static class BagShape
{
    private static readonly Vector3 min = new(-0.32f, -0.02f, -0.20f), max = new(0.32f, 0.56f, 0.20f);

    /// <summary>The place of the zip's slider: at its end while it is closed, in front when it is open.</summary>
    private static readonly Vector3 closedEnd = new(0.185f, 0.338f, 0), openEnd = new(0.168f, 0.288f, -0.094f);

    /// <summary>From the front of the body over the top and back down, for the handle at negative z.</summary>
    private static readonly Vector3[] handle = [.. Enumerable.Range(0, 33).Select(static i =>
    {
        var (rise, side) = MathF.SinCos(MathF.PI * i / 32);
        rise = MathF.Pow(MathF.Max(rise, 0), 0.8f);
        return new Vector3(-0.105f * MathF.Sign(side) * MathF.Pow(MathF.Abs(side), 0.8f), 0.235f + 0.225f * rise, -0.128f + 0.085f * rise);
    })];

    public static Mesh Closed() => Make(new(Body, 0.008f, 6400, Color.White), Puller(Body, closedEnd), new(Handles, 0.004f, 3600, Color.White, Kind: 1));

    /// <summary>Torn open: hollow, with a round rim that is lower in front, so that one looks in.</summary>
    public static Mesh Open() => Make(new(Hollow, 0.008f, 8000, Color.White), Puller(static p => MathF.Min(Wide(p), Rim(p)), openEnd), new(Rim, 0.005f, 2400, Color.White, Kind: 3),
        new(Handles, 0.004f, 3600, Color.White, Kind: 1, Shades: false));

    private static Mesh Make(params Moulded[] pieces)
    {
        var bag = Moulding.Make(min, max, pieces);
        // It fills the screen on slow machines, too.
        bag.Coarser = MeshReducer.Reduce(bag, null, 0.5f, 0.25f);
        return bag;
    }

    /// <summary>Full below, flat where it closes, pulled in a little round the middle.</summary>
    private static float Body(Vector3 p) => Sew(p, Box(p, new Vector3(0, 0.27f, 0), new Vector3(0.215f, 0.072f, 0.058f), 0.045f), 0.13f);

    /// <summary>The open bag as if it were full to its rim.</summary>
    private static float Wide(Vector3 p) =>
        Meet(Sew(p, Box(p, new Vector3(0, 0.25f, 0), new Vector3(0.215f, 0.10f, 0.108f), 0.07f), 0.09f), p.Y - Mouth(p), 0.006f);

    private static float Hollow(Vector3 p) => Cut(Wide(p), Box(p, new Vector3(0, 0.35f, 0), new Vector3(0.19f, 0.30f, 0.085f), 0.06f), 0.004f);

    /// <summary>It lies on the ground with its whole sole, and has a stiff badge on both sides.</summary>
    private static float Sew(Vector3 p, float top, float seam)
    {
        var d = Meet(Box(p, new Vector3(0, 0.108f, 0), new Vector3(0.262f, 0.122f, 0.148f), 0.075f), -p.Y, 0.012f);
        d = Join(d, top, seam);
        // Cloth hangs in soft folds between the handles and the corners.
        var fold = MathF.Sin(p.X * 34 + p.Y * 21) * MathF.Sin(p.Y * 19 - p.X * 9 + 1.3f);
        d += 0.0035f * fold * Fade(0.02f, 0.12f, p.Y) * Fade(0.34f, 0.26f, p.Y);
        return Join(d, Meet(new Vector2(p.X, p.Y - 0.145f).Length() - 0.079f, MathF.Abs(p.Z) - 0.155f, 0.006f), 0.014f);
    }

    /// <summary>How high the open rim stands; in front it sags a little.</summary>
    private static float Mouth(Vector3 p) => 0.302f + 0.3f * p.Z - 0.012f * Fade(0.2f, 0, MathF.Abs(p.X)) * Fade(0.05f, -0.08f, p.Z);

    private static float Rim(Vector3 p) => new Vector2(Box(p with { Y = 0 }, Vector3.Zero, new Vector3(0.2f, 1, 0.096f), 0.07f), p.Y - Mouth(p)).Length() - 0.0125f;

    private static float Handles(Vector3 p)
    {
        p.Z = -MathF.Abs(p.Z);
        var d = float.MaxValue;
        // The grip in the middle is padded.
        for (var i = 1; i < handle.Length; i++) d = MathF.Min(d, Limb(p, handle[i - 1], handle[i], Thickness(i - 1), Thickness(i)));
        return d;
    }

    private static float Thickness(int i) => 0.0125f + 0.0065f * Fade(7, 4, MathF.Abs(i - 16));

    /// <summary>A slider at the zip's end; a ring joins it to a flat tab that leans on the cloth.</summary>
    private static Moulded Puller(Func<Vector3, float> cloth, Vector3 end)
    {
        var (toRing, toTab) = (Lean(cloth, end, 0.027f), Lean(cloth, end, 0.070f));
        return new(p =>
        {
            var slider = Box(p, end, new Vector3(0.015f, 0.009f, 0.014f), 0.006f);
            var ring = Ring(Vector3.Transform(p, toRing), Vector3.Zero, 0.0125f, 0.0155f, 0.0032f);
            var flat = Vector3.Transform(p, toTab);
            var tab = Cut(Box(flat, Vector3.Zero, new Vector3(0.0135f, 0.0034f, 0.034f), 0.003f), Limb(flat with { Y = 0 }, new(-0.003f, 0, 0.023f), new(0.003f, 0, 0.023f), 0.006f, 0.006f), 0.001f);
            return MathF.Min(slider, MathF.Min(ring, tab));
        }, 0.0016f, 2200, Color.White, Kind: 2);
    }

    /// <summary>Lays a flat thing on the cloth, so far down its front from the zip: x stays, y leads away from the cloth, z up along it.</summary>
    private static Matrix4x4 Lean(Func<Vector3, float> cloth, Vector3 place, float way)
    {
        const float step = 0.001f;
        var (solid, away) = (new Solid(cloth, min, max), Vector3.UnitY);
        for (var gone = 0f; gone < way; gone += step)
        {
            away = Vector3.Normalize(solid.Normal(place, 0.01f) with { X = 0 });
            place += Vector3.Cross(away, Vector3.UnitX) * step - away * cloth(place);
        }
        var pose = Matrix4x4.CreateWorld(place + away * 0.006f, Vector3.Cross(away, Vector3.UnitX), away);
        Matrix4x4.Invert(pose, out var back);
        return back;
    }
}
