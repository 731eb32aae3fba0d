namespace Ostrelle.Baker;

/// <summary>
/// Photographs supporters for the stands: a column for each line of the file, a row for each pose from the bottom up.
/// Red, green and blue say how brightly the light falls on shirt, second colour and skin, so that the crowd's shader
/// can dress each of them; what is none of these is hair and trousers.
/// </summary>
[Imports(".crowd", With = "Templates Solids Figures/Modelling")]
public sealed class CrowdImporter : Importer
{
    private const int CellWidth = 96;
    private const int CellHeight = 160;
    private const float MetresPerPixel = 0.0125f;
    private const float Floor = 0.12f;
    private const int Samples = 3;

    private static readonly Vector3 light = Maths.Direction(new Vector3(-0.35f, 0.75f, -0.65f));

    public override void Import(Source source)
    {
        var looks = source.Text().Split('\n', StringSplitOptions.TrimEntries)
            .Where(l => l.Length > 0 && !l.StartsWith('#')).Select(l => l.Split(' ').ToHashSet()).ToArray();
        var (width, height) = (looks.Length * CellWidth, FanPose.All.Length * CellHeight);
        var pixels = new byte[width * height * 4];
        Parallel.For(0, looks.Length * FanPose.All.Length, cell =>
        {
            var (column, row) = (cell % looks.Length, cell / looks.Length);
            var fan = new FanShape(FanPose.All[row], looks[column]);
            for (var y = 0; y < CellHeight; y++)
                for (var x = 0; x < CellWidth; x++)
                {
                    var seen = Look(fan, x, y);
                    var place = (height - 1 - row * CellHeight - y) * width + column * CellWidth + x;
                    // Textures are kept with plain colours; the graphics card gets them multiplied by alpha.
                    for (var i = 0; i < 3; i++) pixels[place * 4 + i] = (byte)Math.Clamp(seen[i] / MathF.Max(seen.W, 0.001f) * 255 + 0.5f, 0, 255);
                    pixels[place * 4 + 3] = (byte)(seen.W * 255 + 0.5f);
                }
        });
        source.Add(new Texture(width, height, pixels));
        source.AddText(nameof(Material), $"""<material shader="Grask!/Unlit/SpriteRampColor" _MainTex="{source.Name}" _Looks="{looks.Length}"/>""");
    }

    private static Vector4 Look(FanShape fan, int x, int y)
    {
        var sum = Trace(fan, At(0.5f, 0.5f), out var nearest);
        // Most of a picture is air.
        if (nearest > MetresPerPixel) return Vector4.Zero;
        for (var i = 0; i < Samples * Samples; i++)
        {
            if (i == Samples * Samples / 2) continue;
            sum += Trace(fan, At((i % Samples + 0.5f) / Samples, (i / Samples + 0.5f) / Samples), out _);
        }
        return sum / (Samples * Samples);

        Vector3 At(float dx, float dy) => new((x + dx - CellWidth / 2f) * MetresPerPixel, (y + dy) * MetresPerPixel + Floor, -0.55f);
    }

    /// <param name="nearest">How near the ray came to the fan.</param>
    private static Vector4 Trace(FanShape fan, Vector3 p, out float nearest)
    {
        nearest = float.MaxValue;
        for (var step = 0; step < 28 && p.Z < 0.25f; step++)
        {
            var distance = fan.Distance(p, out var part);
            nearest = MathF.Min(nearest, distance);
            if (distance < 0.002f) return Shade(fan, p, part);
            p.Z += distance * 0.9f;
        }
        return Vector4.Zero;
    }

    private static Vector4 Shade(FanShape fan, Vector3 p, FanPart part)
    {
        const float reach = 0.004f;
        float At(float x, float y, float z) => fan.Distance(p + new Vector3(x, y, z), out _);
        var here = At(0, 0, 0);
        var normal = Maths.Direction(new Vector3(At(reach, 0, 0) - here, At(0, reach, 0) - here, At(0, 0, reach) - here));
        var open = Math.Clamp(fan.Distance(p + (normal + Vector3.UnitY * 0.4f) * 0.09f, out _) / 0.09f, 0, 1);
        var lit = (0.36f + 0.64f * MathF.Max(Vector3.Dot(normal, light), 0)) * (0.45f + 0.55f * open);
        lit = MathF.Min(lit * 1.18f, 1);
        return part switch
        {
            FanPart.Shirt => new Vector4(lit, 0, 0, 1),
            FanPart.Accent => new Vector4(0, lit, 0, 1),
            FanPart.Skin => new Vector4(0, 0, lit, 1),
            // Lamps above him draw a bright edge round his hair.
            _ => new Vector4(0, 0, 0.75f * Math.Clamp(1.6f * normal.Y - 0.5f, 0, 1) * open, 1),
        };
    }
}
