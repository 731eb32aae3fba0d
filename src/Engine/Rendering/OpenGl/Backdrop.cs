/*
 * Draws the "Margin" shader into up to four strips round the picture, using the scissor to keep
 * the picture itself untouched.
 */
using Silk.NET.OpenGL;

namespace Ostrelle.Engine;

/// <summary>Fills what the picture leaves free in a window that is wider or slimmer than any screen.</summary>
internal sealed class Backdrop
{
    private readonly GL gl;
    private readonly ScreenPass margin;

    public Backdrop(GL gl)
    {
        this.gl = gl;
        margin = new ScreenPass(gl, "Margin");
    }

    public void Draw(int width, int height, PictureFit fit)
    {
        gl.Viewport(0, 0, (uint)width, (uint)height);
        // The picture's middle and half its sides, in window pixels.
        margin.Begin().Set("uPicture", fit.X + fit.Width / 2f, fit.Y + fit.Height / 2f, fit.Width / 2f, fit.Height / 2f);
        gl.Enable(EnableCap.ScissorTest);
        // The side strips take the full height and the other two only the picture's width, so none
        // overlap. A 2000 wide window with a picture 1800 wide at X 100 gets 100 on each side.
        DrawStrip(0, 0, fit.X, height);
        DrawStrip(fit.X + fit.Width, 0, width - fit.X - fit.Width, height);
        DrawStrip(fit.X, 0, fit.Width, fit.Y);
        DrawStrip(fit.X, fit.Y + fit.Height, fit.Width, height - fit.Y - fit.Height);
        gl.Disable(EnableCap.ScissorTest);
    }

    private void DrawStrip(int x, int y, int width, int height)
    {
        // A side without a margin is skipped; a negative size would turn huge in the cast to uint.
        if (width <= 0 || height <= 0) return;
        gl.Scissor(x, y, (uint)width, (uint)height);
        margin.Draw();
    }
}
