/*
 * Paints the window's margins around the fitted picture with one shader program. Draw sets the
 * state, tells the shader where the picture lies, and has DrawStrip cut up to four strips out of
 * one triangle that covers the window. The caller binds the target framebuffer first.
 */
using Silk.NET.OpenGL;

namespace Ostrelle.Engine;

/// <summary>Fills what the upright picture leaves free in a wide window.</summary>
internal sealed class Backdrop
{
    private readonly GL gl;
    private readonly ShaderProgram program;
    private readonly uint noVertices;
    private readonly int picture;

    public Backdrop(GL gl)
    {
        this.gl = gl;
        // Vertices 0, 1 and 2 land on (-1, -1), (3, -1) and (-1, 3), enough to cover the square
        // from -1 to 1.
        const string vertex = """
            #version 330 core
            void main() {
                gl_Position = vec4(gl_VertexID == 1 ? 3.0 : -1.0, gl_VertexID == 2 ? 3.0 : -1.0, 0.0, 1.0);
            }
            """;
        program = ShaderProgram.Link(gl, "Margin", vertex, "#version 330 core\n" + SurfaceShader.ReadText("Shaders/Margin.glsl"));
        picture = gl.GetUniformLocation(program.Id, "uPicture");
        noVertices = gl.GenVertexArray();
    }

    public void Draw(int width, int height, PictureFit fit)
    {
        gl.Viewport(0, 0, (uint)width, (uint)height);
        gl.Disable(EnableCap.DepthTest);
        gl.Disable(EnableCap.CullFace);
        gl.Disable(EnableCap.Blend);
        gl.UseProgram(program.Id);
        gl.Uniform4(picture, fit.X + fit.Width / 2f, fit.Y + fit.Height / 2f, fit.Width / 2f, fit.Height / 2f);
        gl.BindVertexArray(noVertices);
        gl.Enable(EnableCap.ScissorTest);
        // The sides take the full height, the other two only the picture's width, so no strips
        // overlap.
        DrawStrip(0, 0, fit.X, height);
        DrawStrip(fit.X + fit.Width, 0, width - fit.X - fit.Width, height);
        DrawStrip(fit.X, 0, fit.Width, fit.Y);
        DrawStrip(fit.X, fit.Y + fit.Height, fit.Width, height - fit.Y - fit.Height);
        gl.Disable(EnableCap.ScissorTest);
    }

    private void DrawStrip(int x, int y, int width, int height)
    {
        // A picture that touches an edge leaves nothing there, and a negative size would turn huge
        // as uint.
        if (width <= 0 || height <= 0) return;
        gl.Scissor(x, y, (uint)width, (uint)height);
        gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
    }
}
