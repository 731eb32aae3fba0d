/*
 * Builds the houses, blocks, churches and factories of a city out of boxes, drums and single
 * faces, all laid into one shared clay. Each building starts from its foot, the middle of its
 * base, and puts up its walls first; the roof methods then take the foot of the roof and half the
 * walls' extents, and AddWindows and AddPanes lay flat panes just before the walls. Colours and
 * sizes vary by draws from chance, so an added or dropped draw changes what later draws give.
 * AddWindows looks up neighbours through site, which must already hold the building's cell.
 */
namespace Ostrelle.Baker;

internal sealed partial class Scenery
{
    private static readonly Color glass = Color.Parse("#5B7FA6");
    private static readonly Color lit = Color.Parse("#FFDB8A");
    private static readonly Color door = Color.Parse("#7A4B34");
    private static readonly Color white = Color.Parse("#FBF6EA");

    /// <summary>
    /// Asks this city's own style, without mixing in a neighbour's, so windows change over for the
    /// whole city at once. Lanterns differ: Daylight lets them shine from any value above 0.
    /// </summary>
    private bool IsNight => land.Style.Lamps > 0.3f;

    /// <summary>
    /// The height is that of the walls alone; the roof adds 0.4 or 0.42 of the width.
    /// </summary>
    private void AddHouse(Vector3 foot, float width, float height)
    {
        var (turn, depth) = (Range(-4, 4), width * Range(0.85f, 0.95f));
        var (wall, roof) = (Pick(walls), Pick(roofs));
        clay.Box(foot, new Vector3(width, height, depth), turn, wall);
        var (x, z) = Clay.Axes(turn);
        var (eaves, right, ahead) = (foot + Vector3.UnitY * height, x * (width / 2), z * (depth / 2));
        if (chance.Next(3) == 0) AddHip(eaves, right, ahead, width * 0.4f, roof);
        else AddGable(eaves, right, ahead, width * 0.42f, wall, roof, chance.Next(2) == 0);
        // A storey takes at least 2 metres: walls 5 high get two storeys of 2.5, and walls below 2
        // still get one.
        AddWindows(foot, turn, width, depth, height, 2, Math.Max(1, (int)(height / 2)), hasDoor: true);
        // The chimney starts at a tenth of the width above the walls, hidden in the roof, and ends
        // at 0.55 of it, above either kind of ridge.
        if (chance.Next(2) == 0) clay.Box(foot + x * (width * 0.25f) + Vector3.UnitY * (height + width * 0.1f), new Vector3(0.5f, width * 0.45f, 0.5f), turn, roof * 0.8f);
    }

    /// <summary>A roof with eaves; its ridge runs across, or towards the camera.</summary>
    private void AddGable(Vector3 foot, Vector3 right, Vector3 ahead, float rise, Color wall, Color roof, bool isAcross)
    {
        // A quarter turn, not a mere swap: without the minus the roof would be mirrored and its
        // corners would run the other way round.
        if (!isAcross) (right, ahead) = (-ahead, right);
        const float eaves = 1.1f;
        var up = Vector3.UnitY * rise;
        // The slope goes on past the wall by a tenth, so it also sinks by a tenth of the rise:
        // 0.15 for a rise of 1.5. That way it still meets the top of the wall.
        var drop = up * (eaves - 1);
        clay.Face(wall, false, foot - right - ahead, foot - right + up, foot - right + ahead);
        clay.Face(wall, false, foot + right + ahead, foot + right + up, foot + right - ahead);
        var (r, a) = (right * eaves, ahead * eaves);
        Slab(foot - r - a - drop, foot - r + up, foot + r + up, foot + r - a - drop, roof);
        Slab(foot + r + a - drop, foot + r + up, foot - r + up, foot - r + a - drop, roof * 0.97f);
    }

    /// <summary>A roof that falls to all sides from a short ridge.</summary>
    private void AddHip(Vector3 foot, Vector3 right, Vector3 ahead, float rise, Color roof)
    {
        const float eaves = 1.12f;
        var (r, a, up, rim) = (right * eaves, ahead * eaves, Vector3.UnitY * rise, Vector3.UnitY * 0.25f);
        // The ridge is 0.4 of the whole width long, as right is only half of it.
        var (left, other) = (foot - right * 0.4f + up, foot + right * 0.4f + up);
        ReadOnlySpan<Vector3> low = [foot - r + a, foot - r - a, foot + r - a, foot + r + a];
        // Three rims for four sides: left, front and right. The one at the back, away from the
        // camera, is left out.
        for (var i = 0; i < 3; i++) clay.Face(roof * 0.82f, false, low[i], low[i] + rim, low[i + 1] + rim, low[i + 1]);
        clay.Face(roof * 0.97f, false, low[0] + rim, left, low[1] + rim);
        clay.Face(roof, false, low[1] + rim, left, other, low[2] + rim);
        clay.Face(roof * 0.97f, false, low[2] + rim, other, low[3] + rim);
        clay.Face(roof * 0.94f, false, low[3] + rim, other, left, low[0] + rim);
    }

    /// <summary>A thick plate: its upper face and its lower rim.</summary>
    private void Slab(Vector3 lowLeft, Vector3 highLeft, Vector3 highRight, Vector3 lowRight, Color color)
    {
        var thick = Vector3.UnitY * 0.28f;
        clay.Face(color, false, lowLeft + thick, highLeft + thick, highRight + thick, lowRight + thick);
        clay.Face(color * 0.82f, false, lowLeft, lowLeft + thick, lowRight + thick, lowRight);
        clay.Face(color * 0.86f, false, lowRight, lowRight + thick, highRight + thick, highRight);
        clay.Face(color * 0.86f, false, highLeft, highLeft + thick, lowLeft + thick, lowLeft);
    }

    /// <summary>On the front, and on the sides that can be seen.</summary>
    private void AddWindows(Vector3 foot, float turn, float width, float depth, float height, int columns, int rows, bool hasDoor)
    {
        var (x, z) = Clay.Axes(turn);
        // Panes stand 0.03 before the wall; in the same plane the two would flicker through each
        // other.
        AddPanes(foot - z * (depth / 2 + 0.03f), x, width, height, columns, rows, hasDoor);
        if (!IsWalled(1, height)) AddPanes(foot + x * (width / 2 + 0.03f), z, depth, height, columns, rows, false);
        if (!IsWalled(-1, height)) AddPanes(foot - x * (width / 2 + 0.03f), -z, depth, height, columns, rows, false);
    }

    /// <summary>The next house hides that side.</summary>
    private bool IsWalled(int side, float height) =>
        land.At(site.Column + side, site.Row) is var next && IsHouse(next) && Height(next) > height && HasRoom(next, site.Column + side, site.Row);

    /// <summary>
    /// Right must have length 1 and point to the right for someone facing the wall from outside.
    /// Having a door also marks the front of a house, where upper windows get flower boxes.
    /// </summary>
    private void AddPanes(Vector3 foot, Vector3 right, float width, float height, int columns, int rows, bool hasDoor)
    {
        var (cell, storey) = (width / columns, height / rows);
        for (var row = 0; row < rows; row++)
            for (var column = 0; column < columns; column++)
            {
                var middle = foot + right * ((column + 0.5f) * cell - width / 2);
                var isDoor = hasDoor && row == 0 && column == 0;
                // With cells 2 wide and storeys 2 high, a window on the ground floor reaches from
                // 0.68 to 1.6 and 0.55 to each side; the door rises from 0 to 1.6.
                var (low, high, half) = isDoor ? (0, MathF.Min(storey * 0.8f, 1.7f), 0.42f) : (storey * (row + 0.34f), storey * (row + 0.8f), MathF.Min(cell * 0.3f, 0.55f));
                // About three windows in five are lit. By day nothing is drawn here, so the same
                // city takes other draws by night.
                var shines = !isDoor && IsNight && chance.Next(5) < 3;
                Vector3 At(float side, float y) => middle + right * side + Vector3.UnitY * y;
                clay.Face(isDoor ? door : shines ? lit * Range(0.8f, 1) : glass, shines, At(-half, low), At(-half, high), At(half, high), At(half, low));
                if (hasDoor && row > 0) AddFlowerBox(At(0, low), right * (half + 0.1f));
            }
    }

    /// <summary>Below a window.</summary>
    private void AddFlowerBox(Vector3 middle, Vector3 side)
    {
        // The cross product points out of the wall only if side runs to the viewer's right.
        var (up, ahead, color) = (Vector3.UnitY * 0.3f, Vector3.Cross(Vector3.UnitY, Vector3.Normalize(side)) * 0.22f, Pick(cloth));
        clay.Face(color, false, middle - side + ahead - up, middle - side + ahead, middle + side + ahead, middle + side + ahead - up);
        clay.Face(color * 1.05f, false, middle - side + ahead, middle - side, middle + side, middle + side + ahead);
    }

    private void AddBlock(Vector3 foot, float height)
    {
        var (width, turn, wall) = (Range(3, 3.4f), Range(-3, 3), Pick(walls));
        clay.Box(foot, new Vector3(width, height, width), turn, wall);
        clay.Box(foot + Vector3.UnitY * height, new Vector3(width + 0.35f, 0.35f, width + 0.35f), turn, Pick(roofs));
        // Walls 12 high get eight rows; below 1.5 there are none.
        AddWindows(foot, turn, width, width, height, 3, (int)(height / 1.5f), hasDoor: false);
        if (height < 10) return;
        var top = foot + Vector3.UnitY * (height + 0.3f);
        clay.Box(top, new Vector3(width * 0.6f, Range(1, 2.4f), width * 0.6f), turn, wall * 0.95f);
        // The mast starts inside the box on the roof, but at 3 or more it outgrows the box's 2.4.
        if (chance.Next(2) == 0) clay.Drum(top, 0.12f, 0.05f, Range(3, 5), 4, white);
    }

    private void AddChurch(Vector3 foot)
    {
        var (wall, roof) = (Pick(walls), Pick(roofs));
        // Side by side, nave and tower span -1.85 to 1.84, within one cell of 4, and overlap by
        // 0.01 so that no gap shows.
        var (nave, tower) = (foot + Vector3.UnitX * 0.84f, foot - new Vector3(1, 0, 0.6f));
        clay.Box(nave, new Vector3(2, 3.6f, 3.4f), 0, wall);
        AddGable(nave + Vector3.UnitY * 3.6f, Vector3.UnitX, Vector3.UnitZ * 1.7f, 1.5f, wall, roof, isAcross: false);
        clay.Box(tower, new Vector3(1.7f, 8, 1.7f), 0, wall * 1.03f);
        AddSpire(tower + Vector3.UnitY * 8, 0.95f, 3.4f, roof);
        // Lifted so that the panes, from 5.62 to 7, clear the nave's ridge at about 5.4.
        AddWindows(tower + Vector3.UnitY * 4.6f, 0, 1.7f, 1.7f, 3, 1, 1, hasDoor: false);
    }

    /// <summary>
    /// Four triangles without a floor; half is a little more than the tower's, so the edge juts
    /// out.
    /// </summary>
    private void AddSpire(Vector3 foot, float half, float height, Color roof)
    {
        ReadOnlySpan<Vector3> corners = [new(-half, 0, -half), new(half, 0, -half), new(half, 0, half), new(-half, 0, half)];
        for (var i = 0; i < 4; i++) clay.Face(roof, false, foot + corners[i], foot + Vector3.UnitY * height, foot + corners[(i + 1) % 4]);
    }

    private void AddFactory(Vector3 foot)
    {
        var wall = Pick(walls);
        clay.Box(foot, new Vector3(6.6f, 3, 4.4f), 0, wall);
        for (var i = 0; i < 3; i++)
        {
            // Three bays of 2.2 fill the 6.6 of the hall, starting at -3.3, -1.1 and 1.1. Each
            // roof climbs to the right and ends in an upright pane.
            var left = foot + new Vector3(i * 2.2f - 3.3f, 3, 0);
            Vector3 At(float x, float y, float z) => left + new Vector3(x, y, z);
            clay.Face(Pick(roofs), false, At(0, 0, -2.2f), At(0, 0, 2.2f), At(2.2f, 1.5f, 2.2f), At(2.2f, 1.5f, -2.2f));
            clay.Face(wall, false, At(0, 0, -2.2f), At(2.2f, 1.5f, -2.2f), At(2.2f, 0, -2.2f));
            clay.Face(IsNight ? lit : glass, IsNight, At(2.2f, 0, -2.2f), At(2.2f, 1.5f, -2.2f), At(2.2f, 1.5f, 2.2f), At(2.2f, 0, 2.2f));
        }
        AddPanes(foot - Vector3.UnitZ * 2.23f, Vector3.UnitX, 6.6f, 3, 5, 1, hasDoor: true);
        clay.Drum(foot + new Vector3(-2.3f, 0, 3), 0.75f, 0.5f, 9, 9, wall * 0.92f);
        // The band from 8.3 to 9.1 is wider than the shaft and covers its top at 9; the place
        // noted next lies just above its lid.
        clay.Drum(foot + new Vector3(-2.3f, 8.3f, 3), 0.62f, 0.6f, 0.8f, 9, white, lid: Color.Parse("#3A3433"));
        Chimneys.Add(foot + new Vector3(-2.3f, 9.2f, 3));
    }
}
