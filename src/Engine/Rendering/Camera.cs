namespace Ostrelle.Engine;

public enum ClearMode
{
    Sky, Color, DepthOnly, Nothing,
}

/// <summary>Draws the layers it sees, in rising order of depth among the cameras.</summary>
public sealed class Camera : Component
{
    public const string MainTag = "MainCamera";

    public int Depth { get; set; }

    public ClearMode Clear { get; set; } = ClearMode.Sky;

    public Color Background { get; set; } = Color.Black;

    /// <summary>The bits of the layers it sees: at first the whole world, without the widgets.</summary>
    public int Layers { get; set; } = Engine.Layers.World;

    /// <summary>Whether the scene's fog dims what is far away.</summary>
    public bool HasFog { get; set; } = true;

    /// <summary>Vertical, in degrees.</summary>
    public float FieldOfView { get; set; } = 60;

    public bool IsOrthographic { get; set; }

    /// <summary>Half the height of an orthographic view.</summary>
    public float OrthographicSize { get; set; } = 5;

    /// <summary>
    /// Moves the picture aside, in heights of the view: what stands before the camera then isn't in the middle, and looks as it does there.
    /// A turned camera would see it from another side.
    /// </summary>
    public Vector2 Shift { get; set; }

    public float Near { get; set; } = 0.1f;

    public float Far { get; set; } = 500;

    public RenderTexture? Target { get; set; }

    /// <summary>A picture that covers the whole view once the camera has drawn.</summary>
    public Texture? Cover { get; set; }

    /// <summary>The first active camera with the main tag, or none.</summary>
    public static Camera? Main
    {
        get
        {
            foreach (var camera in RenderWorld.Cameras)
                if (camera.Tag == MainTag) return camera;
            return null;
        }
    }

    /// <summary>Width by height; 0 takes that of the target or the screen.</summary>
    public float FixedAspect { get; set; }

    public float Aspect => FixedAspect > 0 ? FixedAspect : PixelSize.X / PixelSize.Y;

    public Vector2 PixelSize => Target ? new Vector2(Target.Width, Target.Height) : Screen.Size;

    /// <summary>Fractions of the view from its lower left corner; z is the depth along the view axis.</summary>
    public Vector3 WorldToViewport(Vector3 world)
    {
        var local = Transform.DirectionToLocal(world - Transform.Position);
        var half = HalfHeightAt(local.Z);
        return new Vector3(0.5f + (local.X / (2 * half) + ShownShift.X) / Aspect, 0.5f + local.Y / (2 * half) + ShownShift.Y, local.Z);
    }

    public Vector3 ViewportToWorld(Vector3 viewport)
    {
        var half = HalfHeightAt(viewport.Z);
        var local = new Vector3(((viewport.X - 0.5f) * Aspect - ShownShift.X) * 2 * half, (viewport.Y - 0.5f - ShownShift.Y) * 2 * half, viewport.Z);
        return Transform.Position + Transform.DirectionToWorld(local);
    }

    public Vector3 WorldToScreen(Vector3 world) => ViewportToScreen(WorldToViewport(world));

    public Vector3 ScreenToWorld(Vector3 screen) => ViewportToWorld(ScreenToViewport(screen));

    public Vector3 ScreenToViewport(Vector3 screen) => new(screen.X / PixelSize.X, screen.Y / PixelSize.Y, screen.Z);

    public Vector3 ViewportToScreen(Vector3 viewport) => new(viewport.X * PixelSize.X, viewport.Y * PixelSize.Y, viewport.Z);

    public Ray ScreenRay(Vector2 screen)
    {
        var near = ScreenToWorld(new Vector3(screen, IsOrthographic ? 0 : Near));
        return IsOrthographic
            ? new Ray(near, Transform.Forward)
            : new Ray(near, Maths.Direction(near - Transform.Position));
    }

    /// <summary>Draws once, now, also while the camera is switched off.</summary>
    public void RenderNow() => Rendering.Render(this);

    /// <summary>
    /// From the world to the picture, whose corners lie at -1 and 1. The world is left-handed and so is this: the
    /// only mirroring is that the card takes triangles wound clockwise for their front.
    /// </summary>
    internal Matrix4x4 ViewProjection
    {
        get
        {
            var view = Matrix4x4.CreateTranslation(-Transform.Position)
                * Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(Transform.Rotation));
            var (near, far) = (Near, Far);
            var height = 1 / HalfHeightAt(1);
            var (aside, up) = (2 * ShownShift.X / Aspect, 2 * ShownShift.Y);
            var projection = IsOrthographic
                ? new Matrix4x4(height / Aspect, 0, 0, 0, 0, height, 0, 0, 0, 0, 2 / (far - near), 0, aside, up, -(far + near) / (far - near), 1)
                : new Matrix4x4(height / Aspect, 0, 0, 0, 0, height, 0, 0, aside, up, (far + near) / (far - near), 1, 0, 0, -2 * far * near / (far - near), 0);
            return view * projection;
        }
    }

    protected override void OnSwitchedOn() => RenderWorld.Cameras.Add(this);

    protected override void OnSwitchedOff() => RenderWorld.Cameras.Remove(this);

    /// <summary>Whether the renderer is on one of its layers or among its widgets, in the picture or not.</summary>
    internal bool LooksAt(Renderer renderer) => renderer.Viewer is { } viewer ? viewer == this : (Layers & 1 << renderer.ViewLayer) != 0;

    /// <summary>How large a thing of size 1 is in the picture, at a depth.</summary>
    internal float PixelsPerUnit(float depth) => PixelSize.Y / (2 * HalfHeightAt(MathF.Max(depth, Near)));

    /// <summary>From the axis to the farthest corner of the picture, in half heights of the view.</summary>
    internal float Spread => new Vector2(Aspect + 2 * MathF.Abs(ShownShift.X), 1 + 2 * MathF.Abs(ShownShift.Y)).Length();

    /// <summary>In pictures narrower than 16:9 a screen is as wide as there, and its height grows: what stands aside follows the width.</summary>
    private Vector2 ShownShift => Shift with { X = Shift.X * MathF.Min(1, Aspect * 9 / 16) };

    private float HalfHeightAt(float depth) =>
        IsOrthographic ? OrthographicSize : depth * MathF.Tan(FieldOfView * Maths.DegreesToRadians / 2);
}
