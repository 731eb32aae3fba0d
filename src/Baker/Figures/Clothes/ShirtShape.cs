using static Ostrelle.Baker.Shape;

namespace Ostrelle.Baker;

/// <summary>A close-cut jersey with a round collar. Hem, sleeves and collar are hollow a hand's breadth deep.</summary>
internal sealed class ShirtShape(Stance stance)
{
    private const float Hem = 0.885f;
    private const float Sleeve = 0.195f;
    private const float Thickness = 0.008f;
    private const float SideSeam = -0.02f;

    public Solid Solid => new(Distance, new Vector3(-0.42f, Hem - 0.03f, -0.2f), new Vector3(0.42f, 1.54f, 0.2f));

    public float Distance(Vector3 world)
    {
        var p = Mirrored(world);
        var arm = stance.UpperArm.ToLocal(p);
        var hem = Hem + 0.010f * Fade(0.05f, 0.17f, p.X);
        var folds = Folds(world, p, arm);

        var trunk = Trunk(p) - folds;
        var sleeve = SleeveTube(arm) - folds;
        var d = Join(Meet(trunk, hem - p.Y, 0.003f), Meet(sleeve, -FromCuff(arm), 0.003f), 0.045f);
        d = Cut(d, MathF.Max(trunk + Thickness, p.Y - hem - 0.07f), 0.002f);
        d = Cut(d, MathF.Max(sleeve + Thickness, FromCuff(arm) - 0.06f), 0.002f);
        return Cut(d, CollarShape.Hole(p), 0.003f);
    }

    /// <summary>Cloth lies on the shoulders and hangs from chest and back straight to the hem; it doesn't follow the waist.</summary>
    private static float Trunk(Vector3 p)
    {
        var loose = Fade(1.28f, 0.90f, p.Y);
        var rise = MathF.Max(0, p.Y - 1.29f);
        var drape = Oval(p - new Vector3(0, 0, -0.005f), 0.160f + 0.026f * loose, 0.112f + 0.021f * loose) + 2.3f * rise * rise;
        return Join(TorsoShape.Distance(p) - 0.008f, drape, 0.05f);
    }

    private static float SleeveTube(Vector3 arm) => Limb(arm, new Vector3(-0.004f, -0.030f, 0), new Vector3(-0.008f, -0.26f, 0), 0.063f, 0.077f);

    /// <summary>Arms hang a little ahead: a sleeve as long behind as in front would show its inside below the cuff.</summary>
    private static float FromCuff(Vector3 arm) => Sleeve + arm.Y + 0.16f * arm.Z;

    /// <summary>
    /// How far the cloth stands out: flutes that widen to the hem, long creases from armpit and shoulder, bunches on the
    /// sleeve, and the hems' double cloth above a stitched groove.
    /// </summary>
    private static float Folds(Vector3 world, Vector3 p, Vector3 arm)
    {
        var onSleeve = Fade(-0.01f, -0.07f, arm.Y) * Fade(0.17f, 0.21f, p.X);
        var bunches = Pleats(new Vector3(arm.X * 9, arm.Y * 7 + arm.Z * 9, arm.Z * 9 + MathF.Sign(world.X) * 5), onSleeve * 0.0065f)
            + HemBand(FromCuff(arm)) * onSleeve;
        if (onSleeve >= 1) return bunches;

        var around = Maths.Direction(new Vector2(world.X, world.Z + 0.005f)) * 3.4f;
        var flutes = Pleats(new Vector3(around.X, around.Y, world.Y * 2.2f), Fade(1.24f, Hem, p.Y) * 0.013f);

        // Creases run from the armpit. On the back they are shallow, or they would bend the number.
        var pit = p - new Vector3(0.178f, 1.325f, 0);
        var reach = new Vector2(pit.X, pit.Y).Length();
        var pull = Pleats(new Vector3(MathF.Atan2(pit.Y, -pit.X) * 2.6f, reach * 3, (world.Z > 0 ? 3.7f : 9.2f) + MathF.Sign(world.X)),
            Fade(0.30f, 0.09f, reach) * Fade(0.02f, 0.10f, reach) * Fade(-0.01f, -0.09f, pit.Y) * Fade(0.015f, 0.07f, p.X) * Fade(0.02f, 0.05f, MathF.Abs(world.Z)) * (world.Z > 0 ? 0.010f : 0.003f));

        // Between them soft folds cross the belly aslant.
        var slant = Pleats(new Vector3(world.X * 3, world.Y * 9 + world.X * 7, world.Z * 4 + 2), Fade(0.92f, 1.02f, p.Y) * Fade(1.26f, 1.14f, p.Y) * 0.0045f);
        return (flutes + pull + slant + HemBand(p.Y - Hem)) * (1 - onSleeve) + bunches;
    }

    /// <summary>Round folds with narrow valleys between them.</summary>
    private static float Pleats(Vector3 p, float strength)
    {
        if (strength == 0) return 0;
        var wave = Noise.At(p);
        return (MathF.Sqrt(wave * wave + 0.01f) * 2 - 0.7f) * strength;
    }

    private static float HemBand(float height) =>
        height > 0.026f ? 0 : 0.0012f * Fade(0.021f, 0.017f, height) - 0.0014f * Fade(0.0025f, 0, MathF.Abs(height - 0.0205f));

    /// <summary>The inside of the cloth and the collar have no folds of their own.</summary>
    public bool IsFlat(Vector3 world) => IsLining(world) || CollarShape.Has(world);

    private bool IsLining(Vector3 world)
    {
        var p = Mirrored(world);
        var arm = stance.UpperArm.ToLocal(p);
        var folds = Folds(world, p, arm);
        return MathF.Min(Trunk(p), TorsoShape.Armhole(p) > 0 ? SleeveTube(arm) : 1) - folds < -Thickness * 0.7f;
    }

    /// <summary>The shirt in panels: front, back and sleeves meet along the seams; the collar is sewn on.</summary>
    public Part[] Make(int triangles)
    {
        var surface = MeshReducer.Reduce(SurfaceMesher.Wrap(Solid, 0.0035f), triangles, Care);
        surface = Seam.Cut(surface, static p => p.Z - SideSeam, 0.006f);
        surface = Seam.Cut(surface, static p => TorsoShape.Armhole(Mirrored(p)), 0.006f);
        return [new Part(surface, p => Solid.Normal(p, 0.003f), Unwrap) { Care = Care, IsSleeved = true, IsLining = IsLining }, CollarShape.Make(Trunk)];
    }

    /// <summary>
    /// With few triangles an edge is jagged, a shoulder has corners where it stands against the light, and what is painted beside the
    /// armpit goes up in steps with the arm.
    /// </summary>
    private float Care(Vector3 world)
    {
        var p = Mirrored(world);
        var isEdge = MathF.Min(MathF.Abs(p.Y - Hem - 0.005f), MathF.Abs(FromCuff(stance.UpperArm.ToLocal(p))) + (p.X < 0.2f ? 1 : 0)) < 0.014f;
        return isEdge ? 12 : 1 + 11 * Fade(1.20f, 1.26f, p.Y) * Fade(0.05f, 0.10f, p.X);
    }

    private Vector2 Unwrap(Vector3 p, Vector3 middle)
    {
        if (TorsoShape.Armhole(Mirrored(middle)) < 0) return ShirtLayout.Trunk(p with { Z = p.Z - SideSeam }, middle.Z > SideSeam);
        var arm = stance.UpperArm.ToLocal(Mirrored(p));
        return ShirtLayout.Sleeve(arm, stance.UpperArm.ToLocal(Mirrored(middle)), FromCuff(arm), middle.X > 0);
    }
}
