/*
 * Renders a camera's view at three times the wanted size, averages it down and can embed the
 * result in a drawing of the content folder. Take draws and leaves the averaging to Reduce, which
 * also accepts pictures drawn elsewhere at Fineness times their size. PutInto encodes finished
 * pictures and swaps them into the drawing's text.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace Ostrelle.Desktop;

/// <summary>Pictures of a scene for the content folder. They are drawn larger and then reduced, which makes their edges smooth.</summary>
internal static class Photograph
{
    public const int Fineness = 3;
    private const int Quality = 88;

    public static Texture Take(Camera camera, int width, int height)
    {
        camera.Target = new RenderTexture(width * Fineness, height * Fineness);
        camera.RenderNow();
        var large = camera.Target.ReadBack();
        camera.Target = null;
        return Reduce(large);
    }

    /// <summary>Puts pictures in the places of those that a drawing of the content folder has.</summary>
    /// <param name="pictures">Each with the id of its element.</param>
    public static void PutInto(string drawing, params ReadOnlySpan<(string Id, Texture Picture)> pictures)
    {
        var file = Path.Combine(ContentFolder(), drawing);
        var text = File.ReadAllText(file);
        foreach (var (id, picture) in pictures)
        {
            var data = Convert.ToBase64String(Picture.EncodeFilm([picture], TimeSpan.Zero, Quality));
            // The match covers just the link's value, and id must stand before xlink:href in the
            // tag. An id that is not found changes nothing. Base64 has no dollar sign, so the
            // replacement is taken literally.
            text = Regex.Replace(text, $"""(?<=<image id="{id}"[^>]* xlink:href=")[^"]*""", $"data:image/webp;base64,{data}");
        }
        File.WriteAllText(file, text);
    }

    /// <summary>
    /// The path starts from the caller's source file, whose name uses up the first step upwards;
    /// callers must therefore lie three folders below the root.
    /// </summary>
    public static string ContentFolder([CallerFilePath] string here = "") => Path.GetFullPath("../../../../content", here);

    public static Texture Reduce(Texture large)
    {
        var (width, height) = (large.Width / Fineness, large.Height / Fineness);
        var (pixels, small) = (large.Pixels!, new byte[width * height * 4]);
        for (var i = 0; i < width * height; i++)
        {
            var sum = Vector4.Zero;
            for (var j = 0; j < Fineness * Fineness; j++)
            {
                // With a small width of 2 and a large one of 6, i = 3 and j = 5 give row 4 and
                // column 5, so byte (4 * 6 + 5) * 4 = 116.
                var at = ((i / width * Fineness + j / Fineness) * large.Width + i % width * Fineness + j % Fineness) * 4;
                var alpha = (float)pixels[at + 3];
                // Colours are weighted by alpha, so clear pixels do not darken an edge: one opaque
                // red pixel among nine clear ones' places gives red 255 with alpha 255 / 9 = 28.
                sum += new Vector4(pixels[at] * alpha, pixels[at + 1] * alpha, pixels[at + 2] * alpha, alpha);
            }
            if (sum.W > 0) (small[i * 4], small[i * 4 + 1], small[i * 4 + 2]) = ((byte)(sum.X / sum.W), (byte)(sum.Y / sum.W), (byte)(sum.Z / sum.W));
            small[i * 4 + 3] = (byte)(sum.W / (Fineness * Fineness));
        }
        return new Texture(width, height, small);
    }
}
