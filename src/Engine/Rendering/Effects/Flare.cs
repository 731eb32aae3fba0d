namespace Ostrelle.Engine;

/// <summary>A picture that always faces the camera: the glow of a lamp, a marker, a distant tree.</summary>
public sealed class Flare : QuadRenderer
{
    /// <summary>In metres at the object's own scale.</summary>
    public Vector2 Size { get; set; } = Vector2.One;

    public Color Color { get; set; } = Color.White;

    /// <summary>Turns about the vertical only, so that it stands on its feet.</summary>
    public bool IsUpright { get; set; }

    /// <summary>Fades as one looks at it from the side; from behind there is nothing to see.</summary>
    public bool ShinesAhead { get; set; }

    public override Bounds Bounds => new(Transform.Position, new Vector3(MathF.Max(Size.X, Size.Y)) * Transform.Scale);

    internal override void Advance(float delta)
    {
    }

    internal override void Fill(QuadBatch quads)
    {
        var half = Size * Transform.Scale.X / 2;
        var position = Transform.Position;
        var (right, up) = (quads.Right, quads.Up);
        if (IsUpright)
        {
            right = Maths.Direction(Vector3.Cross(Vector3.UnitY, position - quads.Eye));
            up = Vector3.UnitY;
        }
        var strength = ShinesAhead ? Math.Clamp(3 * Vector3.Dot(Maths.Direction(quads.Eye - position), Transform.Forward), 0, 1) : 1;
        if (strength > 0) quads.Add(position, right * half.X, up * half.Y, new Rect(0, 0, 1, 1), Vector2.Zero, Color.WithAlpha(Color.A * strength).ToRgba());
    }
}
