namespace Ostrelle.Engine;

/// <summary>A typeface as texts name it: a font file, upright or slanted.</summary>
public sealed class Font : DataAsset
{
    /// <summary>The name of the font file in the built-in data, without its ending.</summary>
    public string Face = "Inter-SemiBold";

    /// <summary>How far the letters lean, as a share of their height; 0.2 reads as italic.</summary>
    public float Slant;

    /// <summary>How much fatter the letters are than the file's, as a share of their height.</summary>
    public float Boldness;

    /// <summary>The font of labels that name none.</summary>
    public static readonly Font Default = new() { Name = "Default" };

    /// <summary>The bundle of all fonts that texts can name.</summary>
    public const string BundleName = "fonts.gpak";

    public static Font? Find(string name) =>
        Bundle.Open(Path.Combine(ShippedData.Files, BundleName), out _) is { } bundle ? bundle.Get<Font>(name) : null;
}
