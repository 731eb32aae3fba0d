namespace Ostrelle.Game;

/// <summary>A soft dark spot on the ground below what it follows; the template is "stadium.gpak/BlobShadow".</summary>
public sealed class BlobShadow : Component
{
    private static Mesh mSpot;

    /// <summary>Stays at the height at which it woke, rather than at <see cref="manualGroundHeight"/>.</summary>
    public bool useInitialPosition = true;
    [Optional] public Transform target;

    /// <summary>The ground is where the object above this one stands, rather than at a height of the world.</summary>
    public bool isAtFeet;
    public float manualGroundHeight;
    public bool initialized = true;
    public bool initializeOnAwake = true;
    [Runtime] public Transform _transform;
    [Runtime] public Renderer _renderer;
    [Runtime] public float _initialY;

    public void Initialize(float scale, Transform target, bool useInitialPosition, float manualGroundHeight)
    {
        this.target = target;
        this.useInitialPosition = useInitialPosition;
        this.manualGroundHeight = manualGroundHeight;
        Transform.LocalScale = new Vector3(scale);
        initialized = true;
    }

    public void Deinitialize() => initialized = false;

    protected override void OnWake()
    {
        _transform = Transform;
        _renderer = Get<Renderer>();
        _initialY = _transform.Position.Y;
        if (_renderer is not MeshRenderer bare || bare.Mesh) return;
        if (!mSpot) mSpot = Primitives.Plane();
        bare.Mesh = mSpot;
        if (initializeOnAwake) initialized = true;
    }

    protected override void OnLateFrame()
    {
        if (!initialized) return;
        _renderer.Enabled = target && target.Object.Active;
        if (!target) return;
        var ground = useInitialPosition ? _initialY : isAtFeet ? Object.Parent.Transform.Position.Y + manualGroundHeight : manualGroundHeight;
        _transform.Position = target.Position with { Y = ground };
    }
}
