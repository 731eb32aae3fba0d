namespace Ostrelle.Baker;

/// <summary>Rows of light boards, between pitch and stands and along the upper tiers.</summary>
internal sealed class BoardBuilder
{
    /// <summary>How far the boards of the pitch stand before the front wall.</summary>
    public const float BeforeStands = 3.2f;

    public const float Length = 8;
    private const float Height = 1;

    /// <summary>Between two boards.</summary>
    private const float Gap = 0.04f;

    /// <summary>Flat pieces of a board, so that it can be bent, and darker at one end.</summary>
    private const int Pieces = 6;

    /// <summary>As many as the boards' picture has. In every other one of them, from the first, light letters stand on a dark ground.</summary>
    private const int Strips = 8;

    /// <summary>How far from the goal's middle boards show dark strips only: ball and keeper are to be seen before them.</summary>
    private const float BehindGoal = 9;

    /// <summary>So far those show nothing but their dark ground: one sees the keeper at once.</summary>
    private const float Plain = 7;

    /// <summary>In its lower right corner a dark strip has neither letters nor signs.</summary>
    private static readonly Rect ground = new(0.99f, 0.14f, 0, 0);

    private int count;

    /// <summary>By the names of their objects, so that code can take those away that stand in its picture.</summary>
    public SortedDictionary<string, Builder> Rows { get; } = new(StringComparer.Ordinal);

    /// <summary>Where the row of a stretch begins, in metres along it.</summary>
    public static float StartOf(Stretch stretch) => (stretch.Length - CountOf(stretch) * Length) / 2;

    /// <param name="names">The row's object, or several that share it from left to right.</param>
    public void AddRow(Stretch stretch, float outward, float height, ReadOnlySpan<string> names)
    {
        foreach (var name in names) Rows.TryAdd(name, new Builder());
        for (var i = 0; i < CountOf(stretch); i++)
        {
            var row = Rows[names[i * names.Length / CountOf(stretch)]];
            var middle = stretch.At((StartOf(stretch) + (i + 0.5f) * Length) / stretch.Length, 0);
            var strip = NextStrip();
            var aside = middle.Z > 0 ? MathF.Abs(middle.X) : float.MaxValue;
            if (aside < BehindGoal) strip -= strip % 2;
            var (from, piece) = (StartOf(stretch) + i * Length, (Length - Gap) / Pieces);
            for (var part = 0; part < Pieces; part++)
                AddPiece(row, (way, lean) => stretch.At(way / stretch.Length, outward + lean), from + part * piece, from + (part + 1) * piece, height, aside < Plain ? ground : PieceOf(strip, part));
        }
    }

    /// <summary>Bends boards round a corner, from where the row of one side ends to where the next one's begins.</summary>
    public void AddCorner(Stretch before, Stretch corner, Stretch after, float outward, string name)
    {
        Rows.TryAdd(name, new Builder());
        var (start, bend) = (StartOf(before), corner.LengthAt(outward));
        var length = start + bend + StartOf(after);
        var boards = Math.Max(1, (int)MathF.Round(length / Length));
        var piece = (length / boards - Gap) / Pieces;
        for (var i = 0; i < boards; i++)
        {
            var strip = NextStrip();
            for (var part = 0; part < Pieces; part++)
                AddPiece(Rows[name], At, length * i / boards + part * piece, length * i / boards + (part + 1) * piece, 0, PieceOf(strip, part));
        }

        Vector3 At(float way, float lean) =>
            way < start ? before.At((before.Length - start + way) / before.Length, outward + lean)
            : way < start + bend ? corner.At((way - start) / bend, outward + lean)
            : after.At((way - start - bend) / after.Length, outward + lean);
    }

    /// <summary>Neighbours begin with different ones.</summary>
    private int NextStrip() => count++ * 3 % Strips;

    private static Rect PieceOf(int strip, int part) => new(strip + part * 0.9999f / Pieces, 0, 0.9999f / Pieces, 1);

    /// <summary>They lean back a little. The whole part of the uv tells the shader which strip they begin with.</summary>
    private static void AddPiece(Builder row, Func<float, float, Vector3> at, float from, float to, float height, Rect uvs)
    {
        var (foot, top) = (new Vector3(0, height, 0), new Vector3(0, height + Height, 0));
        var (left, right) = (at(from, 0), at(to, 0));
        var first = row.Quad(left + foot, at(from, 0.12f) + top, at(to, 0.12f) + top, right + foot, Calm(left, height), uvs);
        row.Paint(first + 2, Calm(right, height));
        row.Paint(first + 3, Calm(right, height));
    }

    /// <summary>Boards are dimmer behind the goal, but can still be read.</summary>
    private static Color Calm(Vector3 place, float height)
    {
        if (place.Z < 0 || height > 0) return Color.White;
        var light = 0.8f + 0.2f * Shape.Fade(6, 13, MathF.Abs(place.X));
        return new Color(light * 0.9f, light * 0.95f, MathF.Min(light * 1.1f, 1));
    }

    /// <summary>An odd number, so that one board stands right behind the goal and its neighbours can be read beside the posts.</summary>
    private static int CountOf(Stretch stretch) => ((int)(stretch.Length / Length) - 1) / 2 * 2 + 1;
}
