namespace Ostrelle.Game;

/// <summary>
/// The camera travels along the cities. The ground sticks to the finger, glides on when it is let go, and comes back from
/// beyond the ends.
/// </summary>
public sealed partial class CareerMap
{
    private const float CenteringTime = 0.5f;

    /// <summary>A glide slower than this has come to rest, in metres per second.</summary>
    private const float RestSpeed = 0.4f;

    /// <summary>One notch of the wheel, in metres per second.</summary>
    private const float WheelSpeed = 46;

    /// <summary>Metres that the camera keeps from the ends, for each height that the window is wide.</summary>
    private const float WideInset = 20, UprightInset = 41;

    /// <summary>The part of the last movements that a new one replaces, per second.</summary>
    private const float SpeedFollow = 24;

    /// <summary>How fast the camera comes back from beyond the ends, per second.</summary>
    public float _ScrollSpeedFactor = 5;

    /// <summary>How fast a glide dies away, per second.</summary>
    public float _LerpDecayRate = 6.5f;

    /// <summary>The limits of the camera's local z, and the wider ones while it is dragged.</summary>
    public float _MinCamPositionOnLerp = -70;
    public float _MaxCamPositionOnLerp = 450;
    public float _MinCamPositionOnDrag = -93;
    public float _MaxCamPositionOnDrag = 475;

    /// <summary>Seconds of the way from a level to the next one.</summary>
    public float _MoveTimer = 1;

    /// <summary>Clips "In" and "Out", on the camera's own object.</summary>
    [Clips(Anim3D.InAnim, Anim3D.OutAnim)] public Anim3D _CameraAnim;

    /// <summary>What carries the camera along the cities.</summary>
    private Transform mMapCamera;
    private Vector3 mPosition;

    /// <summary>The place on the ground that the finger holds, along the row.</summary>
    private float mGrabbed;
    private float mSpeed;
    private bool mTouching;
    private bool mPlayCamInAnim;

    /// <summary>Where the level stands that the map was brought to; none once the player has looked further.</summary>
    private float? mShown;

    /// <summary>A way along the row, and the seconds left of it.</summary>
    private (float From, float To) mWay;
    private float mMoveTime;

    /// <summary>Brings a level into the middle; the first one shows the second, too.</summary>
    public void CenterOnMap(int levelIndex)
    {
        var tile = MapSlots[Math.Min(Math.Max(levelIndex, 1), MapSlots.Count - 1)];
        (mTouching, mSpeed) = (false, 0);
        mShown = tile.Transform.Parent.Position.Z;
        mPosition.Z = Aim;
        var tween = MoveTween.Begin(mMapCamera.Object, CenteringTime, mPosition);
        tween.Finished.AddForNext(_ => OnCentered());
    }

    private bool IsArriving => mMapCamera.Get<MoveTween>() is { Enabled: true } || _CameraAnim.IsPlaying(Anim3D.InAnim);

    /// <summary>Where the camera comes to stand. A window of another shape shows the same level.</summary>
    private float Aim => ClampToCities(mShown ?? mPosition.Z);

    private float ClampToCities(float z) => Math.Clamp(z, _MinCamPositionOnLerp + Inset, _MaxCamPositionOnLerp - Inset);

    /// <summary>The wider the view, the earlier the camera stops: behind the sea the world ends, and levels are worth more room than water.</summary>
    private static float Inset => (Screen.IsWide ? WideInset : UprightInset) * Screen.Width / Screen.Height;

    private void OnCentered()
    {
        if (!mPlayCamInAnim) return;
        mPlayCamInAnim = false;
        _CameraAnim.Play(Anim3D.InAnim);
    }

    /// <summary>Whoever takes hold of the map wants to look about: the next level doesn't open by itself any more.</summary>
    private void OnPress()
    {
        if (!mLoaded || mJourney is not null) return;
        mPrelevelPopUpDelay = 0;
        (mTouching, mSpeed, mGrabbed, mShown) = (true, 0, GroundUnderPointer(), null);
    }

    /// <summary>The last way counts, too: a short pull on a slow machine has no other.</summary>
    private void OnRelease()
    {
        if (mTouching && !IsArriving && Clock.Delta > 0) FollowFinger();
        mTouching = false;
    }

    private void OnScroll(float wheel)
    {
        if (!mLoaded || mJourney is not null || mTouching) return;
        mShown = null;
        mSpeed -= wheel * WheelSpeed;
    }

    private void MoveCamera()
    {
        if (!mLoaded || Clock.Delta <= 0) return;
        if (IsArriving)
        {
            // The ground moves below a finger that rests: it takes hold when the camera stands.
            if (mTouching) mGrabbed = GroundUnderPointer();
            return;
        }
        if (mMoveTime > 0) FollowWay();
        else if (mTouching) FollowFinger();
        else if (mSpeed != 0 || mPosition.Z != Aim) Glide();
        else return;
        mMapCamera.LocalPosition = mPosition;
        EvaluateAmbience();
    }

    /// <summary>Along with the ball.</summary>
    private void MoveCameraTo(MapSlot tile)
    {
        mShown = tile.Transform.Parent.Position.Z;
        (mWay, mMoveTime) = ((mPosition.Z, Aim), _MoveTimer);
    }

    private void FollowWay()
    {
        if (ZVUI.pCurrentExclusiveUI) return;
        mMoveTime = Math.Max(mMoveTime - Clock.Delta, 0);
        mPosition.Z = Maths.Lerp(mWay.From, mWay.To, Smooth(1 - mMoveTime / _MoveTimer));
    }

    private static float Smooth(float t) => t * t * (3 - 2 * t);

    private void FollowFinger()
    {
        var z = Math.Clamp(mPosition.Z + mGrabbed - GroundUnderPointer(), _MinCamPositionOnDrag + Inset, _MaxCamPositionOnDrag - Inset);
        mSpeed = Maths.Lerp(mSpeed, (z - mPosition.Z) / Clock.Delta, 1 - MathF.Exp(-SpeedFollow * Clock.Delta));
        mPosition.Z = z;
    }

    private void Glide()
    {
        var end = Aim;
        if (end != mPosition.Z)
        {
            mSpeed = 0;
            mPosition.Z = Maths.Lerp(mPosition.Z, end, 1 - MathF.Exp(-_ScrollSpeedFactor * Clock.Delta));
            if (MathF.Abs(end - mPosition.Z) < 0.02f) mPosition.Z = end;
            return;
        }
        mPosition.Z = ClampToCities(mPosition.Z + mSpeed * Clock.Delta);
        mSpeed *= MathF.Exp(-_LerpDecayRate * Clock.Delta);
        if (MathF.Abs(mSpeed) < RestSpeed) mSpeed = 0;
    }

    /// <summary>Where the pointer's ray meets the ground, along the row.</summary>
    private float GroundUnderPointer()
    {
        var ray = _CameraAnim.Get<Camera>().ScreenRay(Input.Pointer);
        return ray.Origin.Z + ray.Direction.Z * ray.Origin.Y / Math.Max(-ray.Direction.Y, 0.2f);
    }

    private void OnTap()
    {
        if (Physics.Cast(_CameraAnim.Get<Camera>().ScreenRay(WidgetCamera.LastEventPosition), 1000, out var hit, Layers.Mask("Map")))
            hit.Collider.Object.Send(nameof(MapClickableItem.OnPressed));
    }
}
