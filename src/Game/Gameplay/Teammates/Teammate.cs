/*
 * Keeps a teammate's model near that of one defender. Initialize finds his parts, dresses him,
 * sets him beside the defender and lets OnFrame run. Each frame, Follow compares the two models'
 * places and the defender's step, then picks a Direction for the clip machine. The clips carry the
 * model sideways, and OnFrame puts its height and depth back afterwards.
 */
namespace Ostrelle.Game;

/// <summary>An attacker in the wall's way: he stands beside a defender and follows his steps.</summary>
[Child(Model, typeof(ClipMachine))]
public sealed class Teammate : BaseBehaviour
{
    private const string Model = "Player_Model";
    private const string Spine = Model + "/ROOT/Bip001/Bip001_Pelvis/Bip001_Spine";

    /// <summary>The defender may get half of this away before he stops following.</summary>
    private const float StrafeDistance = 1;

    /// <summary>Where he stands, seen from the defender's place.</summary>
    public Vector3 chaseOffset;

    /// <summary>How far he lets the defender get away, on top of his own way.</summary>
    public float goalDist = 1.5f;

    [Runtime] public SkinnedRenderer shirt;
    [Runtime] public SkinnedRenderer shorts;
    [Runtime] public SkinnedRenderer socks;
    [Runtime] public SkinnedRenderer shoes;
    [Runtime] public SkinnedRenderer skin;
    [Runtime] public ClipMachine animator;
    [Runtime] public Transform animatorTransform;
    [Runtime] public Transform shadowTarget;

    private Defender target;
    private Transform targetAnimatorTransform;
    private bool initialized;
    private int curDir;
    private Vector3 start;

    /// <summary>
    /// With the default goalDist this is 1.5 + 1 = 2.5 metres.
    /// </summary>
    public float MaxRange => goalDist + StrafeDistance;

    /// <summary>Where the defender steps: -1, 0 or 1.</summary>
    public int TargetDir => target.animator.GetInt("Direction");

    /// <summary>The way to the defender.</summary>
    public Vector3 TargetHeading
    {
        get
        {
            if (animatorTransform && targetAnimatorTransform) return targetAnimatorTransform.Position - animatorTransform.Position;
            ZVDebug.LogError("animatorTransform null");
            // A zero way counts as near, so both range tests below come out false.
            return Vector3.Zero;
        }
    }

    /// <summary>
    /// Squares are compared to spare a root: 1 * 1 / 4 = 0.25, which is a gap of 0.5 metres.
    /// </summary>
    public bool OutOfRange => TargetHeading.LengthSquared() > StrafeDistance * StrafeDistance / 4;

    public bool OutOfMaxRange => TargetHeading.LengthSquared() > MaxRange * MaxRange;

    /// <summary>Which side of him the defender is on.</summary>
    public int DirToTarget => MathF.Sign(animatorTransform.ToLocal(targetAnimatorTransform.Position).X);

    /// <summary>
    /// The defender must have found his own parts already, because his animator is read here.
    /// </summary>
    public void Initialize(Defender target)
    {
        FindParts();
        DressAsPlayer();
        this.target = target;
        targetAnimatorTransform = target.animator.Transform;
        Transform.Position = target.Transform.LocalPosition + chaseOffset;
        Transform.Rotation = target.Transform.Rotation;
        ChangeDir(TargetDir);
        // Follow judges by the model's X, while OnFrame takes Y and Z from this place.
        start = animatorTransform.LocalPosition;
        initialized = true;
    }

    /// <summary>
    /// Ends the following only; the target and the clothes stay until the next Initialize.
    /// </summary>
    public void Deinitialize()
    {
        Asset.CollectUnused();
        initialized = false;
    }

    public void ChangeDir(int d)
    {
        if (d == curDir) return;
        curDir = d;
        animator.Set("Direction", d);
    }

    protected override void OnFrame()
    {
        if (!initialized) return;
        Follow();
        // Only the sideways part of what the clips did is kept, so he can't drift up, down,
        // forward or back.
        animatorTransform.LocalPosition = start with { X = animatorTransform.LocalPosition.X };
    }

    /// <summary>
    /// The first case that fits wins. A gap of 3 metres is beyond 2.5, so he heads for the
    /// defender; at 1 metre he stands. Nearer than 0.5 he answers the defender's step: at x = 0.2 a
    /// step of 1 sends him -1, while a step of -1 fits no case and leaves his direction alone.
    /// </summary>
    private void Follow()
    {
        var x = animatorTransform.LocalPosition.X;
        if (target.IsFrozen) animator.Set("Direction", 0);
        else if (OutOfRange) ChangeDir(OutOfMaxRange ? DirToTarget : 0);
        else if (TargetDir == 0) ChangeDir(0);
        else if (x > 0 && TargetDir > 0) ChangeDir(-1);
        else if (x < 0 && TargetDir < 0) ChangeDir(1);
    }

    private void FindParts()
    {
        animator = Object.Find(Model).Get<ClipMachine>();
        animatorTransform = animator.Transform;
        shadowTarget = Object.Find(Spine).Transform;
        shirt = FindRenderer(Footballer.Shirt);
        shorts = FindRenderer(Footballer.Shorts);
        socks = FindRenderer(Footballer.Socks);
        shoes = FindRenderer(Footballer.Shoes);
        skin = FindRenderer(Footballer.Skin);
    }

    private SkinnedRenderer FindRenderer(string part) => Object.Find(Model + "/" + part).Get<SkinnedRenderer>();

    /// <summary>The same team: he wears what the player's avatar wears, but for the shoes.</summary>
    private void DressAsPlayer()
    {
        if (Mannequin.HasInstance())
        {
            var avatar = Mannequin.Instance;
            CopyLook(avatar.shirtRenderer, shirt);
            CopyLook(avatar.shortsRenderer, shorts);
            CopyLook(avatar.socksRenderer, socks);
        }
        // The skin comes from the loader and not from the avatar, so it is set even when there is
        // no mannequin.
        if (ContentLoader.HasInstance() && ContentLoader.skinLoader) Footballer.Dress(skin.Object.Parent, Footballer.Skin, ContentLoader.skinLoader.GetPlayerSkin());
    }

    private static void CopyLook(SkinnedRenderer from, SkinnedRenderer to)
    {
        // A part the avatar lacks leaves his own materials on.
        if (from) to.Materials = from.Materials;
    }
}
