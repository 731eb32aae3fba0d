namespace Ostrelle.Baker;

/// <summary>The town round the stadium, higher towards its middle. The uv counts windows, alpha tells houses apart.</summary>
internal sealed class City(StadiumStyle style)
{
    private const float WindowWidth = 2.1f;
    private const float Storey = 3.1f;
    private const int Rings = 4;

    private readonly Builder city = new();
    private readonly Random chance = new((int)style.TownSeed);

    public Builder Build()
    {
        city.Quad(new(-900, -0.3f, -900), new(-900, -0.3f, 900), new(900, -0.3f, 900), new(900, -0.3f, -900), new Color(0.35f, 0.36f, 0.38f), new Rect(0, -1, 0, 0));
        for (var ring = Rings - 1; ring >= 0; ring--)
        {
            var distance = 210 + ring * 85;
            var step = 13.5f / distance;
            for (var turn = 0f; turn < MathF.Tau; turn += step * (1.1f + 0.5f * chance.NextSingle()))
            {
                var place = new Vector3(MathF.Sin(turn), 0, MathF.Cos(turn)) * (distance + chance.NextSingle() * 50) - new Vector3(0, 0, Footprint.PitchLength / 2);
                // Two groups of towers make a skyline that one remembers.
                var centre = Hill(turn, 0.22f, 0.30f) + 0.7f * Hill(turn, -0.75f, 0.22f) + 0.5f * Hill(turn, 2.6f, 0.5f);
                var height = style.TownHeight * (0.30f + ring * 0.14f + centre * (0.35f + 1.15f * chance.NextSingle() * chance.NextSingle()) + 0.3f * chance.NextSingle());
                AddHouse(place, turn + (chance.NextSingle() - 0.5f) * 0.7f, 9 + chance.NextSingle() * 10, height, centre);
            }
        }
        return city;
    }

    private static float Hill(float turn, float middle, float width)
    {
        var away = MathF.IEEERemainder(turn - middle, MathF.Tau) / width;
        return MathF.Exp(-away * away);
    }

    private void AddHouse(Vector3 foot, float turn, float width, float height, float centre)
    {
        var grey = 0.62f + chance.NextSingle() * 0.38f;
        var warmth = (chance.NextSingle() - 0.4f) * 0.16f;
        var color = new Color(grey * (1 + warmth), grey, grey * (1 - warmth), chance.NextSingle());
        AddBlock(foot, turn, width, width * (0.7f + chance.NextSingle() * 0.5f), height, color);
        if (height < style.TownHeight * 0.8f) return;
        var top = height;
        for (var step = chance.Next(3); step > 0; step--)
        {
            var rise = height * (0.06f + 0.10f * chance.NextSingle());
            AddBlock(foot + Vector3.UnitY * top, turn, width *= 0.72f, width, rise, color);
            top += rise;
        }
        if (centre > 0.4f && chance.Next(2) == 0) AddBlock(foot + Vector3.UnitY * top, turn, 0.5f, 0.5f, height * 0.22f, color, isBlind: true);
    }

    private void AddBlock(Vector3 foot, float turn, float width, float depth, float height, Color color, bool isBlind = false)
    {
        var (x, z) = (new Vector3(MathF.Cos(turn), 0, -MathF.Sin(turn)) * (width / 2), new Vector3(MathF.Sin(turn), 0, MathF.Cos(turn)) * (depth / 2));
        var up = Vector3.UnitY * height;
        Wall(-z, x, width);
        Wall(x, z, depth);
        Wall(-x, -z, depth);
        Wall(z, -x, width);
        city.Quad(foot - x - z + up, foot - x + z + up, foot + x + z + up, foot + x - z + up, color, new Rect(0, -1, 0, 0));

        void Wall(Vector3 front, Vector3 right, float length) => city.Quad(
            foot + front - right, foot + front - right + up, foot + front + right + up, foot + front + right, color,
            isBlind ? new Rect(0, -1, 0, 0) : new Rect(0, 0, MathF.Round(length / WindowWidth), MathF.Round(height / Storey)));
    }
}
