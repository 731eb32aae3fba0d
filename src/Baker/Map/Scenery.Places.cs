/*
 * Builds the stalls, lights, boats, rides and large sights of a city, and the flat plates, pitch
 * lines and masts they share with the court. What stands still goes into clay, the slice of the
 * current cell, at its place in the world. The boat and the wheel are modelled round zero in a
 * Clay of their own and handed to Movers with the place where they belong. At night lanterns and
 * masts also enter Lamps, so a builder that calls them adds light as well as shape.
 */
namespace Ostrelle.Baker;

internal sealed partial class Scenery
{
    private void AddStall(Vector3 foot)
    {
        var (turn, color) = (Range(-25, 25), Pick(cloth));
        var (x, z) = Clay.Axes(turn);
        clay.Box(foot, new Vector3(2.6f, 0.9f, 1.2f), turn, bark * 1.2f);
        // The four offsets are -0.93, -0.31, 0.31 and 0.93, centred on the counter. At 0.95 the
        // goods lie just above its top, which is at 0.9.
        for (var i = 0; i < 4; i++) AddPlate(foot + x * (i * 0.62f - 0.93f) + z * -0.25f + Vector3.UnitY * 0.95f, 0.5f, 0.55f, Pick(goods));
        // The cloth starts 0.7 behind the middle at height 2.6 and ends 1.1 before it at 1.9.
        // Where the poles stand, 0.9 before the middle, it hangs at about 1.98, so poles of 2 just
        // meet it.
        AddAwning(foot - x * 1.5f + Vector3.UnitY * 2.6f + z * 0.7f, x * 3, -Vector3.UnitY * 0.7f - z * 1.8f, color);
        foreach (var side in new[] { -1.35f, 1.35f }) clay.Drum(foot + x * side - z * 0.9f, 0.07f, 0.07f, 2, 4, white);
        AddPeople(foot - z * 1.7f, 1);
    }

    private void AddUmbrella(Vector3 foot)
    {
        var color = Pick(cloth);
        clay.Drum(foot, 0.07f, 0.07f, 1.9f, 4, white);
        clay.Drum(foot + Vector3.UnitY * 1.7f, 1.5f, 0.02f, 0.75f, 8, color);
        clay.Box(foot + new Vector3(1.5f, 0, -0.8f), new Vector3(0.8f, 0.18f, 1.7f), Range(-20, 20), Pick(cloth));
    }

    private void AddLantern(Vector3 foot)
    {
        clay.Drum(foot, 0.16f, 0.08f, 2.9f, 5, Color.Parse("#3B4660"));
        clay.Lump(foot + Vector3.UnitY * 3.1f, new Vector3(0.42f), IsNight ? Color.Parse("#FFE7A8") : white, 0, 0, IsNight);
        // The shining lump only looks bright; this entry, with its place and range, is what
        // records a light, and by day there is none.
        if (IsNight) Lamps.Add((foot + Vector3.UnitY * 2.8f, 9));
    }

    /// <summary>It stands under a lantern, and somebody sits on it.</summary>
    private void AddBench(Vector3 foot)
    {
        clay.Box(foot + Vector3.UnitY * 0.35f, new Vector3(2.4f, 0.15f, 0.7f), 0, bark * 1.5f);
        clay.Box(foot + new Vector3(0, 0.5f, 0.4f), new Vector3(2.4f, 0.75f, 0.12f), 0, bark * 1.3f);
        foreach (var side in new[] { -0.9f, 0.9f }) clay.Box(foot + Vector3.UnitX * side, new Vector3(0.15f, 0.4f, 0.6f), 0, white * 0.7f);
        AddPerson(foot + new Vector3(Range(-0.6f, 0.6f), 0.3f, 0), Pick(cloth));
        // The seat ends 1.2 from its middle, so at 1.7 the lantern's post stands clear of it.
        AddLantern(foot + new Vector3(1.7f, 0, 0.3f));
    }

    /// <summary>It rocks on the waves.</summary>
    private void AddBoat(Vector3 foot)
    {
        // The boat has its own Clay because it moves: shapes in a slice stay put. Everything below
        // is therefore placed round zero, and foot is given only to the Mover.
        var (turn, color, boat) = (Range(-70, 70), Pick(cloth), new Clay());
        var (x, z) = Clay.Axes(turn);
        boat.Box(-Vector3.UnitY * 0.15f, new Vector3(3, 0.7f, 1.2f), turn, color);
        boat.Box(Vector3.UnitY * 0.5f - x * 0.5f, new Vector3(1.1f, 0.7f, 0.8f), turn, white);
        // Next(3) gives 0, 1 or 2, so about two boats in three carry a mast and a sail.
        if (chance.Next(3) > 0)
        {
            boat.Drum(x * 0.4f, 0.07f, 0.05f, 4, 4, bark);
            var mast = x * 0.45f + Vector3.UnitY * 0.8f;
            // The sail is two triangles a little apart, with their corners in opposite order, so
            // that one faces each side of the boat.
            boat.Face(white, false, mast - z * 0.1f, mast + Vector3.UnitY * 3 - z * 0.1f, mast + x * 1.5f - z * 0.4f);
            boat.Face(white, false, mast + x * 1.5f + z * 0.1f, mast + Vector3.UnitY * 3 + z * 0.1f, mast + z * 0.1f);
        }
        Movers.Add(new Mover(boat, foot, Mover.Sway("turn", new(-3, 0, -5), new(3, 0, 5), Range(1.6f, 2.4f))));
    }

    /// <summary>It turns by itself, with a cabin at the end of each spoke.</summary>
    private void AddWheel(Vector3 foot)
    {
        const float radius = 5;
        var wheel = new Clay();
        for (var i = 0; i < 12; i++)
        {
            // At(0) is the top of the wheel. In the last round At(12) comes back to it, which
            // closes the rim without a special case.
            var (a, b) = (At(i), At(i + 1));
            // The cross product with the wheel's axis lies in its plane and at right angles to the
            // rim, so 0.2 to either side makes a band 0.4 wide. The spokes get their width the
            // same way.
            var across = Vector3.Cross(Vector3.Normalize(b - a), Vector3.UnitZ) * 0.2f;
            wheel.Face(white, false, a - across, a + across, b + across, b - across);
            var side = Vector3.Cross(Vector3.Normalize(a), Vector3.UnitZ) * 0.08f;
            wheel.Face(white * 0.9f, false, -side, a - side, a + side, side);
            wheel.Lump(a - Vector3.UnitZ * 0.3f, new Vector3(0.85f), cloth[i % cloth.Length], i, 0, IsNight);
        }
        wheel.Lump(-Vector3.UnitZ * 0.3f, new Vector3(0.7f), IsNight ? lit : white, 0, 0, IsNight);
        foreach (var side in new[] { -1, 1 })
        {
            // Both legs meet at the hub, 0.5 behind the wheel's plane, so the spokes pass in front
            // of them.
            var (top, low) = (foot + Vector3.UnitY * (radius + 1.2f) + Vector3.UnitZ * 0.5f, foot + new Vector3(side * 3, 0, 0.5f));
            clay.Face(white * 0.85f, false, low - Vector3.UnitX * 0.25f, top - Vector3.UnitX * 0.25f, top + Vector3.UnitX * 0.25f, low + Vector3.UnitX * 0.25f);
        }
        // The hub is 1.2 higher than the radius, which keeps the middle of the lowest cabin 1.2
        // above the ground. A whole turn of 360 degrees ends as it began, so it can repeat without
        // a jump.
        Movers.Add(new Mover(wheel, foot + Vector3.UnitY * (radius + 1.2f), Mover.Turn(Vector3.Zero, new(0, 0, -360), 48)));

        static Vector3 At(int i) => new(MathF.Sin(MathF.Tau * i / 12) * radius, MathF.Cos(MathF.Tau * i / 12) * radius, 0);
    }

    private void AddFountain(Vector3 foot)
    {
        var (stone, water) = (white * 0.95f, Color.Lerp(land.Style.Water, white, 0.3f));
        clay.Drum(foot, 2.7f, 2.6f, 0.55f, 16, stone);
        clay.Drum(foot + Vector3.UnitY * 0.5f, 2.3f, 2.3f, 0.1f, 16, stone, lid: water);
        clay.Drum(foot, 0.45f, 0.3f, 1.6f, 8, stone);
        clay.Drum(foot + Vector3.UnitY * 1.5f, 0.4f, 1.25f, 0.4f, 12, stone, lid: Color.Lerp(water, white, 0.3f));
        clay.Drum(foot + Vector3.UnitY * 1.9f, 0.4f, 0.05f, 1.3f, 6, Color.Lerp(water, white, 0.75f));
        // Six jets, 60 degrees apart, start at 0.6, level with the water in the basin, and at 1.7
        // from the middle they stay inside its radius of 2.3.
        for (var i = 0; i < 6; i++) clay.Drum(foot + Clay.Axes(i * 60).X * 1.7f + Vector3.UnitY * 0.6f, 0.22f, 0.03f, 0.75f, 4, Color.Lerp(water, white, 0.75f));
    }

    private void AddLighthouse(Vector3 foot)
    {
        AddRocks(foot);
        // Each drum's upper radius is the next one's lower radius, 1.35 then 1.2 and so on, so the
        // tower tapers without steps and ends at height 10, where the gallery begins.
        for (var i = 0; i < 5; i++) clay.Drum(foot + Vector3.UnitY * (i * 2), 1.5f - i * 0.15f, 1.35f - i * 0.15f, 2, 12, i % 2 == 0 ? white : Color.Parse("#E5453B"));
        clay.Drum(foot + Vector3.UnitY * 10, 1.1f, 1.1f, 0.25f, 12, Color.Parse("#3B4660"));
        // This shines by day as well, unlike the lanterns, and adds nothing to Lamps.
        clay.Drum(foot + Vector3.UnitY * 10.25f, 0.55f, 0.55f, 1, 8, Color.Parse("#FFE7A8"), shines: true);
        clay.Drum(foot + Vector3.UnitY * 11.25f, 0.95f, 0.02f, 0.9f, 10, Color.Parse("#E5453B"));
    }

    /// <summary>A long hall under a round roof.</summary>
    private void AddHall(Vector3 foot)
    {
        const int ribs = 9;
        var (wall, roof) = (Pick(walls), Pick(roofs));
        clay.Box(foot, new Vector3(12, 3, 8), 0, wall);
        AddPanes(foot - Vector3.UnitZ * 4.03f, Vector3.UnitX, 12, 3, 7, 1, hasDoor: true);
        for (var i = 0; i < ribs; i++)
        {
            var (a, b) = (Rib(i), Rib(i + 1));
            var (near, far) = (-Vector3.UnitZ * 4.4f, Vector3.UnitZ * 4.4f);
            clay.Face(i % 2 == 0 ? roof : roof * 1.06f, false, a + near, a + far, b + far, b + near);
            // Fills the front gable, strip by strip, from the arch down to the top of the wall at
            // height 3. The first and last strips are wall, the ones between are glass that shines
            // at night. At i = 0 the arch itself starts at height 3, so two corners coincide and
            // the strip is a triangle.
            clay.Face(i is 0 or ribs - 1 ? wall : IsNight ? lit : glass, IsNight && i is > 0 and < ribs - 1, a + near, b + near, new Vector3(b.X, foot.Y + 3, foot.Z) + near, new Vector3(a.X, foot.Y + 3, foot.Z) + near);
        }

        Vector3 Rib(int i)
        {
            // The angle runs over half a circle, from -6.3 to 6.3 across. The walls end at 6, so
            // the roof juts out by 0.3.
            var (sin, cos) = MathF.SinCos(MathF.PI * i / ribs);
            return foot + new Vector3(-cos * 6.3f, 3 + sin * 3.4f, 0);
        }
    }

    private void AddStadium(Vector3 foot)
    {
        const int parts = 28;
        var (seats, wall) = (Pick(roofs), Pick(walls));
        AddGrass(foot + Vector3.UnitY * 0.1f, 9.4f, 6.2f);
        for (var i = 0; i < parts; i++)
        {
            Vector3 At(int part, float reach, float y)
            {
                // The power 0.6 pushes the corners outwards: at 45 degrees 0.71 becomes 0.81,
                // while 0 and 1 stay as they are. It is taken of the absolute value and the sign
                // put back, as a negative number to a broken power gives NaN.
                var (sin, cos) = MathF.SinCos(MathF.Tau * part / parts);
                // Between an oval and a box.
                var (sx, sz) = (MathF.Sign(cos) * MathF.Pow(MathF.Abs(cos), 0.6f), MathF.Sign(sin) * MathF.Pow(MathF.Abs(sin), 0.6f));
                return foot + new Vector3(sx * (5.4f + reach), y, sz * (3.8f + reach));
            }
            clay.Face(i % 4 == 0 ? white : seats, false, At(i, 0, 0.5f), At(i + 1, 0, 0.5f), At(i + 1, 3.2f, 3.6f), At(i, 3.2f, 3.6f));
            clay.Face(white, false, At(i, 3.2f, 3.6f), At(i + 1, 3.2f, 3.6f), At(i + 1, 3.7f, 3.7f), At(i, 3.7f, 3.7f));
            clay.Face(i % 2 == 0 ? wall : wall * 0.9f, false, At(i + 1, 3.7f, 0), At(i + 1, 3.7f, 3.7f), At(i, 3.7f, 3.7f), At(i, 3.7f, 0));
            // This picks parts 3, 10, 17 and 24, at about 39, 129, 219 and 309 degrees: one mast
            // near each corner, 0.5 outside the wall.
            if (i % 7 == 3) AddMast(At(i, 4.2f, 0));
        }
    }

    private void AddMast(Vector3 foot)
    {
        clay.Drum(foot, 0.16f, 0.1f, 7, 4, white);
        clay.Box(foot + Vector3.UnitY * 6.6f, new Vector3(1.7f, 1, 0.2f), 0, IsNight ? Color.Parse("#FFF6D8") : white, IsNight);
        if (IsNight) Lamps.Add((foot + Vector3.UnitY * 6, 16));
    }

    /// <summary>Mown stripes and white lines.</summary>
    private void AddGrass(Vector3 middle, float length, float width)
    {
        const int stripes = 8;
        var color = Color.Parse("#5DB147");
        for (var i = 0; i < stripes; i++) AddPlate(middle + Vector3.UnitX * ((i + 0.5f) / stripes - 0.5f) * length, length / stripes, width, color * (i % 2 == 0 ? 1.08f : 0.96f));
        // Lifted by 0.02, since lines in the same plane as the stripes would flicker against them.
        AddLines(middle + Vector3.UnitY * 0.02f, length * 0.92f, width * 0.88f, 0.14f);
    }

    private void AddLines(Vector3 middle, float length, float width, float line)
    {
        foreach (var side in new[] { -1, 1 })
        {
            AddPlate(middle + Vector3.UnitZ * (side * width / 2), length, line, white);
            AddPlate(middle + Vector3.UnitX * (side * length / 2), line, width, white);
            // The inner line lies 1.5 from each end, so length must be more than 3 or the two
            // would change sides. With a length of 12.4 they are at 4.7 either way.
            AddPlate(middle + Vector3.UnitX * (side * (length / 2 - 1.5f)), line, width * 0.64f, white);
        }
        AddPlate(middle, line, width, white);
    }

    /// <summary>
    /// Plates always lie flat along X and Z and cannot be turned; callers lift them a little above
    /// what they cover.
    /// </summary>
    private void AddPlate(Vector3 middle, float length, float width, Color color)
    {
        var (right, ahead) = (Vector3.UnitX * (length / 2), Vector3.UnitZ * (width / 2));
        clay.Face(color, false, middle - right - ahead, middle - right + ahead, middle + right + ahead, middle + right - ahead);
    }
}
