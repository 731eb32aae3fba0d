namespace Ostrelle.Game;

/// <summary>An item that floats in the shot's way and is collected when the ball touches it.</summary>
public partial class Collectibles : BaseBehaviour
{
    /// <summary>Hears of each collected item: its rewards, its kind, where it was, and its object. The last item set up decides.</summary>
    public static Action<List<CollectibleRewards>, CollectibleType, Vector3, SceneObject> OnCollected;

    [Optional] public SceneObject _Particles;

    /// <summary>Where the burst shows; without it, at the item.</summary>
    [Optional] public Transform _CardAnimatingTransform;

    /// <summary>Empty for what has a sound of its own.</summary>
    public string _CollectSound = "CollectItem";
    public float _Volume = 1;

    /// <summary>The item stays in the scene until its own animation has ended.</summary>
    public bool _WaitForAnimToComplete;

    /// <summary>Seconds of the glide to the starting position.</summary>
    public float _WaitTime = 1;

    protected CollectibleData mCollectibleData;
    protected ScenarioLogic mScenarioLogic;

    private bool mMoveToStartingPosition;
    private Vector3 mStartingPosition;
    private float mWaitTime;

    public virtual void Init(
        CollectibleData inData, Action<List<CollectibleRewards>, CollectibleType, Vector3, SceneObject> inCallback, ScenarioLogic inlogic)
    {
        OnCollected = inCallback;
        mCollectibleData = inData;
        mScenarioLogic = inlogic;
        if (!MatchMode.Current.HasCards) Transform.Position = inData._StartingPosition;
        Transform.LocalScale = flat;
        sinceShown = 0;
        Hide3DText();
    }

    /// <summary>Glides from a point to its place.</summary>
    public void MoveToStartingPosition(Vector3 inStartPosition) =>
        (mStartingPosition, mWaitTime, mMoveToStartingPosition) = (inStartPosition, 0, true);

    public void ShowItemAtPosition(Vector3 inStartPosition)
    {
        Object.SetActive(true);
        Transform.Position = inStartPosition;
    }

    /// <summary>The posts at the edges of the play area turn the item back.</summary>
    public virtual void OnCollidedWithPost(string inName)
    {
        if (mCollectibleData is null) return;
        if (inName is "Left_Post" or "Right_Post") mCollectibleData._MovementDirection.X *= -1;
        else if (inName is "Top_Post" or "Bottom_Post") mCollectibleData._MovementDirection.Y *= -1;
    }

    public virtual void OnCollect()
    {
        if (mScenarioLogic && mScenarioLogic.IsOver) return;
        if (mCollectibleData is not null && OnCollected is not null)
            OnCollected(mCollectibleData._Rewards, mCollectibleData._Type, Transform.Position, Object);
        if (_Particles)
        {
            var place = _CardAnimatingTransform ? _CardAnimatingTransform : Transform;
            _Particles.Clone(place.Position, Quaternion.Identity);
        }
        AudioController.PlaySFX(_CollectSound, volume: _Volume);
        if (!_WaitForAnimToComplete && mScenarioLogic && mScenarioLogic.CollectibleParent)
            Object.SetParent(mScenarioLogic.CollectibleParent.Object);
    }

    protected override void OnWake() => Object.Tag = "Collectible";

    protected override void OnPhysicsStep()
    {
        if (mCollectibleData is null) return;
        Float(mCollectibleData);
        if (mMoveToStartingPosition) Glide(mCollectibleData._StartingPosition);
    }

    protected override void OnOverlap(Collider own, Collider other)
    {
        if (other.Name.Contains("Post")) OnCollidedWithPost(other.Name);
        else if (other.Name.Contains("Ball")) OnCollect();
    }

    private void Float(CollectibleData data)
    {
        if (data._MovementDirection is { X: 0, Y: 0 }) return;
        var position = Transform.Position;
        Turn(ref data._MovementDirection.X, position.X - data._StartingPosition.X, data._FloatingValues.X);
        Turn(ref data._MovementDirection.Y, position.Y - data._StartingPosition.Y, data._FloatingValues.Y);
        var step = data._MovementDirection with { Z = 0 } * (data._Speed * Clock.Delta);
        Transform.Position = position + Transform.DirectionToWorld(step);
    }

    private static void Turn(ref float direction, float offset, float reach)
    {
        if (reach != 0 && (offset >= reach || offset <= -reach)) direction *= -1;
    }

    private void Glide(Vector3 target)
    {
        mWaitTime += Clock.Delta;
        mMoveToStartingPosition = mWaitTime < _WaitTime;
        Transform.Position = mMoveToStartingPosition ? Vector3.Lerp(mStartingPosition, target, mWaitTime / _WaitTime) : target;
    }
}
