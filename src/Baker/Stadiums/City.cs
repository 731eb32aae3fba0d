namespace Ostrelle.Baker;

/// <summary>Houses round the stadium, higher towards the middle of the town. Their uv counts windows.</summary>
internal static class City
{
    private const float WindowWidth = 3.2f;
    private const float Storey = 3.4f;

    public static Builder Build(StadiumStyle style)
    {
        var city = new Builder();
        var chance = new Random((int)style.TownSeed);
        city.Quad(new(-700, -0.3f, -700), new(-700, -0.3f, 700), new(700, -0.3f, 700), new(700, -0.3f, -700), new Color(0.35f, 0.36f, 0.38f), new Rect(0, -1, 0, 0));
        for (var ring = 2; ring >= 0; ring--)
        {
            var distance = 230 + ring * 90;
            for (var angle = -125f; angle < 125; angle += 5.5f - ring * 0.8f)
            {
                var turn = (angle + chance.NextSingle() * 3) * Maths.DegreesToRadians;
                var centre = new Vector3(MathF.Sin(turn), 0, MathF.Cos(turn)) * (distance + chance.NextSingle() * 40) - new Vector3(0, 0, 20);
                var down = MathF.Exp(-MathF.Pow((angle - 14) / 26, 2)) + 0.6f * MathF.Exp(-MathF.Pow((angle + 48) / 20, 2));
                var height = style.TownHeight * (0.45f + ring * 0.22f + down * (0.5f + chance.NextSingle() * 1.1f) + chance.NextSingle() * 0.35f);
                var width = 13 + chance.NextSingle() * 14;
                var grey = 0.7f + chance.NextSingle() * 0.3f;
                var color = new Color(grey, grey * (0.92f + chance.NextSingle() * 0.08f), grey * (0.85f + chance.NextSingle() * 0.15f), chance.NextSingle());
                AddHouse(city, centre, turn + (chance.NextSingle() - 0.5f) * 0.9f, width, height, color);
                if (down > 0.5f && chance.Next(3) == 0) AddHouse(city, centre + Vector3.UnitY * height, turn, width * 0.45f, height * 0.25f, color);
            }
        }
        return city;
    }

    private static void AddHouse(Builder city, Vector3 foot, float turn, float width, float height, Color color)
    {
        var (x, z) = (new Vector3(MathF.Cos(turn), 0, -MathF.Sin(turn)) * (width / 2), new Vector3(MathF.Sin(turn), 0, MathF.Cos(turn)) * (width / 2));
        var up = Vector3.UnitY * height;
        var windows = new Rect(0, 0, MathF.Round(width / WindowWidth), MathF.Round(height / Storey));
        Wall(-z, x);
        Wall(x, z);
        Wall(-x, -z);
        city.Quad(foot - x - z + up, foot - x + z + up, foot + x + z + up, foot + x - z + up, color, new Rect(0, -1, 0, 0));

        void Wall(Vector3 front, Vector3 right) =>
            city.Quad(foot + front - right, foot + front - right + up, foot + front + right + up, foot + front + right, color, windows);
    }
}
