namespace Ostrelle.Baker;

/// <summary>Paper from the last goal, which lies in the grass where free kicks are taken.</summary>
internal static class Litter
{
    private const int Pieces = 2000;

    public static Builder Build(StadiumStyle style)
    {
        var litter = new Builder();
        var chance = new Random(4);
        var colors = style.Confetti.Split(' ').Select(Color.Parse).ToArray();
        for (var i = 0; i < Pieces; i++)
        {
            var place = new Vector3((chance.NextSingle() - 0.5f) * 44, 0.02f, -15 - 27 * chance.NextSingle());
            // The wind has left it in heaps.
            if (Noise.At(place * 0.3f) < 0.7f * chance.NextSingle() - 0.2f) continue;
            var (sin, cos) = MathF.SinCos(MathF.Tau * chance.NextSingle());
            var size = 0.016f + 0.02f * chance.NextSingle();
            var (along, across, curl) = (new Vector3(cos, 0, sin) * size * 1.5f, new Vector3(-sin, 0, cos) * size, Vector3.UnitY * size * chance.NextSingle());
            litter.Quad(place - along - across, place - along + across, place + along + across + curl, place + along - across + curl, colors[chance.Next(colors.Length)]);
        }
        return litter;
    }
}
