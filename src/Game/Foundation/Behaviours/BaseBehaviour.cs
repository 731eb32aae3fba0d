namespace Ostrelle.Game;

/// <summary>
/// The base of most scene components. It finds its object's common parts once and keeps them; a part that has gone,
/// or is not there yet, is looked for again.
/// </summary>
public abstract class BaseBehaviour : Component
{
    private Body mRigidbody;
    private Collider mCollider;
    private Renderer mRenderer;
    private Camera mCamera;
    private ParticleSystem mParticleSystem;
    private SoundSource mAudio;

    public Transform transform => Transform;

    /// <summary>The transform of a widget; none on other objects.</summary>
    public WidgetTransform rectTransform => Transform as WidgetTransform;

    public Body rigidbody => Find(ref mRigidbody);

    public Collider collider => Find(ref mCollider);

    public Renderer renderer => Find(ref mRenderer);

    public Camera camera => Find(ref mCamera);

    public ParticleSystem particleSystem => Find(ref mParticleSystem);

    public SoundSource audio => Find(ref mAudio);

    public FlatCollider collider2D => Get<FlatCollider>();

    public FlatSpriteRenderer spriteRenderer => Get<FlatSpriteRenderer>();

    private T Find<T>(ref T part) where T : Component => part ? part : part = Get<T>();
}
