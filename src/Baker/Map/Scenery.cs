namespace Ostrelle.Baker;

/// <summary>
/// Puts up what the drawing of a city names, each thing a little different from the next. The road of the levels stays free.
/// Small letters are small things: <c>t</c> tree, <c>p</c> fir, <c>y</c> palm, <c>r</c> rocks, <c>h</c> cottage, <c>m</c> market,
/// <c>s</c> shop, <c>d</c> café tables, <c>i</c> people, <c>u</c> umbrella, <c>o</c> boat, <c>a</c> lantern, <c>n</c> bench, <c>c</c> chimney; the
/// others are <c>H</c> house, <c>b</c> block, <c>T</c> tower, <c>k</c> church, <c>K</c> town hall, <c>F</c> fountain, <c>G</c> hall,
/// <c>S</c> stadium, <c>C</c> court, <c>L</c> lighthouse, <c>W</c> big wheel, <c>M</c> mountain.
/// </summary>
internal sealed partial class Scenery(Landscape land)
{
    private readonly Color[] walls = Colors(land.Style.Walls);
    private readonly Color[] roofs = Colors(land.Style.Roofs);
    private readonly Color[] leaves = Colors(land.Style.Leaves);
    private readonly Color[] cloth = Colors(land.Style.Cloth);
    private Random chance = new(0);

    /// <summary>In slices along the row, so that what is out of sight costs nothing.</summary>
    public Clay[] Slices { get; } = [new(), new(), new(), new()];

    public List<(Vector3 Place, float Range)> Lamps { get; } = [];

    public List<Mover> Movers { get; } = [];

    /// <summary>The middles of clouds.</summary>
    public List<Vector3> Clouds { get; } = [];

    public Color CloudColor => Color.Lerp(land.Style.SkyLow, white, IsNight ? 0.1f : 0.75f);

    /// <summary>Where smoke rises.</summary>
    public List<Vector3> Chimneys { get; } = [];

    private Clay clay = null!;

    /// <summary>What is being built on.</summary>
    private (int Column, int Row) site;

    public void Build()
    {
        for (var row = 0; row < CityPlan.Rows; row++)
            for (var column = 0; column < CityPlan.Columns; column++)
            {
                site = (column, row);
                // Numbers in steps would make neighbours alike.
                chance = new Random((int)BitOperations.Crc32C(0, (uint)(column << 8 | row)));
                clay = Slices[column * Slices.Length / CityPlan.Columns];
                var sign = land.Plan.At(column, row);
                var aside = IsHouse(sign) ? 0.06f : 0.5f;
                if (HasRoom(sign, column, row)) Put(sign, CityPlan.Middle(column, row) + new Vector3(Range(-aside, aside), 0, Range(-aside, aside)));
            }
        AddClouds();
    }

    private void Put(char sign, Vector3 place)
    {
        switch (sign)
        {
            case 't' or ',': AddTree(place); break;
            case 'p': AddFir(place); break;
            case 'y': AddPalm(place); break;
            case 'r': AddRocks(place); break;
            case 'M': AddMountain(place); break;
            case 'h': AddHouse(place, Range(2.9f, 3.2f), Range(2.4f, 3)); break;
            case 'H': AddHouse(place, Range(3.2f, 3.4f), Range(4, 5.2f)); break;
            case 's': AddShop(place); break;
            case 'b': AddBlock(place, Range(6, 9)); break;
            case 'T': AddBlock(place, Range(6.5f, 9)); break;
            case 'k': AddChurch(place); break;
            case 'K': AddTownHall(place); break;
            case 'c': AddFactory(place); break;
            case 'm': AddStall(place); break;
            case 'd': AddTables(place); break;
            case 'i': AddPeople(place, 3); break;
            case 'u': AddUmbrella(place); break;
            case 'a': AddLantern(place); break;
            case 'n': AddBench(place); break;
            case 'o': AddBoat(place); break;
            case 'F': AddFountain(place); break;
            case 'W': AddWheel(place); break;
            case 'L': AddLighthouse(place); break;
            case 'G': AddHall(place); break;
            case 'S': AddStadium(place); break;
            case 'C': AddCourt(place); break;
        }
    }

    /// <summary>Houses fill their cells and stand side by side: none may run into the next.</summary>
    private static bool IsHouse(char sign) => sign is 'h' or 's' or 'H' or 'b' or 'T' or 'k';

    /// <summary>How far the road must stay away; 0 for what is no thing.</summary>
    private static float Room(char sign) => sign switch
    {
        't' or 'p' or 'u' or 'a' or 'r' or 'd' or 'i' or 'n' => 3,
        'y' => 4,
        'h' or 's' or 'm' or 'o' or 'F' => 4.2f,
        'H' or 'b' or 'c' or 'k' or 'T' or 'L' => 5.2f,
        'M' or 'W' => 6,
        'K' => 7,
        'G' or 'C' => 8.5f,
        'S' => 8.9f,
        _ => 0,
    };

    /// <summary>What hides a tile behind it when it stands too near.</summary>
    private static float Height(char sign) => sign switch
    {
        'T' => 13,
        'L' => 14,
        'W' or 'K' => 13,
        'S' => 11,
        'b' or 'c' or 'k' => 10,
        'H' or 'G' => 7.5f,
        'C' or 'u' or 'o' or 'm' or 'F' or 'd' or 'i' or 'n' => 2.5f,
        'r' => 1,
        _ => 5.6f,
    };

    /// <summary>
    /// Whether a cell's thing can stand there: tiles are wider than the road, bags and gifts stand beside them, and all of them
    /// must be seen.
    /// </summary>
    public static bool HasRoom(char sign, int column, int row)
    {
        var (room, height, place) = (Room(sign), Height(sign), CityPlan.Middle(column, row));
        return room > 0 && Ground.DistanceToRoad(place.X, place.Z) >= room
            && !Road.Places.Zip(Road.Sides).Any(level => Hides(place, level.First, room + 1.4f, height)
                || Hides(place, level.First + level.Second, room - 0.6f, height) || Hides(place, level.First - level.Second, room - 0.6f, height));
    }

    /// <summary>The camera looks down by 38 degrees, and askew at what lies near the left or the right edge of a wide window.</summary>
    private static bool Hides(Vector3 place, Vector3 other, float room, float height)
    {
        const float askew = 0.5f;
        var behind = other.Z - place.Z;
        return Vector3.Distance(place, other) < room || (behind > 0 && behind < height * 1.28f + 2 && MathF.Abs(place.X - other.X) < room - 0.4f + askew * behind);
    }

    private float Range(float from, float to) => from + (to - from) * chance.NextSingle();

    private Color Pick(Color[] colors) => colors[chance.Next(colors.Length)] * Range(0.95f, 1.05f);

    private static Color[] Colors(string list) => [.. list.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Color.Parse)];
}
