using Silk.NET.OpenGL;

namespace Ostrelle.Engine;

/// <summary>The depth of the scene as the sun sees it, over the part that the camera looks at.</summary>
internal sealed class ShadowMap
{
    /// <summary>How far things may stand towards the sun and still throw their shadow into the view.</summary>
    private const float Reach = 120;

    private readonly GL gl;
    private readonly uint frame;

    public ShadowMap(GL gl, int size)
    {
        this.gl = gl;
        Size = size;
        Texture = gl.NewTexture(size, size, InternalFormat.DepthComponent24);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureCompareMode, (int)GLEnum.CompareRefToTexture);
        frame = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthAttachment, TextureTarget.Texture2D, Texture, 0);
        gl.DrawBuffer(DrawBufferMode.None);
        gl.ReadBuffer(ReadBufferMode.None);
    }

    public int Size { get; }

    public uint Texture { get; }

    /// <summary>From the world to the sun's picture, whose corners lie at -1 and 1.</summary>
    public Matrix4x4 View { get; private set; }

    /// <summary>From the world to the map: place and depth from 0 to 1.</summary>
    public Matrix4x4 Lookup => View * Matrix4x4.CreateScale(0.5f) * Matrix4x4.CreateTranslation(0.5f, 0.5f, 0.5f);

    /// <summary>The size of one texel in metres.</summary>
    public float Texel { get; private set; }

    /// <summary>
    /// Covers the camera's view up to a distance. The covered sphere keeps its size and moves in whole texels, so
    /// that the edges of shadows stand still while the camera moves.
    /// </summary>
    public void Fit(Camera camera, Light sun, float distance)
    {
        var (position, forward) = (camera.Transform.Position, camera.Transform.Forward);
        var slope = camera.IsOrthographic ? 0 : MathF.Tan(camera.FieldOfView * Maths.DegreesToRadians / 2);
        var side = slope * camera.Spread;
        // The smallest sphere round a cone of this slope, from its tip to the distance.
        var middle = side >= 1 ? distance : distance * (1 + side * side) / 2;
        var radius = side >= 1 ? distance * side : middle;
        if (camera.IsOrthographic) (middle, radius) = (distance / 2, MathF.Max(distance / 2, camera.OrthographicSize * camera.Spread));
        Texel = 2 * radius / Size;

        var turn = Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(Maths.LookRotation(sun.Transform.Forward)));
        var center = Vector3.Transform(position + forward * middle, turn);
        center = new Vector3(MathF.Floor(center.X / Texel) * Texel, MathF.Floor(center.Y / Texel) * Texel, center.Z);
        View = turn * Matrix4x4.CreateTranslation(-center)
            * Matrix4x4.CreateScale(1 / radius, 1 / radius, 1 / (radius + Reach));
    }

    public void Bind()
    {
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
        gl.Viewport(0, 0, (uint)Size, (uint)Size);
        gl.Clear(ClearBufferMask.DepthBufferBit);
    }

    public void Delete()
    {
        gl.DeleteTexture(Texture);
        gl.DeleteFramebuffer(frame);
    }
}
