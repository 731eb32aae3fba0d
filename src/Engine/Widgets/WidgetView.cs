namespace Ostrelle.Engine;

/// <summary>How a widget camera maps the world to the pixels of its picture, whose origin is the lower left corner.</summary>
internal readonly struct WidgetView
{
    private readonly Vector3 position;
    private readonly Vector3 right;
    private readonly Vector3 up;
    private readonly Vector2 middle;

    public WidgetView(Camera camera)
    {
        position = camera.Transform.Position;
        PixelsPerUnit = camera.PixelSize.Y / (2 * camera.OrthographicSize);
        right = camera.Transform.Right * PixelsPerUnit;
        up = camera.Transform.Up * PixelsPerUnit;
        middle = camera.PixelSize / 2;
    }

    public float PixelsPerUnit { get; }

    public Rect Picture => new(0, 0, middle.X * 2, middle.Y * 2);

    public Vector2 ToPixels(Vector3 world) => middle + Direction(world - position);

    /// <summary>From a pixel to the plane of the root, whose middle is the picture's.</summary>
    public Vector2 ToUnits(Vector2 pixel) => (pixel - middle) / PixelsPerUnit;

    public Rect ToUnits(Rect pixels)
    {
        var corner = ToUnits(new Vector2(pixels.X, pixels.Y));
        return new Rect(corner.X, corner.Y, pixels.Width / PixelsPerUnit, pixels.Height / PixelsPerUnit);
    }

    public CanvasClip ToUnits(in CanvasClip pixels) => new(ToUnits(pixels.Area), pixels.Fade * (1 / PixelsPerUnit));

    public Vector2 Direction(Vector3 way) => new(Vector3.Dot(way, right), Vector3.Dot(way, up));

    /// <summary>The upright rectangle of pixels round an object.</summary>
    public Rect BoxOf(WidgetTransform area)
    {
        var middle = ToPixels(area.Position);
        var half = Vector2.Abs(Direction(area.DirectionToWorld(new Vector3(area.Size.X * area.Scale.X / 2, 0, 0))))
            + Vector2.Abs(Direction(area.DirectionToWorld(new Vector3(0, area.Size.Y * area.Scale.Y / 2, 0))));
        return new Rect(middle.X - half.X, middle.Y - half.Y, half.X * 2, half.Y * 2);
    }
}
