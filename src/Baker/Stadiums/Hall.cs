namespace Ostrelle.Baker;

/// <summary>Walls and a roof on girders over a whole ground, with rows of lamps between them.</summary>
internal static class Hall
{
    private const float Height = 11.5f;
    private const float Girders = 8;

    /// <summary>How far its walls stand behind the front of the stands.</summary>
    public static float DepthOf(StadiumStyle style) => (int)style.Rows * StandBuilder.RowDepth + 1.5f;

    public static Builder Build(StadiumStyle style, Footprint footprint, Builder lamps)
    {
        var hall = new Builder();
        var deep = DepthOf(style);
        var roofs = new RoofBuilder(style, hall, lamps, []);
        foreach (var stretch in footprint.All) roofs.AddWall(stretch, deep, 0, Height, style.Concrete * 0.8f);

        var (side, near, far) = (style.PitchWidth / 2 + style.SideRoom + deep, style.EndRoom + deep, -style.PitchLength - style.EndRoom - deep);
        hall.Quad(new(-side, Height, near), new(-side, Height, far), new(side, Height, far), new(side, Height, near), (style.Steel * 0.22f).WithAlpha(1));
        for (var z = near - 2; z > far; z -= Girders)
        {
            foreach (var drop in new[] { 0.2f, 1.3f }) hall.Tube(new(-side, Height - drop, z), new(side, Height - drop, z), 0.1f, 6, style.Steel);
            for (var x = -side; x < side; x += 2.4f) hall.Tube(new(x, Height - 1.3f, z), new(x + 1.2f, Height - 0.2f, z), 0.05f, 4, style.Steel);
            for (var x = -side + 6; x < side - 4; x += 9) AddLamp(new Vector3(x, Height - 1.5f, z - Girders / 2));
        }
        return hall;

        void AddLamp(Vector3 place)
        {
            hall.Box(place + Vector3.UnitY * 0.12f, Vector3.UnitX * 3.2f, Vector3.UnitY * 0.2f, Vector3.UnitZ * 0.5f, style.Steel);
            // It faces down, and a little towards the camera behind the ball.
            var (x, z, tilt) = (Vector3.UnitX * 1.5f, Vector3.UnitZ * 0.22f, Vector3.UnitY * 0.12f);
            lamps.Quad(place - x - z, place - x + z - tilt, place + x + z - tilt, place + x - z, Color.White);
            lamps.Quad(place + x - z, place + x + z - tilt, place - x + z - tilt, place - x - z, Color.White);
        }
    }
}
