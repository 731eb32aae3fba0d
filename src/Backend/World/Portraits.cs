using System.Collections.Concurrent;
using System.Numerics;
using static Ostrelle.Backend.World.Canvas;

namespace Ostrelle.Backend.World;

/// <summary>Faces for the invented players, each drawn when somebody first wants to see it.</summary>
internal static class Portraits
{
    private const int Size = 256;

    private static readonly Vector3[] skins = Colors("#F6D3B8 #EDBE9A #D9A075 #B97F55 #8D5A3A #643D28");

    /// <summary>Each haircut has one, in the order of their names.</summary>
    private static readonly Vector3[] hairs = Colors("#7A5030 #402A1F #6B4529 #38251A #4A3020 #2A1D15");
    private static readonly Vector3[] grounds = Colors("#2F62E0 #3FA9F5 #8B5CF6 #1E9E78 #FF8A1F #E0485A #FFC533 #5B6F95");
    private static readonly Vector3[] irises = Colors("#3B2618 #5A3A20 #3F6B4A #3A6EA5");
    private static readonly Vector3 white = new(0.98f);
    private static readonly Vector3 ink = Color("#1A1B26");
    private static readonly Vector3 shade = new(0.64f, 0.57f, 0.57f);
    private static readonly Vector3 sky = Color("#3FA9F5") * 0.22f;
    private static readonly Vector3 lamp = Vector3.Normalize(new(-0.45f, -0.55f, 0.8f));

    private static readonly ConcurrentDictionary<string, Task<byte[]>> drawn = new();

    /// <summary>
    /// Whoever shows a list of friends asks for all their faces at once, and the game on the same machine needs its processors, too.
    /// </summary>
    private static readonly SemaphoreSlim turn = new(1);

    private static readonly Lazy<byte[]> nobody = new(DrawNobody);

    public static byte[] Nobody => nobody.Value;

    public static Task<byte[]> OfAsync(InventedPlayer player) => OfAsync(player.Id, player.IsWoman);

    /// <summary>Somebody who doesn't play; those with even numbers are women.</summary>
    public static Task<byte[]> OfStrangerAsync(string number) => OfAsync("stranger " + number, (number[^1] - '0') % 2 == 0);

    private static Task<byte[]> OfAsync(string person, bool isWoman) => drawn.GetOrAdd(person, DrawInTurnAsync, isWoman);

    private static async Task<byte[]> DrawInTurnAsync(string person, bool isWoman)
    {
        await turn.WaitAsync();
        try
        {
            return Draw(person, isWoman);
        }
        finally
        {
            turn.Release();
        }
    }

    private static byte[] DrawNobody()
    {
        var canvas = new Canvas(Size);
        canvas.Fill(Everywhere, static point => Color("#5B6F95") * (1.05f - (0.15f * point.Y)));
        canvas.Fill(Either(Ellipse(0, -0.12f, 0.4f, 0.48f), Ellipse(0, 1.1f, 0.8f, 0.6f)), Color("#8FA3C4"));
        return canvas.ToPng();
    }

    public static byte[] Draw(string person, bool isWoman)
    {
        var looks = Looks.Of(person, isWoman);
        var chance = new Chance(person + " face");
        var (skin, hair, ground) = (skins[looks.Skin], hairs[(int)looks.Hair], chance.Pick(grounds));
        var canvas = new Canvas(Size);
        canvas.Fill(Everywhere, point => ground * (0.9f - (0.22f * point.Y)));
        if (looks.Hair == Hair.Long) canvas.Fill(Ellipse(0, 0.14f, 0.55f, chance.Next() < 0.5 ? 0.68f : 0.82f), Lit(hair * 0.75f, 0, 0, 0.6f, 0.9f));
        DrawShirt(canvas, looks.Kit, skin);
        var head = DrawHead(canvas, skin, 0.39f + (0.05f * (float)chance.Next()));
        if (looks.Beard != Beard.None) DrawBeard(canvas, head, Vector3.Lerp(skin, hair, 0.85f), looks.Beard == Beard.Full);
        DrawHair(canvas, head, skin, hair, looks.Hair, chance);
        DrawFeatures(canvas, skin, hair, isWoman, chance);
        return canvas.ToPng();
    }

    /// <summary>The colour of something round in the light of a lamp at the upper left, with a little of the sky on its dark side.</summary>
    private static Func<Vector2, Vector3> Lit(Vector3 color, float x, float y, float width, float height) => Lit(_ => color, x, y, width, height);

    private static Func<Vector2, Vector3> Lit(Func<Vector2, Vector3> color, float x, float y, float width, float height) => point =>
    {
        var side = (point - new Vector2(x, y)) / new Vector2(width, height);
        var front = MathF.Sqrt(Math.Max(0, 1 - side.LengthSquared()));
        var light = Math.Max(0, Vector3.Dot(new Vector3(side, front), lamp));
        return (color(point) * (shade + new Vector3(0.5f * light))) + (sky * (Math.Max(0, side.X) * (1 - front)));
    };

    /// <summary>The same shape with a blurred edge.</summary>
    /// <param name="blur">How far it reaches to both sides.</param>
    private static Func<Vector2, float> Soft(Func<Vector2, float> shape, float blur = 0.05f) => point =>
        shape(point) is var distance && Math.Abs(distance) < blur ? distance / (blur * Size) : distance;

    private static void DrawShirt(Canvas canvas, Kit kit, Vector3 skin)
    {
        var colors = Colors(kit.Colors);
        var body = Ellipse(0, 1.2f, 0.86f, 0.62f);
        var neck = Both(Ellipse(0, 0.5f, 0.2f, 0.4f), static point => point.Y - 0.68f);
        canvas.Fill(body, Lit(point => colors[HasPattern(kit.Cut, point) ? 1 : 0], 0, 1.25f, 0.95f, 0.85f));
        canvas.Fill(Both(body, Soft(Ellipse(0.04f, 0.68f, 0.3f, 0.2f))), ink, 0.35f);
        canvas.Fill(Ellipse(0, 0.63f, 0.26f, 0.17f), Lit(colors[2], 0, 0.62f, 0.34f, 0.3f));
        canvas.Fill(Either(Ellipse(0, 0.6f, 0.2f, 0.14f), neck), Lit(skin * 0.9f, 0, 0.5f, 0.26f, 0.6f));
        canvas.Fill(Both(Either(Ellipse(0, 0.6f, 0.2f, 0.14f), neck), Soft(Ellipse(0.02f, 0.46f, 0.3f, 0.14f))), skin * 0.35f, 0.7f);
    }

    private static bool HasPattern(Cut cut, Vector2 point) => cut switch
    {
        Cut.Stripes => MathF.Sin(point.X * 18) > 0,
        Cut.Halves => point.X > 0,
        Cut.Sash => Math.Abs(point.X + 0.55f - (point.Y - 0.75f)) < 0.16f,
        _ => false,
    };

    /// <returns>Its outline.</returns>
    private static Func<Vector2, float> DrawHead(Canvas canvas, Vector3 skin, float width)
    {
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
        {
            canvas.Fill(Ellipse(side * (width + 0.02f), 0.04f, 0.075f, 0.115f), Lit(skin, side * width, 0.04f, 0.13f, 0.16f));
            canvas.Fill(Soft(Ellipse(side * (width + 0.025f), 0.045f, 0.03f, 0.06f), 0.02f), skin * 0.55f, 0.6f);
        }
        var head = Either(Ellipse(0, -0.08f, width + 0.02f, 0.46f), Ellipse(0, 0.1f, width - 0.03f, 0.42f));
        canvas.Fill(head, Lit(skin * 1.06f, 0, 0.02f, width + 0.12f, 0.66f));
        return head;
    }

    private static void DrawBeard(Canvas canvas, Func<Vector2, float> head, Vector3 hair, bool isFull)
    {
        var mouth = Ellipse(0, 0.34f, 0.15f, 0.065f);
        var lip = Stroke(new(-0.17f, 0.33f), new(0, 0.2f), new(0.17f, 0.33f), 0.05f);
        var chin = isFull
            ? Both(head, static point => 0.1f - point.Y + (0.75f * Math.Max(0, 0.3f - Math.Abs(point.X))))
            : Both(head, Ellipse(0, 0.43f, 0.17f, 0.14f));
        canvas.Fill(Soft(Either(Without(chin, mouth), lip), 0.011f), Lit(hair, 0, 0.1f, 0.52f, 0.62f));
    }

    private static void DrawHair(Canvas canvas, Func<Vector2, float> head, Vector3 skin, Vector3 hair, Hair style, Chance chance)
    {
        var part = (float)(chance.Next() - 0.5) * 0.14f;
        var cap = Ellipse(0, -0.12f, 0.47f, 0.5f);
        var forehead = Ellipse(part, 0.18f, 0.45f, 0.5f);
        Func<Vector2, float> face = point => forehead(point) + (0.022f * MathF.Abs(MathF.Sin((point.X - part) * 17)));
        var above = Both(cap, static point => point.Y - 0.02f - (0.1f * (0.47f - Math.Abs(point.X))));
        var shape = style switch
        {
            Hair.Long => Without(Either(cap, Ellipse(0, -0.1f, 0.5f, 0.52f)), Ellipse(part, 0.22f, 0.38f, 0.56f)),
            Hair.Crop => Without(above, face),
            Hair.Quiff => Without(Either(above, Ellipse(part, -0.52f, 0.36f, 0.18f)), face),
            Hair.Curls => Without(Curls(), Ellipse(0, 0.2f, 0.4f, 0.52f)),
            Hair.Knot => Either(Without(above, face), Ellipse(0, -0.68f, 0.17f, 0.15f)),
            _ => Both(head, Without(above, Ellipse(0, 0.16f, 0.44f, 0.52f))),
        };
        canvas.Fill(Both(head, Soft(point => shape(point - new Vector2(0.015f, 0.045f)), 0.033f)), skin * 0.4f, 0.5f);
        var color = style == Hair.Buzz ? Vector3.Lerp(skin, hair, 0.7f) : hair;
        // Strands run from the crown, and combed hair shines where it bends.
        canvas.Fill(shape, Lit(point =>
        {
            var (strand, bend) = (MathF.Atan2(point.X - part, point.Y + 0.75f), Vector2.Distance(point, new(0.06f, 0.12f)) - 0.57f);
            return color * (0.92f + (0.06f * MathF.Sin(strand * 46)) + (0.04f * MathF.Sin(strand * 107)) + (0.24f * MathF.Exp(-90 * bend * bend)));
        }, 0, -0.05f, 0.62f, 0.78f));
    }

    private static Func<Vector2, float> Curls()
    {
        var curls = Ellipse(0, -0.2f, 0.46f, 0.44f);
        for (var i = 0; i <= 8; i++)
        {
            var angle = MathF.PI * (i / 8f);
            curls = Either(curls, Ellipse(-0.46f * MathF.Cos(angle), -0.16f - (0.42f * MathF.Sin(angle)), 0.14f, 0.14f));
        }
        return curls;
    }

    private static void DrawFeatures(Canvas canvas, Vector3 skin, Vector3 hair, bool isWoman, Chance chance)
    {
        var (apart, brow, smile) = (0.165f + (0.025f * (float)chance.Next()), (float)chance.Next() * 0.03f, 0.05f + (0.07f * (float)chance.Next()));
        var iris = chance.Pick(IsDark(skin) ? irises[..2] : irises);
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
        {
            var x = side * apart;
            var eye = Ellipse(x, 0.02f, 0.085f, 0.068f);
            canvas.Fill(Soft(Ellipse(x, 0, 0.11f, 0.09f), 0.026f), skin * 0.5f, 0.3f);
            canvas.Fill(eye, point => white * (0.8f + Math.Clamp((point.Y + 0.03f) * 4, 0, 0.2f)));
            canvas.Fill(Both(eye, Ellipse(x, 0.02f, 0.052f, 0.056f)), point => iris * (1 + Math.Clamp((point.Y - 0.01f) * 14, -0.4f, 0.7f)));
            canvas.Fill(Ellipse(x, 0.02f, 0.026f, 0.029f), ink);
            canvas.Fill(Ellipse(x - 0.018f, -0.002f, 0.014f, 0.014f), white);
            canvas.Fill(Stroke(new(x - 0.088f, 0.012f), new(x, -0.1f), new(x + 0.088f, 0.012f), isWoman ? 0.028f : 0.018f), ink);
            canvas.Fill(Soft(Stroke(new(x - 0.095f, -0.11f - (side * brow)), new(x, -0.18f), new(x + 0.095f, -0.11f + (side * brow)), isWoman ? 0.026f : 0.044f), 0.008f), hair * 0.7f);
            canvas.Fill(Soft(Ellipse(side * 0.25f, 0.18f, 0.09f, 0.06f)), Color("#E0485A"), isWoman ? 0.28f : 0.16f);
        }
        canvas.Fill(Soft(Ellipse(0.015f, 0.19f, 0.075f, 0.035f), 0.026f), skin * 0.4f, 0.5f);
        canvas.Fill(Soft(Ellipse(0, 0.14f, 0.055f, 0.05f), 0.013f), Lit(skin * 1.12f, 0, 0.14f, 0.075f, 0.07f));
        canvas.Fill(Soft(Ellipse(-0.012f, 0.05f, 0.018f, 0.09f), 0.033f), white, 0.22f);
        var mouth = Stroke(new(-0.13f, 0.31f), new(0, 0.31f + (2 * smile)), new(0.13f, 0.31f), 0.026f);
        if (smile > 0.08f) canvas.Fill(Both(Ellipse(0, 0.31f, 0.13f, smile), static point => 0.31f - point.Y), white);
        canvas.Fill(mouth, isWoman ? Color("#B23A4C") : skin * 0.45f);
        canvas.Fill(Soft(Ellipse(0, 0.38f + smile, 0.08f, 0.018f), 0.02f), skin * 0.4f, 0.35f);
    }

    private static bool IsDark(Vector3 skin) => skin.X < 0.75f;

    private static Vector3[] Colors(string codes) => [.. codes.Split(' ').Select(Color)];

    private static Vector3 Color(string code)
    {
        var number = Convert.ToInt32(code[1..], 16);
        return new Vector3(number >> 16, (number >> 8) & 255, number & 255) / 255;
    }
}
