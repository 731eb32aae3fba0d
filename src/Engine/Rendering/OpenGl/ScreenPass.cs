using Silk.NET.OpenGL;

namespace Ostrelle.Engine;

/// <summary>A small program that works out every pixel of a picture.</summary>
internal sealed class ScreenPass
{
    private const string Vertex = """
        uniform vec2 uSpare;    // the part of the picture that isn't drawn
        out vec2 vUv;
        void main() {
            vec2 corner = vec2(gl_VertexID == 1 || gl_VertexID == 2, gl_VertexID >= 2);
            vUv = corner * (1.0 - uSpare);
            gl_Position = vec4(corner * 2.0 - 1.0, 0.0, 1.0);
        }
        """;

    private readonly GL gl;
    private readonly uint program;
    private readonly uint noVertices;
    private readonly Dictionary<string, int> places = [];

    public ScreenPass(GL gl, string name)
    {
        this.gl = gl;
        program = ShaderProgram.Link(gl, name, ShaderProgram.Head + Vertex, ShaderProgram.Head + SurfaceShader.ReadText($"Shaders/Screen/{name}.glsl")).Id;
        noVertices = gl.GenVertexArray();
    }

    /// <summary>Makes the program current, to be given its values.</summary>
    public ScreenPass Begin()
    {
        gl.Disable(EnableCap.DepthTest);
        gl.Disable(EnableCap.CullFace);
        gl.Disable(EnableCap.Blend);
        gl.UseProgram(program);
        gl.BindVertexArray(noVertices);
        return this;
    }

    public ScreenPass Set(string name, float value)
    {
        gl.Uniform1(Place(name), value);
        return this;
    }

    public ScreenPass Set(string name, float x, float y)
    {
        gl.Uniform2(Place(name), x, y);
        return this;
    }

    /// <summary>Reads what is drawn of a picture.</summary>
    public ScreenPass Read(PictureBuffer picture) => Set("uPicture", picture.Texture, 0).Set("uSpare", picture.Spare.X, picture.Spare.Y);

    public ScreenPass Set(string name, float x, float y, float z, float w)
    {
        gl.Uniform4(Place(name), x, y, z, w);
        return this;
    }

    /// <summary>Gives a texture to read, each at a unit of its own.</summary>
    public ScreenPass Set(string name, uint texture, int unit)
    {
        gl.ActiveTexture(TextureUnit.Texture0 + ShaderProgram.FirstTextureUnit + unit);
        gl.BindTexture(TextureTarget.Texture2D, texture);
        gl.Uniform1(Place(name), ShaderProgram.FirstTextureUnit + unit);
        return this;
    }

    /// <summary>An upright rectangle, for a processor that draws has a quick way for those.</summary>
    public void Draw() => gl.DrawArrays(PrimitiveType.TriangleFan, 0, 4);

    private int Place(string name) =>
        places.TryGetValue(name, out var place) ? place : places[name] = gl.GetUniformLocation(program, name);
}
