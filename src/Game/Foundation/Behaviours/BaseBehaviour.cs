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
    private SoundSource mAudio;

    public Transform transform => Transform;

    public Body rigidbody => Find(ref mRigidbody);

    public Collider collider => Find(ref mCollider);

    public Renderer renderer => Find(ref mRenderer);

    public Camera camera => Find(ref mCamera);

    public SoundSource audio => Find(ref mAudio);

    private T Find<T>(ref T part) where T : Component => part ? part : part = Get<T>();
}
