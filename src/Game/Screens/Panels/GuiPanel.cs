namespace Ostrelle.Game;

/// <summary>
/// The base of every screen, bar and popup. It shows and hides at once or animated: by the tweens below it, sorted into
/// groups for in and out, and by the clips of the categories In and Out. It is done when all of them are.
/// </summary>
public partial class GuiPanel : ZVUI
{
    public enum State
    {
        Idle, AnimateIn, AnimateOut,
    }

    /// <summary>All in tweens, or all In clips, have ended.</summary>
    public readonly Signal OnTweenInComplete = new();

    /// <summary>All out tweens, or all Out clips, have ended.</summary>
    public readonly Signal OnTweenOutComplete = new();

    /// <summary>Raised at the end of every <see cref="Show"/>, while the animation may still run.</summary>
    public readonly Signal OnShow = new();

    /// <summary>Raised at the end of every <see cref="Hide"/>, while the animation may still run.</summary>
    public readonly Signal OnHide = new();

    /// <summary>The panel stands and takes input.</summary>
    public readonly Signal<GuiPanel> OnDidShow = new();

    /// <summary>The panel has gone from the screen.</summary>
    public readonly Signal<GuiPanel> OnDidHide = new();

    public bool mute;
    public string _InSFX = "";
    public string _OutSFX = "";
    public bool isShown;
    public bool _DestroyOnHide;

    /// <summary>While the panel is shown, the back key is its alone and others hold back their popups.</summary>
    public bool _CanSetToExclusive;
    public int inTweenGroup = 1;
    public int outTweenGroup = 2;
    public string _InAnimName = Anim3D.InAnim;
    public string _OutAnimName = Anim3D.OutAnim;

    /// <summary>The local position that the panel takes at every show.</summary>
    public Vector3 showPosition;

    [Runtime] public bool isInteractive = true;
    [Runtime] public State currentState;

    /// <summary>The loaded template that the panel was made from; it is let go of with the panel.</summary>
    [Runtime] internal string pTemplatePath;

    /// <summary>Its 3D things can be drawn at once, since it was made ready and hasn't been seen yet.</summary>
    [Runtime] internal bool IsRehearsed;

    protected Panel drawPanel;
    protected Transform _transform;

    private bool _isInteractive;
    private bool inited;

    /// <summary>A panel that is destroyed when it hides, and has hidden: it is there until the frame's end, but can't come back.</summary>
    internal bool pIsGoing => _DestroyOnHide && !isShown && currentState != State.AnimateOut;

    /// <summary>Finds what animates the panel. The first call also shows or hides it, as its template wants.</summary>
    public virtual void Init()
    {
        CacheAnims();
        if (inited) return;
        inited = true;
        currentState = State.Idle;
        Object.SetActive(true);
        _transform = Transform;
        drawPanel = _transform is WidgetTransform ? Object.GetOrAdd<Panel>() : null;
        CollectTweens();
        if (isShown) Show(false);
        else Hide(false);
    }

    public virtual void Show(bool animate)
    {
        Init();
        if (currentState == State.AnimateOut) EndHide();
        PlaySound(_InSFX);
        if (currentState == State.AnimateIn) return;
        Object.SetActive(true);
        if (_CanSetToExclusive) TakeExclusive();
        _transform.LocalPosition = showPosition;
        if (drawPanel) drawPanel.TakesTouches = true;
        var animates = animate && (inTweens.Count > 0 || mTotalAnimInCount >= 1);
        if (animates) AnimateIn();
        else ShowAtOnce();
        lastPanel = this;
        activePanels.Remove(this);
        activePanels.Add(this);
        OnShown();
        OnShow.Raise();
        if (!animates) OnAnimInComplete();
    }

    public virtual void Hide(bool animate)
    {
        Init();
        if (isShown) PlaySound(_OutSFX);
        foreach (var tween in inTweens) tween.Enabled = false;
        foreach (var tween in outTweens) tween.Enabled = false;
        isInteractive = false;
        // The second click on a popup's button must not reach what the popup uncovers.
        if (drawPanel && _CanSetToExclusive && isShown) drawPanel.Leave();
        ReturnExclusive();
        mWasShown = isShown;
        // Nothing can move on an object that is switched off, so its hide would never end.
        var animates = animate && Object.Active && (outTweens.Count > 0 || mTotalAnimOutCount >= 1);
        if (animates) AnimateOut();
        else HideAtOnce();
        activePanels.Remove(this);
        OnHidden();
        OnHide.Raise();
        isShown = false;
        if (!animates && mWasShown) OnAnimOutComplete();
    }

    public virtual void HideAndAnimate() => Hide(true);

    /// <summary>Switches the touch areas below the panel on or off as the panel takes input or not.</summary>
    public void UpdateColliders()
    {
        foreach (var collider in GetAllInChildren<Collider>(includeInactive: true)) collider.Enabled = _isInteractive;
    }

    /// <summary>A panel on its way out has had its turn.</summary>
    public override bool ProcessBackButton() => currentState != State.AnimateOut && base.ProcessBackButton();

    /// <summary>Runs near the end of every show.</summary>
    protected virtual void OnShown() => isShown = true;

    /// <summary>Runs near the end of every hide.</summary>
    protected virtual void OnHidden() { }

    /// <summary>The In clips have ended, or the panel is shown and had none to wait for.</summary>
    protected virtual void OnAnimInComplete() { }

    /// <summary>The Out clips have ended, or a shown panel has gone and had none to wait for.</summary>
    protected virtual void OnAnimOutComplete() { }

    protected override void OnWake()
    {
        base.OnWake();
        Init();
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        _isInteractive = isInteractive;
    }

    protected override void OnRemoved()
    {
        foreach (var anim in mAnims)
            if (anim) anim._OnAnimationDone.Remove(OnAnimDone);
        ReturnAllExclusive();
        activePanels.Remove(this);
        if (pTemplatePath is null) return;
        GuiManager.Forget(this);
        ResourceManager.Unload(pTemplatePath, forceUnload: false, unloadLoadedObjects: true);
    }

    private void PlaySound(string sound)
    {
        if (!mute && !string.IsNullOrEmpty(sound)) AudioController.PlaySFX(sound, loop: false, "SFX", volume: 1, pitch: 1, delay: 0);
    }
}
