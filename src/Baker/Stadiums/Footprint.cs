namespace Ostrelle.Baker;

/// <summary>
/// The line on which the front of the stands runs: up the left side, round behind the goal, down the right side.
/// Things further out follow the same line in a wider turn.
/// </summary>
internal sealed class Footprint
{
    /// <param name="side">How far the front stands from the middle of the pitch.</param>
    /// <param name="end">How far behind the goal line.</param>
    /// <param name="length">How far the sides reach back along the pitch.</param>
    public Footprint(float side, float end, float corner, float length)
    {
        Left = new Stretch(new Vector3(-side, 0, -length), Vector3.UnitZ, -Vector3.UnitX, length + end - corner, 0);
        End = new Stretch(new Vector3(corner - side, 0, end), Vector3.UnitX, Vector3.UnitZ, 2 * (side - corner), 0);
        Right = new Stretch(new Vector3(side, 0, end - corner), -Vector3.UnitZ, Vector3.UnitX, length + end - corner, 0);
        var leftCorner = new Stretch(new Vector3(corner - side, 0, end - corner), Vector3.UnitZ, -Vector3.UnitX, 0, corner);
        var rightCorner = new Stretch(new Vector3(side - corner, 0, end - corner), Vector3.UnitX, Vector3.UnitZ, 0, corner);
        All = [Left, leftCorner, End, rightCorner, Right];
    }

    public Stretch Left { get; }

    public Stretch End { get; }

    public Stretch Right { get; }

    public IReadOnlyList<Stretch> All { get; }
}

/// <summary>A straight piece of the line, or a quarter of a circle to the right.</summary>
/// <param name="Start">Where a straight piece begins; the centre of a round one.</param>
/// <param name="Corner">The circle's radius, 0 for a straight piece.</param>
internal sealed record Stretch(Vector3 Start, Vector3 Ahead, Vector3 Outward, float Length, float Corner)
{
    public bool IsRound => Corner > 0;

    /// <summary>How many flat pieces stand for it.</summary>
    public int Pieces => IsRound ? 8 : 1;

    public float LengthAt(float outward) => IsRound ? MathF.PI / 2 * (Corner + outward) : Length;

    /// <summary>The direction away from the pitch, at a part of the way from 0 to 1.</summary>
    public Vector3 OutwardAt(float part)
    {
        if (!IsRound) return Outward;
        var (sin, cos) = MathF.SinCos(part * MathF.PI / 2);
        return Outward * cos + Ahead * sin;
    }

    public Vector3 At(float part, float outward, float height = 0)
    {
        var place = IsRound ? Start + OutwardAt(part) * (Corner + outward) : Start + Ahead * (Length * part) + Outward * outward;
        return place with { Y = height };
    }
}
