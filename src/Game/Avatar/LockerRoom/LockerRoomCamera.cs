namespace Ostrelle.Game;

/// <summary>The view of the avatar in the locker room. It glides to what is being changed and goes a little round him with a drag.</summary>
public sealed class LockerRoomCamera : Component
{
    public readonly Signal OnCameraZoomInComplete = new();
    public readonly Signal OnCameraZoomOutComplete = new();

    /// <summary>The dolly's names for the views.</summary>
    public string defaultNode = "Default";
    public string headNode = "Head";
    public string torsoNode = "Shirt";
    public string legsNode = "Shorts";
    public string feetNode = "Shoes";
    public string skinNode = "Skin";
    public string customJerseyNode = "Custom Jersey";
    public string BallNode = "Ball";

    public float _SmoothSpeed = 10;

    /// <summary>How far round him the camera may go, in degrees of its own turn.</summary>
    public float _MaxYRightRotation = 165;
    public float _MinYLeftRotation = 145;

    private CameraDolly _cameraDolly;
    private Transform mPlayerTransform;

    public void Init()
    {
        Get<Camera>().Enabled = true;
        UserInput.OnDragEvent.AddOnce(HandleOnDragEvent);
        if (!mPlayerTransform && PlayerModelAligner.HasInstance()) mPlayerTransform = PlayerModelAligner.Instance.Transform;
    }

    /// <summary>The player may have left before the room had come.</summary>
    public void DeInit()
    {
        Get<Camera>().Enabled = false;
        UserInput.OnDragEvent.Remove(HandleOnDragEvent);
        if (_cameraDolly) _cameraDolly.DeInit(reset: true);
    }

    public string GetNodeName(ArticleType kind) => kind switch
    {
        ArticleType.skin => skinNode,
        ArticleType.hair => headNode,
        ArticleType.shirt => torsoNode,
        ArticleType.shorts => legsNode,
        ArticleType.socks or ArticleType.shoes => feetNode,
        ArticleType.ball => BallNode,
        _ => defaultNode,
    };

    public void ZoomCameraIn(ArticleType kind, Action onComplete = null) => ZoomCameraIn(GetNodeName(kind), onComplete);

    public void ZoomCameraIn(string node, Action onComplete = null)
    {
        if (!Object.Active) return;
        if (onComplete is not null) OnCameraZoomInComplete.AddForNext(onComplete);
        _cameraDolly.TruckIn(node, OnCameraZoomInComplete.Raise);
    }

    /// <summary>Flies from where it is, which after a drag is beside the view that it came from.</summary>
    public void ZoomCameraOut()
    {
        if (Object.Active) _cameraDolly.TruckIn(defaultNode, OnCameraZoomOutComplete.Raise);
    }

    protected override void OnWake()
    {
        Get<Camera>().Enabled = false;
        _cameraDolly = Get<CameraDolly>();
    }

    private void HandleOnDragEvent(Vector2 delta)
    {
        var yaw = Maths.ToEuler(Transform.Rotation).Y;
        var isRight = delta.X > 0;
        if (!Object.Active || !mPlayerTransform || _cameraDolly.isAnimating || (isRight ? yaw > _MaxYRightRotation : yaw < _MinYLeftRotation)) return;
        var way = _SmoothSpeed * Math.Clamp(MathF.Abs(delta.X), _SmoothSpeed * 0.5f, _SmoothSpeed) * Clock.Delta;
        var turn = Maths.FromEuler(new Vector3(0, isRight ? way : -way, 0));
        var centre = mPlayerTransform.Position;
        Transform.SetWorldPose(centre + Vector3.Transform(Transform.Position - centre, turn), turn * Transform.Rotation);
    }
}
