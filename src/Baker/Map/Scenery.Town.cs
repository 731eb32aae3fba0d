/*
 * Builds the shop, the café tables, the people, the town hall and the court, and keeps the colours
 * of goods, skin and hair. Put calls the large builders, which break their thing down into helpers
 * such as AddAwning, AddDisc and AddCircle; stalls and benches elsewhere in the class use the
 * awning and the people too. All shapes go into clay, and the draws from chance follow the order
 * of the calls, so moving a call changes the look of the cell.
 */
namespace Ostrelle.Baker;

/// <summary>Where people meet: shops, cafés, the town hall, and the court where the street plays football.</summary>
internal sealed partial class Scenery
{
    /// <summary>
    /// These three lists are fixed, while walls, roofs and cloth come from the landscape's style,
    /// so goods and people are coloured alike in every city.
    /// </summary>
    private static readonly Color[] goods = Colors("#E8503A #F6B93B #7CB342 #F28C28 #B5534F");
    private static readonly Color[] skins = Colors("#F2C9A5 #D9A077 #A56B46 #7A4A30");
    private static readonly Color[] hair = Colors("#3A2A22 #6B4429 #C79A55 #222027");

    /// <summary>A house with an awning over a wide window. It stands further back, so that both have room.</summary>
    private void AddShop(Vector3 place)
    {
        const float width = 3.3f, depth = 2.5f;
        // Moved back by 0.5, the front wall stands 0.75 before the cell's middle instead of 1.25,
        // which leaves space for an awning that reaches out 1.1.
        var (foot, height, wall) = (place + Vector3.UnitZ * 0.5f, Range(3.8f, 4.8f), Pick(walls));
        clay.Box(foot, new Vector3(width, height, depth), 0, wall);
        AddHip(foot + Vector3.UnitY * height, Vector3.UnitX * (width / 2), Vector3.UnitZ * (depth / 2), 1.2f, Pick(roofs));
        var front = foot - Vector3.UnitZ * (depth / 2 + 0.03f);
        AddPanes(front + Vector3.UnitY * (height - 2), Vector3.UnitX, width, 2, 2, 1, hasDoor: false);
        AddPanes(front, Vector3.UnitX, width, 2, 2, 1, hasDoor: true);
        AddAwning(front + new Vector3(-width / 2, 2.2f, 0), Vector3.UnitX * width, new Vector3(0, -0.55f, -1.1f), Pick(cloth));
    }

    /// <summary>Striped cloth.</summary>
    /// <param name="corner">Its upper left one.</param>
    /// <param name="fall">From its upper edge to its lower one.</param>
    private void AddAwning(Vector3 corner, Vector3 right, Vector3 fall, Color color)
    {
        // An odd number, so that both outer stripes have the colour and not white.
        const int stripes = 5;
        for (var i = 0; i < stripes; i++)
        {
            var (a, b) = (corner + right * i / stripes, corner + right * (i + 1) / stripes);
            clay.Face(i % 2 == 0 ? color : white, false, a + fall, a, b, b + fall);
        }
    }

    /// <summary>Two café tables under parasols.</summary>
    private void AddTables(Vector3 place)
    {
        var color = Pick(cloth);
        foreach (var side in new[] { -1, 1 })
        {
            var foot = place + new Vector3(side * 1.15f, 0, side * 0.7f);
            clay.Drum(foot, 0.06f, 0.06f, 1.9f, 3, white);
            clay.Drum(foot + Vector3.UnitY * 0.7f, 0.55f, 0.55f, 0.08f, 6, white);
            clay.Drum(foot + Vector3.UnitY * 1.75f, 1.15f, 0.02f, 0.6f, 8, side < 0 ? color : white);
            AddPeople(foot - Vector3.UnitZ * 0.5f, 1);
        }
    }

    private void AddPeople(Vector3 place, int count)
    {
        // A single person stands right on the place. More stand 0.75 from it, 110 degrees apart:
        // three are at 0, 110 and 220, an uneven ring, which the position turns so that groups
        // differ.
        for (var i = 0; i < count; i++) AddPerson(place + Clay.Axes(i * 110 + place.X * 40).X * (count > 1 ? 0.75f : 0), Pick(cloth));
    }

    private void AddPerson(Vector3 foot, Color shirt)
    {
        clay.Drum(foot, 0.42f, 0.01f, 1.7f, 5, shirt);
        clay.Drum(foot + Vector3.UnitY * 1.05f, 0.24f, 0.26f, 0.42f, 5, Pick(skins), lid: Pick(hair));
    }

    /// <summary>Its clock tower stands over the roofs.</summary>
    private void AddTownHall(Vector3 foot)
    {
        // The first colours are taken instead of a Pick, so the hall looks the same wherever a
        // style puts it; both lists need at least one entry.
        var (wall, roof) = (Color.Lerp(walls[0], white, 0.4f), roofs[0]);
        clay.Box(foot, new Vector3(10, 4.6f, 4.4f), 0, wall);
        AddHip(foot + Vector3.UnitY * 4.6f, Vector3.UnitX * 5, Vector3.UnitZ * 2.2f, 2.2f, roof);
        AddPanes(foot - Vector3.UnitZ * 2.23f, Vector3.UnitX, 10, 4.6f, 7, 2, hasDoor: false);
        // The tower's front is 3.1 before the middle and the hall's 2.2, so it juts out by 0.9
        // while its back stays inside the hall.
        var tower = foot - Vector3.UnitZ * 1.9f;
        clay.Box(tower, new Vector3(2.4f, 9.5f, 2.4f), 0, wall * 1.03f);
        AddPanes(tower - Vector3.UnitZ * 1.23f, Vector3.UnitX, 1.6f, 2.4f, 1, 1, hasDoor: true);
        AddDisc(tower + new Vector3(0, 8, -1.25f), 0.85f, door);
        // Being 0.05 nearer and 0.15 smaller, the white disc leaves a rim of the first one showing
        // round it.
        AddDisc(tower + new Vector3(0, 8, -1.3f), 0.7f, white);
        AddSpire(tower + Vector3.UnitY * 9.5f, 1.4f, 3.6f, roof);
    }

    /// <summary>It stands upright, as a clock's face.</summary>
    private void AddDisc(Vector3 middle, float radius, Color color)
    {
        Span<Vector3> rim = stackalloc Vector3[10];
        for (var i = 0; i < rim.Length; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / rim.Length);
            rim[i] = middle + new Vector3(sin, cos, 0) * radius;
        }
        clay.Face(color, false, rim);
    }

    /// <summary>A bright hard floor with white lines, boards round it, and two teams.</summary>
    private void AddCourt(Vector3 foot)
    {
        const float length = 12.4f, width = 8;
        var (floor, line) = (Color.Parse("#3C7FD0"), 0.2f);
        clay.Box(foot, new Vector3(length + 1.6f, 0.12f, width + 1.6f), 0, Color.Parse("#E98A4B"));
        // Base, floor and lines lie at 0.12, 0.15 and 0.18, so that no two of them share a plane
        // and flicker.
        AddPlate(foot + Vector3.UnitY * 0.15f, length, width, floor);
        AddCircle(foot + Vector3.UnitY * 0.18f, 1.5f, line);
        AddLines(foot + Vector3.UnitY * 0.18f, length, width, line);
        foreach (var side in new[] { -1, 1 })
        {
            var goal = foot + Vector3.UnitX * (side * length / 2);
            foreach (var post in new[] { -1.3f, 1.3f }) clay.Drum(goal + Vector3.UnitZ * post, 0.11f, 0.11f, 1.5f, 4, white);
            clay.Box(goal + Vector3.UnitY * 1.4f, new Vector3(0.2f, 0.2f, 2.8f), 0, white);
            clay.Box(goal + Vector3.UnitX * (side * 0.75f), new Vector3(0.1f, 0.9f, width + 1.6f), 0, bark * 1.3f);
            AddMast(foot + new Vector3(side * (length / 2 + 0.8f), 0, width / 2 + 0.8f));
            // Each side has players at 1, 2.7 and 4.4 from the halfway line and -2.2, 0 and 2.2
            // across. The shift of 0.6 goes opposite ways for the two teams, so they don't stand
            // in straight rows.
            for (var i = 0; i < 3; i++) AddPerson(foot + new Vector3(side * (1 + i * 1.7f), 0.1f, (i * 2 - 2) * 1.1f + side * 0.6f), side < 0 ? cloth[0] : Color.Parse("#FFD447"));
        }
        // Only the far side gets a long board: the camera looks from the near one, where a board
        // would hide the play.
        clay.Box(foot + Vector3.UnitZ * (width / 2 + 0.75f), new Vector3(length + 1.6f, 0.9f, 0.1f), 0, bark * 1.3f);
        clay.Lump(foot + new Vector3(0.5f, 0.42f, -1.1f), new Vector3(0.3f), white, 0, 0);
    }

    private void AddCircle(Vector3 middle, float radius, float line)
    {
        const int parts = 14;
        for (var i = 0; i < parts; i++)
        {
            // 360f keeps the division from dropping fractions: a part spans about 25.7 degrees,
            // and with whole numbers the ring's corners would be uneven.
            var (a, b) = (Clay.Axes(i * 360f / parts).X, Clay.Axes((i + 1) * 360f / parts).X);
            clay.Face(white, false, middle + a * (radius - line), middle + a * radius, middle + b * radius, middle + b * (radius - line));
        }
    }
}
