/*
 * Turns its object a little on each frame and restarts a fade from 0 to 1 at each switch-on, using
 * a tween that it finds or adds on waking.
 */
namespace Ostrelle.Game;

/// <summary>Turns a sprite for ever, and fades it in whenever it shows.</summary>
public sealed class SpriteRotator : Component
{
    /// <summary>Degrees a second.</summary>
    public float rotationSpeed = 1;
    public bool randomStartRotation = true;
    public Vector3 _rotationAxis = Vector3.UnitZ;
    [Runtime] public FadeTween _tweenAlpha;

    protected override void OnWake()
    {
        _tweenAlpha = Get<FadeTween>();
        if (!_tweenAlpha) _tweenAlpha = Object.Add<FadeTween>();
        // Stays off until OnSwitchedOn has rewound it.
        _tweenAlpha.Enabled = false;
        (_tweenAlpha.From, _tweenAlpha.To) = (0, 1);
    }

    protected override void OnSwitchedOn()
    {
        _tweenAlpha.ResetToBeginning();
        _tweenAlpha.Enabled = true;
    }

    protected override void OnBegin()
    {
        if (randomStartRotation) Transform.LocalEuler = new Vector3(0, 0, Chance.Inclusive(0, 360));
    }

    /// <summary>
    /// Scaling by the frame's time keeps the speed independent of the frame rate: at 90, a frame of
    /// 0.02 seconds turns 1.8 degrees.
    /// </summary>
    protected override void OnFrame() => Transform.Turn(_rotationAxis, rotationSpeed * Clock.Delta);
}
