namespace Ostrelle.Baker;

/// <summary>
/// The line on which the front of the stands runs: a rectangle with round corners about the pitch. Things further out
/// follow the same line in a wider turn.
/// </summary>
internal sealed class Footprint
{
    public Footprint(StadiumStyle style)
    {
        var (side, end, corner, length) = (style.PitchWidth / 2 + style.SideRoom, style.EndRoom, style.Corner, style.PitchLength);
        var (x, near, far) = (side - corner, end - corner, corner - end - length);
        Left = new Stretch(new Vector3(-side, 0, far), Vector3.UnitZ, -Vector3.UnitX, near - far, 0);
        End = new Stretch(new Vector3(-x, 0, end), Vector3.UnitX, Vector3.UnitZ, 2 * x, 0);
        Right = new Stretch(new Vector3(side, 0, near), -Vector3.UnitZ, Vector3.UnitX, near - far, 0);
        FarEnd = new Stretch(new Vector3(x, 0, -end - length), -Vector3.UnitX, -Vector3.UnitZ, 2 * x, 0);
        All =
        [
            Left, Left with { Start = new Vector3(-x, 0, near), Length = 0, Corner = corner },
            End, End with { Start = new Vector3(x, 0, near), Length = 0, Corner = corner },
            Right, Right with { Start = new Vector3(x, 0, far), Length = 0, Corner = corner },
            FarEnd, FarEnd with { Start = new Vector3(-x, 0, far), Length = 0, Corner = corner },
        ];
    }

    public Stretch Left { get; }

    public Stretch End { get; }

    public Stretch Right { get; }

    public Stretch FarEnd { get; }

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

    /// <summary>A part of a straight piece.</summary>
    public Stretch Cut(float from, float to) => this with { Start = At(from, 0), Length = Length * (to - from) };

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
