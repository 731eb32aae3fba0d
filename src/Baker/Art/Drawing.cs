using System.Globalization;
using System.Xml;
using System.Xml.Linq;
using SkiaSharp;
using Svg.Skia;

namespace Ostrelle.Baker;

/// <summary>
/// An SVG drawing that becomes a sprite. Its root says what the sprite needs beyond the picture: border="24" or
/// "left,top,right,bottom" for slicing, pivot="0.5,0", and tints="lime orange" for one sprite a colour, named
/// "file-lime" and drawn with that colour as "$tint".
/// </summary>
public sealed class Drawing
{
    /// <summary>Gradients and shadows that every drawing may use: they give all art one light.</summary>
    private const string Shared = "light.svg";

    private readonly string svg;

    public Drawing(string name, string svg) : this(name, svg, XDocument.Parse(svg).Root!) { }

    private Drawing(string name, string svg, XElement root)
    {
        Name = name;
        this.svg = svg;
        var view = Numbers(root, "viewBox") is { Length: 4 } v ? v : throw new FormatException("The drawing needs a viewBox.");
        (Width, Height) = ((int)MathF.Ceiling(view[2]), (int)MathF.Ceiling(view[3]));
        Pixels = (int?)Numbers(root, "pixels")?[0];
        Border = Numbers(root, "border") switch
        {
            null => default,
            { Length: 1 } b => new Border(b[0], b[0], b[0], b[0]),
            { Length: 4 } b => new Border(b[0], b[1], b[2], b[3]),
            _ => throw new FormatException("A border has one number or four: left, top, right, bottom."),
        };
        Pivot = Numbers(root, "pivot") switch
        {
            null => new Vector2(0.5f),
            { Length: 2 } p => new Vector2(p[0], p[1]),
            _ => throw new FormatException("A pivot has two numbers."),
        };
    }

    public string Name { get; }

    public int Width { get; }

    public int Height { get; }

    /// <summary>Pixels a unit, if the drawing wants a number of its own.</summary>
    public int? Pixels { get; }

    public Border Border { get; }

    public Vector2 Pivot { get; }

    public static List<Drawing> Read(Source source, string file)
    {
        var drawings = new List<Drawing>();
        try
        {
            var text = source.Text(file);
            var name = Path.GetFileNameWithoutExtension(file);
            var root = XDocument.Parse(text).Root!;
            if (text.Contains("url(#", StringComparison.Ordinal)) text = AddShared(text, source.Text(Shared));
            if (root.Attribute("tints")?.Value is not { } tints) drawings.Add(new Drawing(name, Palette.Fill(source, text, file), root));
            else
                foreach (var tint in tints.Split(' ', StringSplitOptions.RemoveEmptyEntries))
                    drawings.Add(new Drawing($"{name}-{tint}", Palette.Fill(source, text, file, tint), root));
        }
        catch (XmlException e)
        {
            source.Report(e.LineNumber, e.Message, file);
        }
        catch (FormatException e)
        {
            source.Report(1, e.Message, file);
        }
        return drawings;
    }

    /// <summary>Without line breaks, so that messages still name the right line.</summary>
    private static string AddShared(string text, string shared)
    {
        var start = text.IndexOf('>', text.IndexOf("<svg", StringComparison.Ordinal)) + 1;
        var inner = shared[(shared.IndexOf('>') + 1)..shared.LastIndexOf('<')].ReplaceLineEndings(" ");
        return text.Insert(start, inner);
    }

    public SKBitmap Render(int scale)
    {
        using var drawing = new SKSvg();
        drawing.Settings.TypefaceProviders = [new InterTypefaces()];
        if (drawing.FromSvg(svg) is not { } picture) throw new InvalidDataException($"'{Name}' can't be drawn.");
        var bitmap = new SKBitmap(new SKImageInfo(Width * scale, Height * scale, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear();
        canvas.Scale(scale);
        canvas.DrawPicture(picture);
        return bitmap;
    }

    private static float[]? Numbers(XElement root, string attribute) =>
        root.Attribute(attribute)?.Value.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries)
            .Select(n => float.Parse(n, CultureInfo.InvariantCulture)).ToArray();
}
