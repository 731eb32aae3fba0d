/*
 * Gathers the things beside the pitch into one mesh, coloured by its corners. Build sets the
 * places from the stadium's measures, and the two helpers add their shapes to the same builder.
 * The goal line is at z = 0, the pitch runs towards negative z, and x = 0 is its middle.
 */
namespace Ostrelle.Baker;

/// <summary>What stands beside the pitch: corner flags, and a shelter with a bench for each team.</summary>
internal static class Furniture
{
    /// <summary>
    /// Must hold the nine seats, which take up 7.16 m.
    /// </summary>
    private const float BenchLength = 8;

    public static Builder Build(StadiumStyle style)
    {
        var furniture = new Builder();
        foreach (var x in new[] { -style.PitchWidth / 2, style.PitchWidth / 2 })
            foreach (var z in new[] { 0, -style.PitchLength }) AddCornerFlag(furniture, new Vector3(x, 0, z));
        // Both shelters stand on the side of negative x, 9 m to either side of the halfway line.
        foreach (var side in new[] { -1, 1 })
            AddShelter(furniture, style, new Vector3(1.5f - style.PitchWidth / 2 - style.SideRoom + BoardBuilder.BeforeStands, 0, side * 9 - style.PitchLength / 2));
        return furniture;
    }

    private static void AddCornerFlag(Builder furniture, Vector3 foot)
    {
        furniture.Tube(foot, foot + Vector3.UnitY * 1.55f, 0.018f, 6, Color.Parse("#F4F4F0"));
        var (low, high) = (foot + Vector3.UnitY * 1.2f, foot + Vector3.UnitY * 1.53f);
        var cloth = new Vector3(0.42f, -0.05f, -0.12f);
        furniture.Quad(low, high, high + cloth, low + cloth, Color.Parse("#FF6A1A"));
        // The same corners in reverse order, so that the cloth shows from behind too.
        furniture.Quad(low + cloth, high + cloth, high, low, Color.Parse("#FF6A1A"));
    }

    /// <summary>Open towards the pitch, with a rounded back.</summary>
    private static void AddShelter(Builder furniture, StadiumStyle style, Vector3 middle)
    {
        var (along, glass) = (Vector3.UnitZ * BenchLength / 2, Color.Lerp(style.Trim, Color.White, 0.45f));
        // The section from the front edge of the roof down to the ground at the back; positive x
        // is towards the pitch.
        var bend = new Vector3[] { new(0.35f, 2.05f, 0), new(-0.45f, 2.0f, 0), new(-0.95f, 1.6f, 0), new(-1.1f, 0, 0) };
        for (var i = 1; i < bend.Length; i++)
        {
            var (a, b) = (middle + bend[i - 1], middle + bend[i]);
            furniture.Quad(b - along, a - along, a + along, b + along, glass);
            // The other face of each pane, a little darker.
            furniture.Quad(b + along, a + along, a - along, b - along, glass * 0.8f);
        }
        furniture.Box(middle + new Vector3(0.35f, 2.08f, 0), Vector3.UnitX * 0.1f, Vector3.UnitY * 0.14f, along * 2, style.Steel, hasFloor: true);
        for (var seat = 0; seat < 9; seat++)
        {
            // Seat 4 is the middle one; the outer two are centred 3.28 m from it.
            var place = middle + new Vector3(-0.45f, 0, (seat - 4) * 0.82f);
            furniture.Box(place + Vector3.UnitY * 0.25f, Vector3.UnitX * 0.5f, Vector3.UnitY * 0.5f, Vector3.UnitZ * 0.6f, style.Seats);
            furniture.Box(place + new Vector3(-0.25f, 0.75f, 0), Vector3.UnitX * 0.1f, Vector3.UnitY * 0.7f, Vector3.UnitZ * 0.6f, style.Seats);
        }
    }
}
