using System.Numerics;

namespace Ostrelle.Desktop;

/// <summary>Pictures of a scene for the content folder. They are drawn larger and then reduced, which makes their edges smooth.</summary>
internal static class Photograph
{
    public const int Fineness = 3;

    public static Texture Take(Camera camera, int width, int height)
    {
        camera.Target = new RenderTexture(width * Fineness, height * Fineness);
        camera.RenderNow();
        var large = camera.Target.ReadBack();
        camera.Target = null;
        return Reduce(large);
    }

    public static Texture Reduce(Texture large)
    {
        var (width, height) = (large.Width / Fineness, large.Height / Fineness);
        var (pixels, small) = (large.Pixels!, new byte[width * height * 4]);
        for (var i = 0; i < width * height; i++)
        {
            var sum = Vector4.Zero;
            for (var j = 0; j < Fineness * Fineness; j++)
            {
                var at = ((i / width * Fineness + j / Fineness) * large.Width + i % width * Fineness + j % Fineness) * 4;
                var alpha = (float)pixels[at + 3];
                sum += new Vector4(pixels[at] * alpha, pixels[at + 1] * alpha, pixels[at + 2] * alpha, alpha);
            }
            if (sum.W > 0) (small[i * 4], small[i * 4 + 1], small[i * 4 + 2]) = ((byte)(sum.X / sum.W), (byte)(sum.Y / sum.W), (byte)(sum.Z / sum.W));
            small[i * 4 + 3] = (byte)(sum.W / (Fineness * Fineness));
        }
        return new Texture(width, height, small);
    }
}
