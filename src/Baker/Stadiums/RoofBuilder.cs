namespace Ostrelle.Baker;

/// <summary>What stands behind and above the rows: walls, roofs with their girders, gantries and masts of floodlights.</summary>
/// <param name="glows">Gets the places of the floodlights and where they shine.</param>
/// <param name="banks">Gets the floodlights above the goal, each bank by itself: they are switched on before the player's eyes.</param>
internal sealed class RoofBuilder(StadiumStyle style, Builder structure, Builder lamps, List<(Vector3 Place, Vector3 Toward)> glows, List<LampBank> banks)
{
    private readonly Color steel = style.Steel;
    private readonly Color sheet = (style.Steel * 0.45f).WithAlpha(1);
    private readonly Color dark = (style.Steel * 0.35f).WithAlpha(1);

    /// <summary>A wall behind the last row.</summary>
    public void AddWall(Stretch stretch, float outward, float from, float to, Color color)
    {
        for (var i = 0; i < stretch.Pieces; i++)
        {
            var (a, b) = ((float)i / stretch.Pieces, (i + 1f) / stretch.Pieces);
            structure.Quad(stretch.At(a, outward, from), stretch.At(a, outward, to), stretch.At(b, outward, to), stretch.At(b, outward, from), color);
            structure.Quad(stretch.At(a, outward, to), stretch.At(a, outward + 0.5f, to), stretch.At(b, outward + 0.5f, to), stretch.At(b, outward, to), steel);
            structure.Quad(stretch.At(b, outward + 0.5f, 0), stretch.At(b, outward + 0.5f, to), stretch.At(a, outward + 0.5f, to), stretch.At(a, outward + 0.5f, 0), color);
        }
    }

    /// <summary>A roof that rises towards the pitch, on girders, with lamps along its edge.</summary>
    public void AddRoof(Stretch stretch, float back, float front, float height, float rise)
    {
        var (top, pieces) = (height + rise, stretch.Pieces);
        for (var i = 0; i < pieces; i++)
        {
            var (a, b) = ((float)i / pieces, (i + 1f) / pieces);
            // Seen from above where it goes outward, else from below.
            Face(stretch, a, b, back, height, front, top, dark);
            Face(stretch, a, b, front, top + 0.5f, back, height + 0.5f, sheet);
            Face(stretch, a, b, front, top - 0.1f, front, top + 0.9f, steel);
        }
        var girders = stretch.IsRound ? pieces / 2 : (int)(stretch.Length / 9);
        for (var i = 0; i <= girders; i++)
        {
            var part = (float)i / girders;
            var (from, to, away) = (stretch.At(part, back, height - 0.3f), stretch.At(part, front, top - 0.3f), stretch.OutwardAt(part));
            var along = Vector3.Cross(Vector3.UnitY, away);
            structure.Box((from + to) / 2, along * 0.35f, Vector3.UnitY * 0.6f, to - from, steel, hasFloor: true);
            structure.Box((from + to) / 2 + Vector3.UnitY * 0.9f, along * 0.2f, Vector3.UnitY * 0.22f, to - from, steel);
            structure.Box(stretch.At(part, back + 0.3f, height / 2), along * 0.6f, Vector3.UnitY * height, away * 0.6f, steel);
            if (i < girders) AddLamps(stretch.At(part + 0.5f / girders, front - 0.2f, top + 1.3f), Facing(stretch, part + 0.5f / girders), 4, 1);
        }
    }

    /// <summary>
    /// The rim of the great bowl. It is low and bends back, so that whoever kicks sees its shining edge, and the floodlights above it.
    /// </summary>
    /// <param name="halos">Gets the lamps' beams in the haze.</param>
    public void AddCrown(Stretch stretch, float outward, float height, Builder halos)
    {
        var (edge, front, back) = (height + 2.1f, outward - 1.4f, outward + 4);
        AddWall(stretch, outward, height, edge + 1, dark);
        for (var i = 0; i < stretch.Pieces; i++)
        {
            var (a, b) = ((float)i / stretch.Pieces, (i + 1f) / stretch.Pieces);
            lamps.Quad(stretch.At(a, front, edge), stretch.At(a, front, edge + 0.28f), stretch.At(b, front, edge + 0.28f), stretch.At(b, front, edge), Color.Parse("#FFC96A"), new Rect(0.3f, 0.3f, 0.4f, 0.4f));
            Face(stretch, a, b, front, edge + 0.28f, front + 0.1f, edge + 0.55f, steel);
            Face(stretch, a, b, front + 0.1f, edge + 0.55f, back, edge + 3.2f, (style.Trim * 1.8f).WithAlpha(1));
            Face(stretch, a, b, back, edge + 3, front, edge, dark);
        }
        var banks = (int)MathF.Round(stretch.LengthAt(outward) / 8);
        for (var i = 0; i < banks; i++)
        {
            var part = (i + 0.5f) / banks;
            structure.Tube(stretch.At(part, front, edge + 0.5f), stretch.At(part, back, edge + 3.4f), 0.16f, 6, steel);
            var (place, facing) = (stretch.At(part, front + 0.4f, edge + 1.5f), Facing(stretch, part));
            AddLamps(place, facing, 4, 1);
            AddBeam(halos, place, -facing.Outward * 6 - Vector3.UnitY * 11 + facing.Ahead * (6 * MathF.Sin(i * 2.4f)), facing.Ahead);
        }
    }

    /// <summary>Half of a soft dot, drawn out and spread.</summary>
    private static void AddBeam(Builder halos, Vector3 lamp, Vector3 way, Vector3 along)
    {
        const int pieces = 4;
        for (var i = 0; i < pieces; i++)
        {
            var (from, to) = ((float)i / pieces, (i + 1f) / pieces);
            halos.Quad(At(to, -1), At(from, -1), At(from, 1), At(to, 1), Color.Parse("#BFD2FF").WithAlpha(0.85f), new Rect(0, 0.5f + to * to * 0.45f, 1, (from * from - to * to) * 0.45f));
        }

        Vector3 At(float part, float side) => lamp + way * part + along * (side * (1.1f + 2.6f * part));
    }

    /// <summary>A long frame of floodlights behind the last row.</summary>
    public void AddGantry(Stretch stretch, float outward, float from, float to, float reach)
    {
        var count = Math.Max((int)(stretch.Length * reach / 7), 1);
        for (var i = 0; i <= count; i++)
        {
            var part = 0.5f + ((float)i / count - 0.5f) * reach;
            structure.Tube(stretch.At(part, outward, from), stretch.At(part, outward, to), 0.13f, 8, steel);
            structure.Tube(stretch.At(part, outward + 2, from), stretch.At(part, outward, to), 0.09f, 6, steel);
            var lights = stretch.At(part + reach / count / 2, outward - 0.1f, to - 0.4f);
            if (i < count && !IsBehindScreen(lights)) AddLamps(lights, stretch, 5, 1, isBank: stretch.Outward.Z > 0);
        }
        foreach (var height in new[] { to, to - 0.85f })
            structure.Tube(stretch.At(0.5f - reach / 2, outward, height), stretch.At(0.5f + reach / 2, outward, height), 0.08f, 6, steel);
    }

    /// <summary>A tall mast that leans over the corner of the ground.</summary>
    public void AddMast(Stretch corner, float outward, float height)
    {
        var (foot, head) = (corner.At(0.5f, outward), corner.At(0.5f, outward - 3, height));
        structure.Tube(foot, head, 0.55f, 10, steel);
        var facing = Facing(corner, 0.5f);
        structure.Box(head + facing.Outward * 0.4f, facing.Ahead * 8.6f, Vector3.UnitY * 6.6f, facing.Outward * 0.3f, dark);
        AddLamps(head, facing, 7, 5);
    }

    /// <summary>They would outshine it.</summary>
    private bool IsBehindScreen(Vector3 lights) => style.Screen > 0 && lights.Z > 0 && MathF.Abs(lights.X + style.Screen) < Life.BigScreenWidth / 2 + 3;

    private void Face(Stretch stretch, float a, float b, float outward1, float height1, float outward2, float height2, Color color) => structure.Quad(
        stretch.At(a, outward1, height1), stretch.At(a, outward2, height2), stretch.At(b, outward2, height2), stretch.At(b, outward1, height1), color);

    /// <summary>Which way things look that hang at a part of a stretch.</summary>
    private static Stretch Facing(Stretch stretch, float part) =>
        new(stretch.At(part, 0), Vector3.Cross(Vector3.UnitY, stretch.OutwardAt(part)), stretch.OutwardAt(part), 0, 0);

    private void AddLamps(Vector3 middle, Stretch facing, int columns, int rows, bool isBank = false)
    {
        var glass = isBank ? new Builder() : lamps;
        var (along, toward) = (facing.Ahead, -facing.Outward);
        // They look down on the pitch.
        var up = Maths.Direction(Vector3.UnitY + toward * 0.5f);
        for (var y = 0; y < rows; y++)
            for (var x = 0; x < columns; x++)
            {
                var place = middle + along * ((x - (columns - 1) / 2f) * 1.15f) + Vector3.UnitY * ((y - (rows - 1) / 2f) * 1.2f) + toward * 0.15f;
                glass.Quad(place - along * 0.45f - up * 0.4f, place - along * 0.45f + up * 0.4f, place + along * 0.45f + up * 0.4f, place + along * 0.45f - up * 0.4f, Color.White);
                structure.Box(place - toward * 0.22f, along * 1.0f, up * 0.9f, toward * 0.3f, dark);
            }
        if (isBank) banks.Add(new LampBank(glass, middle + toward * 0.6f, toward));
        else glows.Add((middle + toward * 0.6f, toward));
    }
}

/// <param name="Place">Where it glows.</param>
internal sealed record LampBank(Builder Lamps, Vector3 Place, Vector3 Toward);
