namespace Ostrelle.Baker;

internal sealed partial class Scenery
{
    /// <summary>Clouds behind the land, and a balloon so high over its far rim that no roof hides half of it.</summary>
    private void AddSky()
    {
        chance = new Random(land.Style.Roofs.Length + land.Style.Walls.Length);
        AddBalloon(new Vector3(Range(-28, 16), 5.5f, 46));
        for (var x = -58; x < 60; x += 29) Clouds.Add(new Vector3(x + Range(-5, 5), Range(2, 6), Range(54, 62)));
    }

    private void AddBalloon(Vector3 middle)
    {
        var balloon = new Clay();
        var (a, b) = (cloth[0], cloth[^1]);
        balloon.Lump(Vector3.Zero, new Vector3(3, 3.3f, 3), a, 0, 0);
        balloon.Drum(-Vector3.UnitY * 0.35f, 3.05f, 3.03f, 0.9f, 20, b);
        balloon.Drum(-Vector3.UnitY * 4.2f, 0.5f, 1.9f, 1.9f, 12, a * 0.92f);
        balloon.Box(-Vector3.UnitY * 5.9f, new Vector3(1.1f, 0.9f, 1.1f), 20, bark * 1.25f);
        Movers.Add(new Mover(balloon, middle, Mover.Sway("move", middle - new Vector3(3, 0.8f, 0), middle + new Vector3(3, 0.8f, 0), 9)));
    }
}
