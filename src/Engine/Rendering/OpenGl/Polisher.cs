using Silk.NET.OpenGL;

namespace Ostrelle.Engine;

/// <summary>The last touch on the 3D picture: bright things shine into their surroundings, edges lose their steps.</summary>
internal sealed class Polisher(GL gl, PictureBuffers pictures)
{
    private const int Reduction = 4;

    /// <summary>By how much what is out of focus is smaller still.</summary>
    private const int SoftReduction = 2;
    private const float Strength = 0.55f;

    private readonly ScreenPass bright = new(gl, "Bright");
    private readonly ScreenPass shrink = new(gl, "Shrink");
    private readonly ScreenPass blur = new(gl, "Blur");
    private readonly ScreenPass polish = new(gl, "Polish");
    private readonly ScreenPass show = new(gl, "Show");
    private PictureBuffer? glow, half, small, soft, softHalf;

    /// <summary>Brings a drawn world into the picture, which may be sharper.</summary>
    /// <param name="shine">How much of the glow there is, 0 to 1.</param>
    /// <param name="smoothing">How much of the smoothing, 0 to 1.</param>
    public void Polish(PictureBuffer world, PictureBuffer picture, float shine, float smoothing)
    {
        world.Finish();
        if (shine > 0) FindGlow(world);
        picture.Bind(isFlat: true);
        if (shine <= 0 && smoothing <= 0)
        {
            show.Begin().Read(world).Set("uShare", 1).Draw();
            return;
        }
        polish.Begin().Read(world).Set("uGlow", shine > 0 ? glow!.Texture : 0, 1)
            .Set("uStep", 1f / world.Width, 1f / world.Height)
            .Set("uStrength", shine * Strength).Set("uSmooth", smoothing).Draw();
    }

    /// <summary>Fills the bound picture with a texture as it is.</summary>
    public void Show(uint texture) => show.Begin().Set("uPicture", texture, 0).Set("uSpare", 0f, 0f).Set("uShare", 1).Draw();

    /// <summary>Lays a finished picture over another, so that a part of it shows.</summary>
    public void Blend(PictureBuffer upper, float share, PictureBuffer lower)
    {
        lower.Bind(isFlat: true);
        var pass = show.Begin().Read(upper).Set("uShare", share);
        gl.Enable(EnableCap.Blend);
        gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        pass.Draw();
    }

    /// <summary>Keeps a copy, out of focus, of what has been drawn so far.</summary>
    public void Soften(PictureBuffer picture)
    {
        picture.Finish();
        small = FitSmall(small, picture);
        soft = FitSmall(soft, small, SoftReduction);
        softHalf = FitSmall(softHalf, small, SoftReduction);
        Shrink(picture, small);
        Shrink(small, soft);
        Spread(soft, softHalf, 1, 0);
        Spread(softHalf, soft, 0, 1);
    }

    /// <summary>Lays the copy over the picture, so that as much of it shows.</summary>
    public void ShowSoft(PictureBuffer picture, float share)
    {
        if (share < 1) Blend(soft!, share, picture);
        else
        {
            picture.Bind(isFlat: true);
            Show(soft!.Texture);
        }
    }

    private PictureBuffer FitSmall(PictureBuffer? last, PictureBuffer source, int reduction = Reduction) =>
        pictures.Fit(last, Math.Max(source.Width / reduction, 1), Math.Max(source.Height / reduction, 1), samples: 1);

    private void Shrink(PictureBuffer from, PictureBuffer to)
    {
        to.Bind(isFlat: true);
        shrink.Begin().Read(from).Set("uStep", 0.25f / to.Width, 0.25f / to.Height).Draw();
    }

    /// <param name="right">How far apart it looks, in pixels.</param>
    private void Spread(PictureBuffer from, PictureBuffer to, float right, float up)
    {
        to.Bind(isFlat: true);
        blur.Begin().Read(from).Set("uStep", right / from.Width, up / from.Height).Draw();
    }

    private void FindGlow(PictureBuffer source)
    {
        glow = FitSmall(glow, source);
        half = FitSmall(half, source);
        glow.Bind(isFlat: true);
        bright.Begin().Read(source).Set("uStep", 1f / source.Width, 1f / source.Height).Draw();
        // Twice, the second time wider: a bright core with a faint halo.
        for (var reach = 1; reach <= 3; reach += 2)
        {
            Spread(glow, half, reach, 0);
            Spread(half, glow, 0, reach);
        }
    }
}
