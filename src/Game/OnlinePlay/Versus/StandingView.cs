namespace Ostrelle.Game;

/// <summary>
/// On a camera that looks at figures behind a screen: they stand at their place over the lower edge, and keep their size beside
/// what the screen shows, whatever the window's shape.
/// </summary>
public sealed class StandingView : Component
{
    /// <summary>In metres: so much a figure's picture shows from top to bottom, and so much of that lies below his boots.</summary>
    private const float PictureHeight = 2;
    private const float BelowBoots = 0.08f;

    /// <summary>How long a metre is where they stand, in units of the screen.</summary>
    public float Metre { get; set; } = 500;

    /// <summary>The height of the ground over the lower edge, in units of the screen.</summary>
    public float Ground { get; set; }

    /// <summary>How long a metre is for somebody who stands so many metres nearer to the viewer.</summary>
    public float ScaleAt(float nearer) => Metre * Transform.LocalPosition.Z / (Transform.LocalPosition.Z - nearer);

    /// <summary>Lets a picture that keeps to the screen's lower edge stand where a figure would.</summary>
    /// <param name="x">From the screen's middle, in its units.</param>
    /// <param name="step">From there in metres: to the right, up and nearer to the viewer.</param>
    public void Stand(WidgetTransform picture, float x, Vector3 step)
    {
        var (metre, eye) = (ScaleAt(step.Z), Transform.LocalPosition.Y);
        picture.Size = new Vector2(PictureHeight / 2, PictureHeight) * metre;
        picture.LocalPosition = new Vector3(x + step.X * metre, Ground + eye * Metre + (step.Y - BelowBoots - eye) * metre, 0);
    }

    protected override void OnWake() => Screen.ShapeChanged.Add(Fit);

    /// <summary>Before the first picture, in which the figure would be tiny.</summary>
    protected override void OnSwitchedOn() => Fit();

    public void Fit()
    {
        if (GetInParents<WidgetRoot>() is not { } root) return;
        root.FollowScreen();
        var (height, eye) = (root.Area.Size.Y, Transform.LocalPosition);
        var camera = Object.Get<Camera>();
        camera.FieldOfView = 2 * float.RadiansToDegrees(MathF.Atan(height / (2 * Metre * eye.Z)));
        camera.Shift = new Vector2(0, (Ground + eye.Y * Metre) / height - 0.5f);
    }
}
