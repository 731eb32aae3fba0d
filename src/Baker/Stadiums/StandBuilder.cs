namespace Ostrelle.Baker;

/// <summary>Raises tiers along a stretch: concrete, seats, aisles, tunnel mouths, and the people on the seats.</summary>
internal sealed class StandBuilder(StadiumStyle style, int seed)
{
    public const float RowDepth = 0.82f;
    private const float SeatWidth = 0.54f;

    /// <summary>Below it the crowd's shader gives a fan the club's first colour.</summary>
    private const float ClubShirts = 0.62f;

    /// <summary>Below it he gets the second one.</summary>
    private const float SecondShirts = 0.74f;

    /// <summary>From a bearer's feet to the top of his flag, and of the largest that one can hold.</summary>
    private const float FlagReach = 3.6f;
    private const float LargeFlagReach = 5.2f;

    /// <summary>Below it a fan comes to every match, and slow machines draw him too: a few rows that were half empty would look like none.</summary>
    private const float Faithful = 0.2f;

    /// <summary>How many rows look over the fence of an open stadium.</summary>
    public const int OnlookersRows = 3;

    private const int TunnelRow = 5;
    private const int TunnelRows = 5;

    /// <summary>Half the width of the stairs that lead up to a tunnel.</summary>
    private const float HalfStairs = 1.3f;

    /// <summary>Which strokes a digit has: the upper one, clockwise round to the upper left one, and the middle one.</summary>
    private static readonly byte[] digits = [0x3F, 0x06, 0x5B, 0x4F, 0x66, 0x6D, 0x7D, 0x07, 0x7F, 0x6F];

    private readonly Random chance = new(seed + 11);

    /// <summary>The great bowl's few rows leave little to climb: more of them are seats.</summary>
    private readonly (float Block, float Aisle) widths = style.Ring > 0 ? (17, 0.8f) : (13, 1.2f);

    /// <summary>The great bowl has flags enough above its crown.</summary>
    private readonly int fansPerFlag = style.Ring > 0 ? 220 : 90;

    private readonly Sign[] signs = [.. Sign.Of(style)];

    /// <summary>The middles of the ways out: their posts would pierce a flag that waves beside them.</summary>
    private readonly List<Vector3> tunnels = [];

    private int fansSinceFlag;
    private readonly Color shade = (style.Concrete * 0.6f).WithAlpha(1);
    private readonly Color light = style.Snow > 0 ? Alps.Snow : (style.Concrete * 1.2f).WithAlpha(1);

    /// <summary>What hangs above the people: no flag flies into it.</summary>
    public float Ceiling { get; set; } = float.MaxValue;

    public Builder Structure { get; } = new();

    public Builder Seats { get; } = new();

    /// <param name="outward">How far the front wall stands from the line.</param>
    /// <param name="height">The height of the first row.</param>
    /// <param name="gap">From which part of a row to which it lacks its seats: nowhere, unless it is said.</param>
    /// <returns>Where the last row ends.</returns>
    public (float Outward, float Height) AddTier(Stretch stretch, float outward, float height, int rows, Builder fans, Func<int, (float From, float To)>? gap = null)
    {
        // An odd number, or there would be an aisle instead of people behind the goal.
        var blocks = (int)MathF.Round(stretch.LengthAt(rows * RowDepth / 2) / widths.Block) | 1;
        // Where the tier has a gap, there are no rows to lead a tunnel under.
        var hasTunnels = rows > TunnelRow + TunnelRows && (gap?.Invoke(rows - 1) ?? default) == default;
        if (hasTunnels)
            for (var block = 1; block < blocks; block += 2) tunnels.Add(stretch.At((block + 0.5f) / blocks, outward + (TunnelRow + TunnelRows / 2f) * RowDepth, height + TunnelRow * style.Rise));
        for (var row = 0; row < rows; row++)
        {
            var (o, h, tunnelRow) = (outward + row * RowDepth, height + row * style.Rise, hasTunnels ? row - TunnelRow : TunnelRows);
            var (from, to) = gap?.Invoke(row) ?? default;
            if (from > 0) AddRow(stretch, 0, from, o, h, blocks, tunnelRow, fans);
            if (to < 1) AddRow(stretch, to, 1, o, h, blocks, tunnelRow, fans);
        }
        return (outward + rows * RowDepth, height + rows * style.Rise);
    }

    /// <summary>A row from one part of the stretch to another.</summary>
    /// <param name="tunnelRow">Which row this is of those that tunnels open in, from 0. Stairs lead up through those before.</param>
    private void AddRow(Stretch stretch, float start, float end, float outward, float height, int blocks, int tunnelRow, Builder fans)
    {
        Sweep(stretch, start, end, outward, height, outward + RowDepth, height, LitAt(height, style.Concrete));
        Sweep(stretch, start, end, outward + RowDepth, height, outward + RowDepth, height + style.Rise, LitAt(height, shade));
        var aisle = widths.Aisle / 2 / stretch.LengthAt(outward);
        for (var block = 0; block < blocks; block++)
        {
            var (from, to) = (MathF.Max((float)block / blocks + aisle, start), MathF.Min((block + 1f) / blocks - aisle, end));
            if (from >= to) continue;
            if (tunnelRow < TunnelRows && block % 2 == 1)
            {
                var (middle, half) = ((from + to) / 2, (tunnelRow < 0 ? HalfStairs : 1.7f) / stretch.LengthAt(outward));
                AddSeats(stretch, from, middle - half, outward, height, fans);
                AddSeats(stretch, middle + half, to, outward, height, fans);
                if (tunnelRow < 0) AddStep(stretch, middle - half, middle + half, outward, height);
                if (tunnelRow == 0) AddTunnel(stretch, middle, outward, height, $"{seed + 1}{block + 1}");
            }
            else AddSeats(stretch, from, to, outward, height, fans);
        }
        // A half step in each aisle. Those at the ends lie half in the next stretch.
        for (var i = 0; i <= blocks; i++)
        {
            var (from, to) = (MathF.Max((float)i / blocks - aisle, start), MathF.Min((float)i / blocks + aisle, end));
            if (from < to) AddStep(stretch, from, to, outward, height);
        }
    }

    /// <summary>Half as high as a row.</summary>
    private void AddStep(Stretch stretch, float from, float to, float outward, float height)
    {
        Sweep(stretch, from, to, outward + RowDepth / 2, height, outward + RowDepth / 2, height + style.Rise / 2, LitAt(height, light));
        Sweep(stretch, from, to, outward + RowDepth / 2, height + style.Rise / 2, outward + RowDepth, height + style.Rise / 2, LitAt(height, light));
    }

    /// <summary>Closes a tier where the next stretch has none: a wall below the steps of its last aisle, and their rail.</summary>
    /// <param name="end">0 for the stretch's beginning, 1 for its end.</param>
    public void AddSide(Stretch stretch, int end, Vector2 first)
    {
        const float edge = 0.6f;
        var rows = (int)style.Rows;
        Face(0, first.X, 0, first.Y + 0.8f, style.Trim);
        for (var row = 0; row < rows; row++)
        {
            var (near, top) = (first.X + row * RowDepth, first.Y + row * style.Rise);
            Face(near, near + RowDepth, 0, top - edge, style.Trim);
            Face(near, near + RowDepth, top - edge, top, light);
            Face(near + RowDepth / 2, near + RowDepth, top, top + style.Rise / 2, light);
            if (row % 3 == 0) Structure.Tube(On(row, 0), On(row, 1), 0.04f, 4, style.Steel);
        }
        foreach (var height in new[] { 0.55f, 1 }) Structure.Tube(On(0, height), On(rows - 1, height), 0.045f, 5, style.Steel);

        Vector3 On(int row, float up) => stretch.At(end, first.X + (row + 0.25f) * RowDepth, first.Y + row * style.Rise + up);

        void Face(float near, float far, float low, float high, Color color)
        {
            if (end == 0) (near, far) = (far, near);
            Structure.Quad(stretch.At(end, near, low), stretch.At(end, near, high), stretch.At(end, far, high), stretch.At(end, far, low), color);
        }
    }

    /// <summary>A face along a part of the stretch, from a lower or nearer edge to a higher or further one.</summary>
    public void Sweep(Stretch stretch, float from, float to, float outward1, float height1, float outward2, float height2, Color color) =>
        Sweep(Structure, stretch, from, to, outward1, height1, outward2, height2, color, 0);

    private static void Sweep(Builder builder, Stretch stretch, float from, float to, float outward1, float height1, float outward2, float height2, Color color, float repeat)
    {
        var pieces = Math.Max((int)MathF.Ceiling(stretch.Pieces * (to - from) - 0.01f), 1);
        for (var i = 0; i < pieces; i++)
        {
            var (a, b) = (from + (to - from) * i / pieces, from + (to - from) * (i + 1) / pieces);
            var width = repeat > 0 ? MathF.Round(stretch.LengthAt(outward1) * (b - a) / repeat) : 1;
            builder.Quad(stretch.At(a, outward1, height1), stretch.At(a, outward2, height2), stretch.At(b, outward2, height2), stretch.At(b, outward1, height1),
                color, new Rect(0, 0, width, 1));
        }
    }

    /// <summary>The wall before the first row: panels in their frames, lighter towards the lamps.</summary>
    public void AddFront(Stretch stretch, float top, Color color)
    {
        const float width = 1.9f, frame = 0.13f;
        var (count, edge) = ((int)(stretch.LengthAt(0) / width), frame / stretch.LengthAt(0));
        var dark = (color * 0.68f).WithAlpha(1);
        for (var i = 0; i < count; i++)
        {
            var (from, to) = ((float)i / count, (i + 1f) / count);
            Face(from, from + edge, 0, top, dark, dark);
            Face(from + edge, to, top - frame, top, dark, dark);
            Face(from + edge, to, 0, top - frame, (color * 0.6f).WithAlpha(1), (color * 1.25f).WithAlpha(1));
        }

        void Face(float from, float to, float low, float high, Color below, Color above)
        {
            var face = Structure.Quad(stretch.At(from, 0, low), stretch.At(from, 0, high), stretch.At(to, 0, high), stretch.At(to, 0, low), below);
            foreach (var upper in new[] { 1, 2 }) Structure.Paint(face + upper, above);
        }
    }

    /// <summary>It lies on a wall and hangs over its edge.</summary>
    public void AddSnow(Stretch stretch, float outward, float height, float depth)
    {
        const float thick = 0.22f;
        var edge = outward - 0.06f;
        Sweep(stretch, 0, 1, edge, height - 0.06f, edge, height + thick, Alps.Snow);
        Sweep(stretch, 0, 1, edge, height + thick, outward + depth, height + thick, Alps.Snow);
    }

    private void AddSeats(Stretch stretch, float from, float to, float outward, float height, Builder fans)
    {
        Sweep(Seats, stretch, from, to, outward + 0.60f, height + 0.05f, outward + 0.66f, height + 0.52f, LitAt(height, Color.White), SeatWidth);
        var seats = (int)MathF.Round(stretch.LengthAt(outward) * (to - from) / SeatWidth);
        for (var i = 0; i < seats; i++)
        {
            var part = from + (to - from) * (i + 0.5f + (chance.NextSingle() - 0.5f) * 0.3f) / seats;
            var feet = stretch.At(part, outward + 0.38f + (chance.NextSingle() - 0.5f) * 0.12f, height);
            AddFan(fans, feet);
            if (++fansSinceFlag * (0.6f + 0.8f * chance.NextSingle()) <= fansPerFlag) continue;
            // Who would hide something doesn't leave it to his neighbours, or they would all wave beside it.
            fansSinceFlag = 0;
            if (height + FlagReach < Ceiling && IsFree(feet, FlagReach)) AddFlag(fans, feet);
        }
    }

    /// <summary>People without a ticket, who have put up some steps behind the middle of a stretch and look over its fence.</summary>
    public void AddOnlookers(Stretch stretch, float half, float outward, float height, Builder fans)
    {
        for (var row = 0; row < OnlookersRows; row++)
        {
            var top = height + row * style.Rise;
            var middle = stretch.At(0.5f, outward + row * RowDepth, top / 2);
            Structure.Box(middle, Vector3.UnitX * 2 * half, Vector3.UnitY * top, Vector3.UnitZ * RowDepth, shade);
            for (var x = 0.3f - half; x < half - 0.1f; x += SeatWidth * (0.85f + 0.4f * chance.NextSingle()))
                AddFan(fans, middle + new Vector3(x, top / 2, 0.2f * chance.NextSingle()), haste: Faithful);
        }
    }

    /// <summary>Lamps over the pitch leave the upper rows in the dusk.</summary>
    private float LightAt(float height) => float.Lerp(1, style.LastRowLight, Math.Clamp((height - 1.3f) / (style.Rows * style.Rise), 0, 1));

    public Color LitAt(float height, Color color) => (color * LightAt(height)).WithAlpha(1);

    /// <summary>The crowd's shader explains what it reads from a vertex.</summary>
    /// <param name="haste">Up to which part of the crowd he has come, from 0 to 1.</param>
    private void AddFan(Builder fans, Vector3 feet, float haste = 1)
    {
        var (traits, color) = (RandomTraits() * new Vector3(haste, 1, 1), new Color(Shirt(feet), chance.NextSingle(), chance.NextSingle(), style.StandLight * LightAt(feet.Y)));
        var first = fans.Add(feet, traits, new Vector2(0, 0), color);
        fans.Add(feet, traits, new Vector2(0, 1), color);
        fans.Add(feet, traits, new Vector2(1, 1), color);
        fans.Add(feet, traits, new Vector2(1, 0), color);
        fans.Triangle(first, first + 1, first + 2);
        fans.Triangle(first, first + 2, first + 3);
    }

    /// <summary>
    /// Who sings stands together: from afar a stand has fields of the club's two colours, not a grain of many. Behind the goal it
    /// is one, and calm.
    /// </summary>
    private float Shirt(Vector3 feet)
    {
        var (taste, side) = (chance.NextSingle(), MathF.Abs(feet.X));
        // In the great bowl they hold up cards: sashes run over the stands.
        var isSecond = style.Ring > 0 ? Maths.Repeat(side + feet.Z - feet.Y * 1.4f, 11) < 3.6f : Noise.At(feet * 0.17f) < -0.12f;
        if (isSecond && side > 7) return float.Lerp(ClubShirts, SecondShirts, taste);
        return taste < 0.9f ? taste / 0.9f * ClubShirts : taste;
    }

    private void AddFlag(Builder fans, Vector3 feet)
    {
        const int columns = 8;
        // Some are as large as their bearers can hold, where they wave before people and not before what hangs above them.
        var size = MathF.Abs(feet.X) > 9 && feet.Y < 5 && chance.Next(4) == 0 && IsFree(feet, LargeFlagReach) ? 0.3f : 0;
        var (traits, color) = (RandomTraits(), new Color(chance.NextSingle(), chance.NextSingle(), chance.NextSingle(), size));
        for (var x = 0; x <= columns; x++)
        {
            var low = fans.Add(feet, traits, new Vector2((float)x / columns, 0), color);
            fans.Add(feet, traits, new Vector2((float)x / columns, 1), color);
            if (x == 0) continue;
            fans.Triangle(low - 2, low - 1, low + 1);
            fans.Triangle(low - 2, low + 1, low);
        }
        var pole = fans.Add(feet, traits, new Vector2(0, -0.8f), color);
        fans.Add(feet, traits, new Vector2(0, 0), color);
        fans.Add(feet, traits, new Vector2(0.025f, 0), color);
        fans.Add(feet, traits, new Vector2(0.025f, -0.8f), color);
        fans.Triangle(pole, pole + 1, pole + 2);
        fans.Triangle(pole, pole + 2, pole + 3);
    }

    private bool IsFree(Vector3 feet, float height) =>
        !Array.Exists(signs, sign => sign.IsHiddenBy(feet, height)) && !tunnels.Exists(tunnel => Vector3.Distance(tunnel, feet) < height + 1);

    private Vector3 RandomTraits() => new Vector3(chance.NextSingle(), chance.NextSingle(), chance.NextSingle()) * 0.999f;

    /// <summary>A way out under the rows above, with its block's number over it and rails along the stairs before it.</summary>
    private void AddTunnel(Stretch stretch, float part, float outward, float height, string block)
    {
        const float half = 1.3f, high = 2.2f, inside = 1.5f;
        var (away, up) = (stretch.OutwardAt(part), Vector3.UnitY);
        var along = Vector3.Cross(up, away);
        var front = stretch.At(part, outward + 0.1f, height);
        var depth = TunnelRows * RowDepth;
        var (warm, dim) = (Color.Parse("#FFC878"), Color.Parse("#A8632E"));
        foreach (var side in new[] { -1, 1 })
        {
            Structure.Box(front + along * (side * (half + 0.15f)) + away * (depth / 2) + up * 1.2f, along * 0.3f, up * 2.6f, away * depth, style.Trim);
            var (low, far) = (front + along * (side * (half - 0.01f)), away * inside);
            var (near, end) = side < 0 ? (low, low + far) : (low + far, low);
            Structure.Quad(near, near + up * high, end + up * high, end, Color.Lerp(dim, warm, 0.4f));
            AddRail(stretch.At(part, outward - TunnelRow * RowDepth, height - TunnelRow * style.Rise) + along * (side * HalfStairs), front + along * (side * HalfStairs));
        }
        Structure.Box(front + away * (depth / 2) + up * (high + 0.3f), along * 2 * (half + 0.3f), up * 0.6f, away * depth, style.Trim, hasFloor: true);
        AddNumber(block, front - away * 0.02f + up * (high + 0.08f), along);
        // A lamp inside lights the passage.
        var back = front + away * inside;
        var wall = Structure.Quad(back - along * half, back - along * half + up * high, back + along * half + up * high, back + along * half, dim);
        foreach (var corner in new[] { 1, 2 }) Structure.Paint(wall + corner, warm);
        Structure.Box(back + up * (high - 0.15f) - away * 0.1f, along * 1.6f, up * 0.14f, away * 0.2f, Color.Parse("#FFF3D0"), hasFloor: true);
    }

    private void AddRail(Vector3 from, Vector3 to)
    {
        const int posts = 4;
        var up = Vector3.UnitY;
        Structure.Tube(from + up, to + up, 0.05f, 5, style.Steel);
        for (var i = 0; i < posts; i++)
        {
            var foot = Vector3.Lerp(from, to, i / (posts - 1f));
            Structure.Tube(foot, foot + up, 0.04f, 4, style.Steel);
        }
    }

    /// <param name="foot">Below its middle.</param>
    private void AddNumber(string number, Vector3 foot, Vector3 along)
    {
        const float wide = 0.28f, high = 0.46f, thick = 0.09f, apart = 0.4f;
        for (var i = 0; i < number.Length; i++)
        {
            var left = (i - (number.Length - 1) / 2f) * apart - wide / 2;
            Rect[] strokes =
            [
                new(0, high - thick, wide, thick), new(wide - thick, high / 2, thick, high / 2), new(wide - thick, 0, thick, high / 2), new(0, 0, wide, thick),
                new(0, 0, thick, high / 2), new(0, high / 2, thick, high / 2), new(0, (high - thick) / 2, wide, thick),
            ];
            foreach (var (bit, stroke) in strokes.Index())
            {
                if ((digits[number[i] - '0'] >> bit & 1) == 0) continue;
                var (corner, x, y) = (foot + along * (left + stroke.X) + Vector3.UnitY * stroke.Y, along * stroke.Width, Vector3.UnitY * stroke.Height);
                Structure.Quad(corner, corner + y, corner + x + y, corner + x, Color.White);
            }
        }
    }
}
