using System.Collections.Concurrent;
using System.Numerics;
using static Ostrelle.Backend.World.Canvas;

namespace Ostrelle.Backend.World;

/// <summary>Faces for the invented players, each drawn when somebody first wants to see it.</summary>
internal static class Portraits
{
    private const int Size = 256;

    private static readonly Vector3[] skins = Colors("#F6D3B8 #EDBE9A #D9A075 #B97F55 #8D5A3A #643D28");
    private static readonly Vector3[] hairs = Colors("#1C1714 #2E211A #4A3020 #6E4526 #A8713A #D9B060 #9C4A25");
    private static readonly Vector3[] grounds = Colors("#2F62E0 #3FA9F5 #8B5CF6 #1E9E78 #FF8A1F #E0485A #FFC533 #5B6F95");
    private static readonly Vector3[] shirts = Colors("#F4F7FC #F0384B #1E3A8A #B6F03C #FFC533 #17233F #FF8A1F #19A974");
    private static readonly Vector3[] irises = Colors("#3B2618 #5A3A20 #3F6B4A #3A6EA5");
    private static readonly Vector3 white = new(0.98f);
    private static readonly Vector3 ink = Color("#1A1B26");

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
        var (skin, ground, shirt) = (skins[looks.Skin], chance.Pick(grounds), chance.Pick(shirts));
        var hair = chance.Pick(IsDark(skin) ? hairs[..3] : hairs);
        var canvas = new Canvas(Size);
        canvas.Fill(Everywhere, point => ground * (1 - (0.22f * point.Y)));
        canvas.Fill(Ellipse(0, 0.1f, 0.88f, 0.88f), white, 0.12f);
        if (looks.Hair == Hair.Long) canvas.Fill(Ellipse(0, 0.14f, 0.55f, chance.Next() < 0.5 ? 0.72f : 0.9f), hair * 0.8f);
        DrawShirt(canvas, shirt, skin, chance);
        DrawHead(canvas, skin, 0.39f + (0.05f * (float)chance.Next()));
        if (looks.Beard != Beard.None) DrawBeard(canvas, hair, looks.Beard == Beard.Full);
        DrawHair(canvas, hair, looks.Hair, chance);
        DrawFeatures(canvas, skin, hair, isWoman, chance);
        return canvas.ToPng();
    }

    private static void DrawShirt(Canvas canvas, Vector3 shirt, Vector3 skin, Chance chance)
    {
        var body = Ellipse(0, 1.2f, 0.86f, 0.62f);
        var (stripes, second) = (chance.Next(0, 3), chance.Pick(shirts));
        canvas.Fill(body, point => (stripes == 1 && MathF.Sin(point.X * 18) > 0) || (stripes == 2 && Math.Abs(point.X) > 0.5f) ? second : shirt);
        canvas.Fill(Ellipse(0, 0.62f, 0.27f, 0.2f), second * 0.9f);
        canvas.Fill(Ellipse(0, 0.58f, 0.2f, 0.17f), skin * 0.82f);
        canvas.Fill(Both(Ellipse(0, 0.5f, 0.2f, 0.4f), static point => point.Y - 0.62f), skin * 0.82f);
    }

    private static void DrawHead(Canvas canvas, Vector3 skin, float width)
    {
        foreach (var side in (ReadOnlySpan<float>)[-1, 1]) canvas.Fill(Ellipse(side * (width + 0.02f), 0.02f, 0.08f, 0.12f), skin * 0.88f);
        canvas.Fill(Either(Ellipse(0, -0.08f, width + 0.02f, 0.46f), Ellipse(0, 0.1f, width - 0.03f, 0.42f)), point => skin * (1.02f - (0.1f * Math.Max(0, point.X + point.Y))));
    }

    private static void DrawBeard(Canvas canvas, Vector3 hair, bool isFull)
    {
        var jaw = Both(Ellipse(0, 0.1f, 0.39f, 0.44f), static point => 0.12f - point.Y + (0.5f * Math.Max(0, 0.24f - Math.Abs(point.X))));
        canvas.Fill(isFull ? jaw : Ellipse(0, 0.46f, 0.13f, 0.1f), hair, isFull ? 0.85f : 0.9f);
    }

    private static void DrawHair(Canvas canvas, Vector3 hair, Hair style, Chance chance)
    {
        var part = (float)(chance.Next() - 0.5) * 0.14f;
        var cap = Ellipse(0, -0.12f, 0.47f, 0.5f);
        var face = Ellipse(part, 0.18f, 0.45f, 0.5f);
        var above = Both(cap, static point => point.Y - 0.02f);
        Func<Vector2, float> shape = style switch
        {
            Hair.Long => Without(Either(cap, Ellipse(0, -0.1f, 0.5f, 0.52f)), Ellipse(part, 0.22f, 0.38f, 0.56f)),
            Hair.Crop => Without(above, face),
            Hair.Quiff => Without(Either(above, Ellipse(part, -0.52f, 0.36f, 0.18f)), face),
            Hair.Curls => Without(Curls(), Ellipse(0, 0.2f, 0.4f, 0.52f)),
            Hair.Knot => Either(Without(above, face), Ellipse(0, -0.68f, 0.17f, 0.15f)),
            _ => Without(above, Ellipse(0, 0.16f, 0.44f, 0.52f)),
        };
        canvas.Fill(shape, point => hair * (1.08f - (0.25f * (point.Y + 0.6f))), style == Hair.Buzz ? 0.55f : 1);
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
        var (apart, brow, smile) = (0.16f + (0.03f * (float)chance.Next()), (float)chance.Next() * 0.03f, 0.04f + (0.08f * (float)chance.Next()));
        var iris = chance.Pick(IsDark(skin) ? irises[..2] : irises);
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
        {
            var x = side * apart;
            canvas.Fill(Ellipse(x, 0.02f, 0.075f, 0.058f), white);
            canvas.Fill(Ellipse(x, 0.02f, 0.043f, 0.05f), iris);
            canvas.Fill(Ellipse(x, 0.02f, 0.022f, 0.026f), ink);
            canvas.Fill(Ellipse(x + 0.016f, 0.002f, 0.013f, 0.013f), white);
            canvas.Fill(Stroke(new(x - 0.08f, 0.015f), new(x, -0.085f), new(x + 0.08f, 0.015f), isWoman ? 0.026f : 0.014f), ink);
            canvas.Fill(Stroke(new(x - 0.09f, -0.1f - (side * brow)), new(x, -0.17f), new(x + 0.09f, -0.1f + (side * brow)), isWoman ? 0.026f : 0.042f), hair * 0.75f);
            canvas.Fill(Ellipse(side * 0.25f, 0.18f, 0.08f, 0.05f), Color("#E0485A"), 0.12f);
        }
        canvas.Fill(Stroke(new(0.015f, 0.06f), new(0.07f, 0.18f), new(-0.03f, 0.18f), 0.022f), skin * 0.76f);
        var mouth = Stroke(new(-0.13f, 0.3f), new(0, 0.3f + (2 * smile)), new(0.13f, 0.3f), 0.026f);
        if (smile > 0.08f) canvas.Fill(Both(Ellipse(0, 0.3f, 0.13f, smile), static point => 0.3f - point.Y), white);
        canvas.Fill(mouth, isWoman ? Color("#A83246") : skin * 0.5f);
    }

    private static bool IsDark(Vector3 skin) => skin.X < 0.75f;

    private static Vector3[] Colors(string codes) => [.. codes.Split(' ').Select(Color)];

    private static Vector3 Color(string code)
    {
        var number = Convert.ToInt32(code[1..], 16);
        return new Vector3(number >> 16, (number >> 8) & 255, number & 255) / 255;
    }
}
