namespace Ostrelle.Baker;

internal sealed partial class Scenery
{
    /// <summary>Clouds behind the land, and a balloon over its far rim.</summary>
    private void AddSky()
    {
        chance = new Random(land.Style.Roofs.Length + land.Style.Walls.Length);
        for (var x = -58; x < 60; x += 23) AddCloud(new Vector3(x + Range(-4, 4), Range(-4, 3), Range(52, 62)));
        AddBalloon(new Vector3(Range(-20, 24), 3.5f, 46));
    }

    private void AddCloud(Vector3 middle)
    {
        var (cloud, color) = (new Clay(), Color.Lerp(land.Style.SkyLow, white, IsNight ? 0.1f : 0.75f));
        for (var i = 0; i < 5; i++)
            cloud.Lump(new Vector3((i - 2) * 2.3f, i % 2 * 0.9f - MathF.Abs(i - 2) * 0.35f, Range(-0.6f, 0.6f)), new Vector3(2.2f, 1.7f, 1.7f) * (1.25f - MathF.Abs(i - 2) * 0.2f), color, i, 0.05f);
        Movers.Add(new Mover(cloud, middle, Mover.Sway("move", middle - Vector3.UnitX * 5, middle + Vector3.UnitX * 5, Range(30, 45))));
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
