namespace Ostrelle.Baker;

/// <summary>What stands behind and above the rows: walls, roofs with their girders, gantries and masts of floodlights.</summary>
/// <param name="glows">Gets the places of the floodlights and where they shine.</param>
/// <param name="banks">Gets the floodlights above the goal, each bank by itself: they are switched on before the player's eyes.</param>
internal sealed class RoofBuilder(StadiumStyle style, Builder structure, Builder lamps, List<(Vector3 Place, Vector3 Toward)> glows, List<LampBank> banks)
{
    /// <summary>Three stripes each, side by side or one below the other, in the order in which they hang: no two alike are neighbours.</summary>
    private static readonly (bool IsUpright, string Colors)[] nations =
    [
        (false, "#1B1B1E #D8232E #FFC82E"), (false, "#8CC4F0 #F4F4F0 #8CC4F0"), (true, "#1E8A4C #F4F4F0 #D2303A"), (false, "#D0202E #FFC82E #D0202E"), (true, "#2348A8 #F4F4F0 #DC3038"), (false, "#F08A30 #F4F4F0 #1E8A4C"),
        (true, "#1B1B1E #FFD23C #E03038"), (false, "#D8303C #F4F4F0 #2850B0"), (true, "#1E9A5A #F4F4F0 #1E9A5A"), (false, "#FFD23C #2850B0 #D8303C"), (true, "#1E9A5A #F4F4F0 #F08A30"),
    ];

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
    /// The rim of the great bowl. It is low behind the goal, so that whoever kicks sees its shining edge, the floodlights above it
    /// and the night beyond, and rises to the sides.
    /// </summary>
    /// <param name="top">Where the last row ends, at each part of the stretch.</param>
    /// <param name="flags">Gets those of the nations, on poles between the lamps.</param>
    /// <param name="halos">Gets the lamps' glare.</param>
    /// <param name="beams">Gets their light in the haze.</param>
    public void AddCrown(Stretch stretch, Func<float, (float Outward, float Height)> top, Builder flags, Builder halos, Builder beams)
    {
        const float edge = 1.7f, front = -1.4f, back = 4;
        var pieces = (int)(stretch.LengthAt(0) / 3);
        for (var i = 0; i < pieces; i++)
        {
            var (a, b) = ((float)i / pieces, (i + 1f) / pieces);
            Strip(structure, a, b, 0, -0.5f, 0, edge, style.Trim);
            Strip(structure, a, b, back, edge, front, edge, dark);
            Strip(lamps, a, b, front, edge, front, edge + 0.24f, Color.Parse("#FFB84A"));
            Strip(structure, a, b, front, edge + 0.24f, front + 0.1f, edge + 0.6f, (style.Trim * 1.6f).WithAlpha(1));
            Strip(structure, a, b, front + 0.1f, edge + 0.6f, back, edge + 0.8f, sheet);
            Strip(structure, a, b, back, edge + 0.8f, back, -9, (style.Concrete * 0.6f).WithAlpha(1));
        }
        var banks = (int)MathF.Round(stretch.LengthAt(4) / 7.5f);
        for (var i = 0; i < banks; i++)
        {
            var part = (i + 0.5f) / banks;
            var (place, facing) = (At(part, front + 0.4f, edge + 1.45f), Facing(stretch, part));
            foreach (var side in new[] { -1.2f, 1.2f }) structure.Tube(place + facing.Ahead * side - Vector3.UnitY * 1.1f, place + facing.Ahead * side, 0.07f, 5, steel);
            AddLamps(place, facing, 4, 1);
            AddGlare(halos, place - facing.Outward * 0.6f, facing.Ahead);
            AddBeam(beams, place, -facing.Outward * 17 - Vector3.UnitY * 6.5f, facing.Ahead, Maths.Repeat(i * 0.38f, 1));
            var pole = (float)i / banks;
            AddFlag(flags, At(pole, front + 0.5f, edge + 0.5f), Facing(stretch, pole).Ahead);
        }

        Vector3 At(float part, float outward, float height) => stretch.At(part, top(part).Outward + outward, top(part).Height + height);

        // Seen from below and from the pitch where it goes inward or up, else from above.
        void Strip(Builder builder, float a, float b, float outward1, float height1, float outward2, float height2, Color color) =>
            builder.Quad(At(a, outward1, height1), At(a, outward2, height2), At(b, outward2, height2), At(b, outward1, height1), color, new Rect(0.3f, 0.3f, 0.4f, 0.4f));
    }

    /// <summary>A bright lamp blinds: it has a soft ring, and a streak as in a lens.</summary>
    private static void AddGlare(Builder halos, Vector3 lamp, Vector3 along)
    {
        foreach (var (width, height, light) in new[] { (6f, 5f, 0.4f), (11f, 0.6f, 0.3f), (1f, 4f, 0.2f) }) AddHalo(halos, lamp, along, width, height, light);
    }

    private static void AddHalo(Builder halos, Vector3 middle, Vector3 along, float width, float height, float light)
    {
        var (x, y) = (along * width / 2, Vector3.UnitY * height / 2);
        halos.Quad(middle - x - y, middle - x + y, middle + x + y, middle + x - y, Color.Parse("#FFF0D8").WithAlpha(light));
    }

    /// <summary>Half of a soft dot, drawn out and spread. It passes above the heads below, where it would end at a sharp edge.</summary>
    /// <param name="rhythm">When it swings, from 0 to 1.</param>
    private static void AddBeam(Builder beams, Vector3 lamp, Vector3 way, Vector3 along, float rhythm)
    {
        const int pieces = 5;
        const float swing = 9;
        for (var i = 0; i <= pieces; i++)
        {
            var part = (float)i / pieces;
            var first = Add(part, 0);
            Add(part, 1);
            if (i == 0) continue;
            beams.Triangle(first - 2, first - 1, first + 1);
            beams.Triangle(first - 2, first + 1, first);
        }

        int Add(float part, int side) => beams.Add(lamp + way * part + along * ((2 * side - 1) * (1.4f + 2.6f * part)), along * (swing * part),
            new Vector2(side, 0.5f + 0.48f * MathF.Pow(part, 1.4f)), new Color(rhythm, 1, 1, 0.6f));
    }

    /// <summary>In nine fields of four corners, whose outer ones flutter most. No higher than the lamps beside it, or the kick's picture would cut it.</summary>
    /// <param name="middle">Of its lower edge; its pole stands beside it.</param>
    private void AddFlag(Builder flags, Vector3 middle, Vector3 along)
    {
        const float pole = 1.5f, width = 0.62f, height = 0.4f;
        var number = flags.Count / (9 * 4);
        var foot = middle - along * (1.5f * width);
        var nation = nations[number % nations.Length];
        var colors = Array.ConvertAll(nation.Colors.Split(' '), Color.Parse);
        structure.Tube(foot, foot + Vector3.UnitY * pole, 0.05f, 4, steel);
        for (var x = 0; x < 3; x++)
            for (var y = 0; y < 3; y++)
            {
                var (color, low) = (colors[nation.IsUpright ? x : y], pole - (y + 1) * height);
                var first = Add(x, low, color);
                Add(x, low + height, color);
                Add(x + 1, low + height, color);
                Add(x + 1, low, color);
                flags.Triangle(first, first + 1, first + 2);
                flags.Triangle(first, first + 2, first + 3);
            }

        int Add(int column, float up, Color color) =>
            flags.Add(foot + along * (column * width) + Vector3.UnitY * up, Vector3.UnitY, new Vector2(number * 0.37f - column * 0.02f, column * 0.12f), color);
    }

    /// <summary>A long frame of floodlights on masts behind the last row.</summary>
    public void AddGantry(Stretch stretch, float outward, float height, float reach)
    {
        var (count, isBank) = (Math.Max((int)(stretch.Length * reach / 7), 1), stretch.Outward.Z > 0);
        for (var i = 0; i <= count; i++)
        {
            var part = PartOf(i);
            structure.Tube(stretch.At(part, outward), stretch.At(part, outward, height), 0.13f, 8, steel);
            if (i < count) AddLamps(stretch.At(PartOf(i + 0.5f), outward - 0.1f, height - 0.4f), stretch, 5, 1, isBank);
        }
        foreach (var bar in new[] { height, height - 0.85f })
            structure.Tube(stretch.At(PartOf(0), outward, bar), stretch.At(PartOf(count), outward, bar), 0.08f, 6, steel);

        float PartOf(float i) => 0.5f + (i / count - 0.5f) * reach;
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

    private void Face(Stretch stretch, float a, float b, float outward1, float height1, float outward2, float height2, Color color) => structure.Quad(
        stretch.At(a, outward1, height1), stretch.At(a, outward2, height2), stretch.At(b, outward2, height2), stretch.At(b, outward1, height1), color);

    /// <summary>Which way things look that hang at a part of a stretch.</summary>
    private static Stretch Facing(Stretch stretch, float part) =>
        new(stretch.At(part, 0), Vector3.Cross(Vector3.UnitY, stretch.OutwardAt(part)), stretch.OutwardAt(part), 0, 0);

    private void AddLamps(Vector3 middle, Stretch facing, int columns, int rows, bool isBank = false)
    {
        var (glass, halo) = (isBank ? new Builder() : lamps, new Builder());
        var (along, toward) = (facing.Ahead, -facing.Outward);
        // They look down on the pitch.
        var up = Maths.Direction(Vector3.UnitY + toward * 0.5f);
        for (var y = 0; y < rows; y++)
            for (var x = 0; x < columns; x++)
            {
                var place = middle + along * ((x - (columns - 1) / 2f) * 1.15f) + Vector3.UnitY * ((y - (rows - 1) / 2f) * 1.2f) + toward * 0.15f;
                glass.Quad(place - along * 0.45f - up * 0.4f, place - along * 0.45f + up * 0.4f, place + along * 0.45f + up * 0.4f, place + along * 0.45f - up * 0.4f, Color.White);
                structure.Box(place - toward * 0.22f, along * 1.0f, up * 0.9f, toward * 0.3f, dark);
                // Before a bright sky it takes more to drown the frames.
                if (isBank) AddHalo(halo, place + toward * 0.4f, along, 2.4f, 2.4f, 0.5f);
            }
        if (isBank)
        {
            AddGlare(halo, middle + toward * 0.6f, along);
            banks.Add(new LampBank(glass, halo));
        }
        else if (style.Ring == 0) glows.Add((middle + toward * 0.6f, toward));
    }
}

/// <param name="Halo">Their glare.</param>
internal sealed record LampBank(Builder Lamps, Builder Halo);
