/*
 * Decodes a picture with Skia and adds it as a texture, or reports it when the decoder returns
 * null.
 */
using SkiaSharp;

namespace Ostrelle.Baker;

[Imports(".png .jpg")]
public sealed class ImageImporter : Importer
{
    public override void Import(Source source)
    {
        using var bitmap = SKBitmap.Decode(source.Bytes());
        if (bitmap is null) source.Report(1, "This is no picture.");
        else source.Add(Pictures.ToTexture(bitmap));
    }
}
