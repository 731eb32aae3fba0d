using System.Runtime.CompilerServices;

namespace Ostrelle.Engine;

/// <summary>What all things of one camera share; the layout is that of Shaders/Frame.glsl.</summary>
internal struct FrameBlock
{
    public const int MostLamps = 4;

    public Matrix4x4 ViewProjection;
    public Matrix4x4 ToWorld;
    public Matrix4x4 Shadow;
    public Vector4 Camera;
    public Vector4 SunDirection;
    public Vector4 SunColor;
    public Vector4 AmbientSky;
    public Vector4 AmbientGround;
    public Vector4 Fog;
    public Vector4 Range;
    public Vector4 Work;
    public Vector4 Shade;
    public Vector4 Shine;
    public Lamps LampPlaces;
    public Lamps LampColors;

    [InlineArray(MostLamps)]
    public struct Lamps
    {
        private Vector4 first;
    }

    /// <summary>A colour as the eye sees it, turned into an amount of light.</summary>
    public static Vector4 Linear(Color c, float intensity = 1, float w = 0) =>
        new(Linear(c.R) * intensity, Linear(c.G) * intensity, Linear(c.B) * intensity, w);

    private static float Linear(float v) => v <= 0.04045f ? v / 12.92f : MathF.Pow((v + 0.055f) / 1.055f, 2.4f);
}
