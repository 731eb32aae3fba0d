using static Ostrelle.Baker.Shape;

namespace Ostrelle.Baker;

/// <summary>
/// The neck hole of a shirt and the ribbed band round it. They lie aslant, higher at the nape than at the throat;
/// places are measured from there.
/// </summary>
internal static class CollarShape
{
    private const float Width = 0.0625f;
    private const float Depth = 0.0640f;
    private const int Steps = 48;

    private static readonly Vector3 middle = new(0, 1.514f, -0.022f);
    private static readonly Quaternion turn = Quaternion.CreateFromAxisAngle(Vector3.UnitX, -0.33f);

    /// <summary>What is taken out of the cloth for the neck.</summary>
    public static float Hole(Vector3 world)
    {
        var p = ToLocal(world);
        return MathF.Max(Oval(p, Width, Depth), -0.035f + 0.045f * Fade(0.01f, -0.05f, p.Z) - p.Y);
    }

    public static bool Has(Vector3 world) => world.Y > 1.43f && MathF.Abs(Oval(ToLocal(world), Width, Depth)) < 0.009f;

    /// <summary>The band follows the edge of the hole in the cloth that it is sewn to.</summary>
    public static Part Make(Func<Vector3, float> cloth)
    {
        var edge = new float[Steps + 1];
        for (var i = 0; i <= Steps; i++) edge[i] = EdgeHeight(cloth, i * MathF.PI / Steps);
        var solid = new Solid(Distance, new Vector3(-0.09f, 1.42f, -0.12f), new Vector3(0.09f, 1.56f, 0.08f)) { Steepness = 2 };
        var surface = MeshReducer.Reduce(SurfaceMesher.Wrap(solid, 0.0025f), 420);
        return new Part(surface, p => solid.Normal(p), (p, triangle) => ShirtLayout.Collar(ToLocal(p), Height(ToLocal(p)), ToLocal(triangle)));

        float Distance(Vector3 world)
        {
            var p = ToLocal(world);
            var across = Oval(p, Width + 0.001f, Depth + 0.001f);
            var y = Height(p);
            // Both rims lean inward, the lower one into the cloth: it would stand out at the nape, where that falls off steeply.
            var d = new Vector2(MathF.Abs(across + MathF.Max(y * 0.15f, y * -0.4f)) - 0.0006f, MathF.Abs(y + 0.003f) - 0.0145f);
            return Vector2.Max(d, Vector2.Zero).Length() + MathF.Min(MathF.Max(d.X, d.Y), 0) - 0.0032f;
        }

        float Height(Vector3 p)
        {
            var round = MathF.Atan2(MathF.Abs(p.X), p.Z) / MathF.PI * Steps;
            var i = Math.Min((int)round, Steps - 1);
            return p.Y - (edge[i] + (edge[i + 1] - edge[i]) * (round - i));
        }
    }

    /// <summary>Where the cloth meets the hole, at an angle from the throat.</summary>
    private static float EdgeHeight(Func<Vector3, float> cloth, float angle)
    {
        var p = new Vector3(Width * MathF.Sin(angle), 0.06f, Depth * MathF.Cos(angle));
        while (p.Y > -0.08f && cloth(Vector3.Transform(p, Quaternion.Conjugate(turn)) + middle) > 0) p.Y -= 0.001f;
        return p.Y;
    }

    private static Vector3 ToLocal(Vector3 world) => Vector3.Transform(world - middle, turn);
}
