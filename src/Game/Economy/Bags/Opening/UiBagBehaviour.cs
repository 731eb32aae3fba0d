namespace Ostrelle.Game;

/// <summary>The bag on the stage. Blows leave dents in it, and what is inside shines through before it comes out.</summary>
public sealed class UiBagBehaviour : BaseBehaviour
{
    /// <summary>The numbers of the graph's states; it begins with the fall.</summary>
    public enum State
    {
        In, Idle, FirstClick, ClickFollowThrough, Out, BestClick,
    }

    private const string StateParameter = "CurrentState";

    /// <summary>How far into a blow the next thing comes out.</summary>
    private const float BurstTime = 0.6f;

    private const float DentDepth = 0.075f;

    /// <summary>How strongly it shines in its own colour.</summary>
    private const float OwnGlow = 0.6f;

    private static readonly string[] mDents = ["_Dent1", "_Dent2", "_Dent3"];

    public ClipMachine _Animator;
    public MeshRenderer _BagRenderer;

    /// <summary>Takes its place once the zip has burst.</summary>
    public Mesh _OpenBag;

    /// <summary>The next thing comes out now.</summary>
    public readonly Signal OnBagAnimationDone = new();

    /// <summary>The bag has left the stage.</summary>
    public readonly Signal OnHide = new();

    [Runtime] private readonly (Vector3 Place, float Time)[] blows = new (Vector3, float)[mDents.Length];
    private State mCurrentState;
    private bool mBroadcastedAnimDoneEvent;
    private int blowCount;
    private int stateFrame;
    private Color wantedLight;
    private float open;
    private bool isOpen;

    /// <summary>The light inside, with its strength as alpha.</summary>
    public Color pLight { get; private set; } = Color.Clear;

    /// <summary>Above the ground, in metres.</summary>
    public float pHeight => _BagRenderer.Transform.LocalPosition.Y;

    /// <summary>Until somebody hits it, it glows in its own colour.</summary>
    public void SetBagTexture(string bag)
    {
        if (UIBagController.Get3DBagMaterialFor(bag) is not { } material || !material) return;
        _BagRenderer.Material = material.Copy();
        wantedLight = material.GetColor("_Color").WithAlpha(OwnGlow);
    }

    /// <summary>Begins a state anew, even the one that it is in.</summary>
    public void SetAnimatorState(State state)
    {
        (mCurrentState, mBroadcastedAnimDoneEvent, stateFrame) = (state, false, Clock.Frame);
        _Animator.Set(StateParameter, (int)state);
        _Animator.Trigger("Reset");
    }

    /// <summary>A blow at a place in the world; the light of what it will bring out is seen first.</summary>
    /// <param name="blow">How long the bag resists.</param>
    public void Hit(Vector3 place, Color shine, State blow)
    {
        var local = _BagRenderer.Transform.ToLocal(place);
        blows[blowCount % blows.Length] = (new Vector3(Math.Clamp(local.X, -0.2f, 0.2f), Math.Clamp(local.Y, 0.12f, 0.26f), -0.13f), Clock.Time);
        blowCount++;
        SetAnimatorState(blow);
        (pLight, wantedLight) = (shine.WithAlpha(0), shine);
    }

    /// <summary>Lights the stage while all that was in the bag lies before it.</summary>
    public void Shine(Color shine) => wantedLight = shine;

    protected override void OnBegin() => AudioController.PlaySFX(Sounds.BagFalls);

    protected override void OnFrame()
    {
        Watch();
        pLight = Color.Lerp(pLight, wantedLight, 1 - MathF.Exp(-Clock.Delta * 7));
        if (isOpen) open = Maths.Lerp(open, 1, 1 - MathF.Exp(-Clock.Delta * 16));
        var material = _BagRenderer.Material;
        material.Set("_Light", pLight);
        material.Set("_Open", open);
        for (var i = 0; i < blows.Length; i++)
            if (i < blowCount) material.Set(mDents[i], Dent(blows[i].Place, Clock.Time - blows[i].Time));
    }

    private void Watch()
    {
        if (_Animator.IsIn("Out") && _Animator.NormalizedTime >= 1)
        {
            Object.SetActive(false);
            OnHide.Raise();
        }
        else if (!mBroadcastedAnimDoneEvent && IsBurst())
        {
            isOpen = mBroadcastedAnimDoneEvent = true;
            _BagRenderer.Mesh = _OpenBag;
            OnBagAnimationDone.Raise();
        }
    }

    /// <summary>A slow frame may leap over the end of the blow: then the bag is at rest again.</summary>
    private bool IsBurst()
    {
        if (mCurrentState is not (State.FirstClick or State.ClickFollowThrough or State.BestClick)) return false;
        return _Animator.IsIn("Default_State") ? Clock.Frame > stateFrame + 1 : !_Animator.IsIn("In") && _Animator.NormalizedTime >= BurstTime;
    }

    /// <summary>Cloth springs back from a blow, but not all the way.</summary>
    private static Color Dent(Vector3 place, float age)
    {
        var depth = DentDepth * (0.35f + 0.65f * MathF.Exp(-age * 6) * MathF.Cos(age * 26)) * MathF.Min(1, age * 30);
        return new Color(place.X, place.Y, place.Z, depth);
    }
}
