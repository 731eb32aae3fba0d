namespace Ostrelle.Baker;

/// <summary>Walls and a roof on girders over a whole ground, with rows of lamps below them.</summary>
internal static class Hall
{
    private const float Height = 11.5f;
    private const float Girders = 8;

    /// <summary>How far to both sides of the goal its walls have windows instead of banners.</summary>
    public const float WindowsReach = 11.5f;

    public const float BannersTop = 10;
    public const float BannersWidth = 8.4f;

    /// <summary>Below it flags may wave, and the banners can be read.</summary>
    public const float BannersFoot = BannersTop - BannersWidth / 4;

    /// <summary>The middle of the outermost windows.</summary>
    public const float FanPlace = 10.4f;

    /// <summary>How far its walls stand behind the front of the stands.</summary>
    public static float DepthOf(StadiumStyle style) => (int)style.Rows * StandBuilder.RowDepth + 1.5f;

    /// <param name="halos">Gets what the lamps light of the dusty air.</param>
    public static Builder Build(StadiumStyle style, Footprint footprint, Builder lamps, Builder halos)
    {
        var hall = new Builder();
        var deep = DepthOf(style);
        foreach (var stretch in footprint.All) AddWall(stretch);

        var (side, near, far) = (style.PitchWidth / 2 + style.SideRoom + deep, style.EndRoom + deep, -style.PitchLength - style.EndRoom - deep);
        hall.Quad(new(-side, Height, near), new(-side, Height, far), new(side, Height, far), new(side, Height, near), (style.Steel * 0.22f).WithAlpha(1));
        for (var z = near - 2; z > far; z -= Girders)
        {
            foreach (var drop in new[] { 0.2f, 1.3f }) hall.Tube(new(-side, Height - drop, z), new(side, Height - drop, z), 0.1f, 6, style.Steel);
            for (var x = -side; x < side; x += 2.4f) hall.Tube(new(x, Height - 1.3f, z), new(x + 1.2f, Height - 0.2f, z), 0.05f, 4, style.Steel);
            // The banners on the end walls are to be read.
            if (MathF.Min(near - z, z - far) > Girders) AddPennants(new Vector3(-side, Height - 1.4f, z), new Vector3(side, Height - 1.4f, z));
            AddBearings(z);
        }
        for (var z = near - 2 - Girders; z > far; z -= 2 * Girders)
            for (var x = -4; x <= 4; x++) AddLamp(new Vector3(x * 9, Height - 2.4f, z));
        AddWindows(footprint.End);
        AddWindows(footprint.FarEnd);
        return hall;

        // The shades of the lamps leave its top in the dark.
        void AddWall(Stretch stretch)
        {
            for (var i = 0; i < stretch.Pieces; i++)
            {
                var (a, b) = ((float)i / stretch.Pieces, (i + 1f) / stretch.Pieces);
                var wall = hall.Quad(stretch.At(a, deep, 5), stretch.At(a, deep, Height), stretch.At(b, deep, Height), stretch.At(b, deep, 5), (style.Seats * 1.1f).WithAlpha(1));
                foreach (var upper in new[] { 1, 2 }) hall.Paint(wall + upper, (style.Seats * 0.3f).WithAlpha(1));
            }
        }

        // Both ends of a girder rest on something: in the round corners on pillars, above the banners on corbels.
        void AddBearings(float z)
        {
            var radius = style.Corner + deep;
            var into = MathF.Max(radius - MathF.Min(near - z, z - far), 0);
            var (x, foot) = (side - radius + MathF.Sqrt(radius * radius - into * into), into > 0 ? 5 : BannersTop + 0.1f);
            foreach (var end in new[] { -x, x })
                hall.Box(new Vector3(end, (Height + foot) / 2, z), Vector3.UnitX * 0.7f, Vector3.UnitY * (Height - foot), Vector3.UnitZ * 0.7f, (style.Steel * 0.6f).WithAlpha(1), hasFloor: true);
        }

        // Small flags from girder to girder, in the colours of the house.
        void AddPennants(Vector3 from, Vector3 to)
        {
            Color[] colors = [style.Seats, Color.Parse("#F4E9CF"), style.Steel, Color.Parse("#2F7F78")];
            const int bows = 6, flags = 16;
            for (var i = 0; i < bows * flags; i++)
            {
                var (a, b) = (Hang(i), Hang(i + 0.8f));
                hall.Quad((a + b) / 2 - Vector3.UnitY * 0.55f, a, b, (a + b) / 2 - Vector3.UnitY * 0.55f, colors[i % colors.Length]);
            }

            Vector3 Hang(float i) => Vector3.Lerp(from, to, i / (bows * flags)) - Vector3.UnitY * (0.9f * MathF.Abs(MathF.Sin(MathF.PI * i / flags)));
        }

        // High panes above the goal, with the evening behind them.
        void AddWindows(Stretch stretch)
        {
            var count = (int)(stretch.Length / 3.4f);
            for (var i = 0; i < count; i++)
            {
                if (MathF.Abs(stretch.At((i + 0.5f) / count, 0).X) > WindowsReach) continue;
                var (a, b) = ((i + 0.14f) / count, (i + 0.86f) / count);
                Pane(hall, a - 0.06f / count, b + 0.06f / count, 8.4f, 10.2f, 0.03f, (style.Concrete * 0.45f).WithAlpha(1));
                for (var part = 0; part < 3; part++)
                {
                    var pane = Pane(lamps, float.Lerp(a, b, part / 3f + 0.02f), float.Lerp(a, b, (part + 1) / 3f - 0.02f), 8.5f, 10.1f, 0.06f, Color.Parse("#BF8232"));
                    foreach (var upper in new[] { 1, 2 }) lamps.Paint(pane + upper, Color.Parse("#785066"));
                }
            }

            int Pane(Builder builder, float from, float to, float low, float high, float lift, Color color) => builder.Quad(
                stretch.At(from, deep - lift, low), stretch.At(from, deep - lift, high), stretch.At(to, deep - lift, high), stretch.At(to, deep - lift, low), color, new Rect(0.3f, 0.3f, 0.4f, 0.4f));
        }

        // A shade on a rod, and a cone of light below it.
        void AddLamp(Vector3 place)
        {
            hall.Tube(place + Vector3.UnitY * 0.4f, place + Vector3.UnitY * 1.4f, 0.03f, 3, style.Steel);
            hall.Cone(place, 0.85f, 0.6f, 10, style.Seats);
            lamps.Ball(place, new Vector3(0.72f, 0.16f, 0.72f), 10, 2, Color.Parse("#FFE2B0"), new Vector2(0.5f));
            Shine(0.6f, 1.4f, -0.8f, 1.4f, 0.35f, new Rect(0, 0, 1, 1));
            // In pieces, or its edges would bend.
            const int pieces = 3;
            for (var i = 0; i < pieces; i++)
            {
                var (from, to) = ((float)i / pieces, (i + 1f) / pieces);
                Shine(-0.1f - 4 * from, 0.7f + 1.3f * from, -0.1f - 4 * to, 0.7f + 1.3f * to, 0.26f, new Rect(0, 0.5f + 0.5f * to, 1, 0.5f * (from - to)));
            }

            void Shine(float top, float topHalf, float foot, float footHalf, float light, Rect part)
            {
                var (low, high, x) = (place + Vector3.UnitY * foot, place + Vector3.UnitY * top, Vector3.UnitX);
                halos.Quad(low - x * footHalf, high - x * topHalf, high + x * topHalf, low + x * footHalf, Color.Parse("#FFD79A").WithAlpha(light), part);
            }
        }
    }
}
