namespace Ostrelle.Engine;

/// <summary>Where the game's picture lies in its window, in pixels from the lower left corner.</summary>
internal readonly record struct PictureFit(int X, int Y, int Width, int Height)
{
    /// <summary>The shapes for which screens are laid out, as width by height.</summary>
    private const float Slimmest = 9f / 16, Widest = 2.4f;

    /// <summary>The greatest picture of such a shape, centred; what is left of the window shows a backdrop.</summary>
    public static PictureFit In(int width, int height)
    {
        var shape = Math.Clamp((float)width / height, Slimmest, Widest);
        var own = (Width: Math.Min(width, (int)MathF.Round(height * shape)), Height: Math.Min(height, (int)MathF.Round(width / shape)));
        return new PictureFit((width - own.Width) / 2, (height - own.Height) / 2, Math.Max(own.Width, 1), Math.Max(own.Height, 1));
    }
}
