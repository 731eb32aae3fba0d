namespace Ostrelle.Baker;

/// <summary>
/// Where the skin lies in its texture: the head fills the upper part, its face in the middle and larger than the rest;
/// below it are the arm on the left and the leg on the right, each shared by both sides of the body, and between them the
/// inside of mouth and lids.
/// </summary>
internal static class SkinLayout
{
    private const float Floor = 0.28f;

    /// <summary>Takes places of the head bone.</summary>
    public static Vector2 Head(Vector3 p, Vector3 middle)
    {
        var turn = Unwrapping.Turn(new Vector2(p.X, p.Z + 0.005f), new Vector2(middle.X, middle.Z + 0.005f)) / MathF.PI;
        var across = turn * (1.5f - 0.5f * turn * turn) / 2;
        var up = p.Y < 0 ? 0.1f * (1 + p.Y / 0.17f) : 0.1f + 0.9f * p.Y / 0.24f;
        return new Vector2(0.5f - across, Floor + 0.01f + (0.98f - Floor) * up);
    }

    /// <summary>A narrow strip between arm and leg.</summary>
    public static Vector2 Hidden(Vector3 p, float height) => new(0.5f + p.X * 0.5f, height - p.Z + p.Y);

    /// <summary>Takes the axis and the distance along a limb of at most 0.7 m.</summary>
    public static Vector2 Limb(Vector2 round, Vector2 middle, float along, bool isArm) =>
        new((isArm ? 0.25f : 0.75f) + Unwrapping.Turn(round, middle) * 0.07f, 0.01f + 0.25f * Math.Clamp(along / 0.7f, 0, 1));
}
