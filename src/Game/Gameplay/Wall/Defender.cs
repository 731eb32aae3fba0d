/*
 * Runs a defender through one shot after another. Initialize dresses him, lays his path and clears
 * the last block; Deinitialize takes this back so that he can be used again. Each frame a strafing
 * man only steps to and fro, while a standing one waits for the kick and then decides how to
 * block. The slide toward the ball runs in the physics step. Through a signal shared by all
 * defenders, the first to react makes the others stop watching, and their places limit how far he
 * slides.
 */
namespace Ostrelle.Game;

/// <summary>A man of the wall: waits or strafes, tries to block the shot, and turns back a ball that hits his front.</summary>
[Child(Model, typeof(ClipMachine))]
[Child(Spine, typeof(CollisionAnnouncer))]
[Child(Spine + RightCalf, typeof(CollisionAnnouncer))]
[Child(Spine + LeftCalf, typeof(CollisionAnnouncer))]
[Child(Spine + Head, typeof(CollisionAnnouncer))]
public sealed partial class Defender : BaseBehaviour
{
    private const int Variations = 3;
    private const string Model = "Player_Model";
    private const string Spine = Model + "/ROOT/Bip001/Bip001_Pelvis/Bip001_Spine";
    private const string RightCalf = "/Bip001_R_Thigh/Bip001_R_Calf";
    private const string LeftCalf = "/Bip001_L_Thigh/Bip001_L_Calf";
    private const string Head = "/Bip001_Spine1/Bip001_Spine2/Bip001_Neck/Bip001_Head";

    /// <summary>One of them goes for the ball: the others leave it to him.</summary>
    public static readonly Signal<Defender> OnDefenderReactingToBall = new();

    public readonly Signal<int> OnDirectionChange = new();

    /// <summary>The speed of a ball that he turns back.</summary>
    public float ballDeflectPower = 15;

    public List<DefenderStats> _DefenderAttributes = [];

    /// <summary>Seconds until a man who stands takes up his own way of waiting.</summary>
    public float _ChangeIdleAnimationAfter = 0.15f;

    [Runtime] public ClipMachine animator;
    [Runtime] public CollisionAnnouncer[] colliders = [];
    [Runtime] public Transform shadowTarget;
    [Runtime] public SkinnedRenderer skinRenderer;
    [Runtime] public SkinnedRenderer shirtRenderer;
    [Runtime] public SkinnedRenderer shortsRenderer;
    [Runtime] public SkinnedRenderer shoesRenderer;
    [Runtime] public SkinnedRenderer socksRenderer;

    private ObstacleType type;
    private bool initialized;
    private bool frozen;
    private int mCurrentVariation;
    private float mChangeIdleAnimationAfter;
    /// <summary>
    /// Looked up once in OnBegin; while it is null, DecideBlock does nothing.
    /// </summary>
    private Transform ball;

    /// <summary>
    /// Decides which half of OnFrame runs, and how Initialize and Halt treat his clips.
    /// </summary>
    public bool Stationary => type != ObstacleType.StrafingDefender;

    /// <summary>
    /// Teammate reads this to stand still along with him.
    /// </summary>
    public bool IsFrozen => frozen;

    /// <summary>Makes him ready for a shot, where he stands now.</summary>
    public void Initialize(ObstacleType type, DefenderDifficulty inDifficulty, float strafeDistance, float normalizedPos, DefenderOutfit outfit)
    {
        // Has to come first: the steps below use the parts, and his own clothes must be noted
        // before an outfit covers them.
        FindParts();
        TakeRandomFace();
        TakeRandomHair();
        if (outfit) outfit.Dress(animator.Object);
        // The number is printed here, so SetNumber has to be called earlier to show in this shot.
        if (animator.Get<ShirtNumber>() is var print && print) print.Show(number);
        this.type = type;
        // Comes before ChangeDir, which draws the next turning point from this distance. The sign
        // of the distance doesn't matter.
        LayStrafingPath(MathF.Abs(strafeDistance), normalizedPos);
        // He sets off toward the farther end: 0.2 lies near his right end and gives -1, 0.8 lies
        // near his left and gives 1.
        if (!Stationary) ChangeDir(normalizedPos <= 0.5f ? -1 : 1);
        else mChangeIdleAnimationAfter = _ChangeIdleAnimationAfter;
        // Strafe writes this depth back each frame, since the clips move the model.
        initLocalZ = animator.Transform.LocalPosition.Z;
        if (animator.IsReady) animator.Play(animator.Current, Chance.Value);
        FreezeBall.OnFreezeActivated.AddOnce(Freeze);
        FreezeBall.OnFreezeDeactivated.AddOnce(Thaw);
        initialized = true;
        // Takes his present place as the start of the slide, so he must already stand where he
        // belongs.
        PrepareToBlock();
        RefreshDifficulty(inDifficulty);
    }

    /// <summary>Puts him back as he came from the template.</summary>
    public void Deinitialize()
    {
        // The handlers are there only after Initialize; the rest below also runs for a man who was
        // never made ready.
        if (initialized)
        {
            FreezeBall.OnFreezeActivated.Remove(Freeze);
            FreezeBall.OnFreezeDeactivated.Remove(Thaw);
        }
        initialized = frozen = didHitReact = false;
        mCurrentVariation = 0;
        if (animator && animator.IsReady) Halt();
        if (skinRenderer) Footballer.Shape(skinRenderer.Object.Parent, face: null);
        // Lets go of the match's materials. The list is empty if his parts were never looked up,
        // and then nothing happens.
        foreach (var (part, cloth) in ownClothes) part.Materials = cloth;
    }

    /// <summary>Which of the ways of waiting he takes up: neighbours in the wall stand differently.</summary>
    public void SetVariation(int place) => mCurrentVariation = place % Variations;

    public void Freeze()
    {
        animator.Speed = 0;
        frozen = true;
    }

    public void Thaw()
    {
        frozen = false;
        animator.Speed = 1;
    }

    protected override void OnBegin()
    {
        // Initialize may have done this already; the second call returns at once.
        FindParts();
        if (PlayerModelAligner.HasInstance() && PlayerModelAligner.Instance.Ball) ball = PlayerModelAligner.Instance.Ball.Transform;
        ScenarioLogic.OnKick.Add(HandleOnKick);
        OnDefenderReactingToBall.Add(HandleOnDefenderReacting);
    }

    protected override void OnFrame()
    {
        if (!initialized) return;
        if (!Stationary)
        {
            // A hit or a freeze ends his stepping; the return below keeps a strafing man from the
            // blocking code.
            if (!didHitReact && !frozen) Strafe();
            return;
        }
        // Fires once, on the frame that crosses zero. With frames of 0.06 seconds, 0.15 goes to
        // 0.09, 0.03 and -0.03, and the first test fails from then on.
        if (mChangeIdleAnimationAfter > 0 && (mChangeIdleAnimationAfter -= Clock.Delta) <= 0) animator.Set("IdleVariation", mCurrentVariation);
        // Asked again each frame until he blocks, the ball is behind him or another man reacts.
        if (mBallKicked && !_Blocking) DecideBlock();
    }

    protected override void OnPhysicsStep()
    {
        // ApproachBall shrinks the speed with each step, and Watch sets it to 0, so a man who only
        // watches doesn't slide.
        if (_Blocking && mApproachSpeed > 0) ApproachBall();
    }

    protected override void OnRemoved()
    {
        if (initialized) Deinitialize();
    }

    /// <summary>
    /// Reads the type of the last shot, which Deinitialize leaves in place.
    /// </summary>
    private void Halt()
    {
        if (!Stationary) animator.Set("Direction", 0);
        else
        {
            animator.Speed = 1;
            animator.Set("IdleVariation", 0);
        }
    }

    private void FindParts()
    {
        // Without this, a second call would add HandleOnTrigger to each announcer again and note
        // the outfit as his own clothes.
        if (animator) return;
        animator = Object.Find(Model).Get<ClipMachine>();
        shadowTarget = Object.Find(Spine).Transform;
        // The empty path stands for the spine itself.
        colliders = [.. new[] { RightCalf, LeftCalf, Head, "" }.Select(path => Object.Find(Spine + path).Get<CollisionAnnouncer>())];
        // Listens to all announcers below him, even inactive ones, and not just to the four above.
        foreach (var relay in GetAllInChildren<CollisionAnnouncer>(includeInactive: true)) relay.OnTrigger.Add(HandleOnTrigger);
        skinRenderer = FindRenderer(Footballer.Skin);
        shirtRenderer = FindRenderer(Footballer.Shirt);
        shortsRenderer = FindRenderer(Footballer.Shorts);
        socksRenderer = FindRenderer(Footballer.Socks);
        shoesRenderer = FindRenderer(Footballer.Shoes);
        // Parts the template lacks are left out, so Deinitialize needn't test for them.
        ownClothes = [.. new[] { shirtRenderer, shortsRenderer, socksRenderer, shoesRenderer }.Where(static part => part).Select(static part => (part, part.Materials))];
    }

    /// <summary>
    /// Gives null for a missing part, where Teammate's method of the same name makes no such test.
    /// </summary>
    private SkinnedRenderer FindRenderer(string part) =>
        Object.Find(Model + "/" + part) is var o && o ? o.Get<SkinnedRenderer>() : null;
}
