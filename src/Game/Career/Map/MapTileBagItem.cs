/*
 * Runs the bag's clips by writing a number to the clip machine, then watching frame by frame for
 * the end of a named clip. UpdateBag dresses the bag and starts it; a tap or the closing of the
 * bag screen asks for another state through Await, which arms mCheckForAnimDone. When such a clip
 * has run out, OnFrame disarms the flag and picks what follows: rest, idle, the click signal, or
 * Go, which raises OnBagAnimOut and destroys the object.
 */
namespace Ostrelle.Game;

/// <summary>The bag beside a level's tile. It shakes, opens and flies off by the states of its clips.</summary>
public sealed class MapTileBagItem : MapClickableItem
{
    /// <summary>Raised when a tap has been seen, and when the bag has gone.</summary>
    public readonly Signal<MapTileBagItem> OnClickAnimDone = new();
    public readonly Signal<MapTileBagItem> OnBagAnimOut = new();

    public string _AnimatorParamId = "SetBagState";
    public string _DefaultStateTrigger = "SetDefault";
    public string _OnClickState = "Map-OnClick";
    public string _UnlockedState = "Map- GetActive";
    public string _LockedState = "Map-Lock";
    public string _OnCollectState = "Map-Collect";
    /// <summary>
    /// These numbers go to _AnimatorParamId; ResetAnimatorState writes 0 there for rest, so a state
    /// with that number could not be told from it.
    /// </summary>
    public int _OnUnlocking = 1;
    public int _OnUnlockingIdle = 2;
    public int _OnClickUnlocked = 3;
    public int _OnClickLocked = 4;
    public int _OnCollect = 5;
    public ClipMachine _Animator;

    /// <summary>Its material is the bag's look.</summary>
    public MeshRenderer _BagMateiral;
    [Optional] public TextMesh _TextMesh;
    public int _LevelIdx;

    /// <summary>A state is awaited whose end means something.</summary>
    private bool mCheckForAnimDone;

    public bool pIsLocked => CareerStage.IsBagItemLocked(_LevelIdx);

    public void UpdateBag(string id)
    {
        _BagMateiral.Object.SetActive(true);
        _BagMateiral.SharedMaterial = UIBagController.GetSaga3DBagMaterialFor(id);
        if (pIsLocked) ResetAnimatorState();
        else Await(_OnUnlocking);
    }

    public void SetCurrentStandingLevel()
    {
        if (!pIsLocked) SetAnimatorState(_OnUnlockingIdle);
    }

    /// <summary>The bag goes when the player has seen what was in it.</summary>
    public void RegisterForBagScreenCloseEvent() => UiRewardsBagScreen.OnOpenBagPanelClosed.AddOnce(OnBagClosed);

    public void SetAnimatorState(int state)
    {
        ResetAnimatorState();
        _Animator.Set(_AnimatorParamId, state);
    }

    public void ResetAnimatorState()
    {
        _Animator.Set(_AnimatorParamId, 0);
        _Animator.Trigger(_DefaultStateTrigger);
    }

    public void OnClick() => OnClickAnimDone.Raise(this);

    protected override void OnWake()
    {
        // The end of the clip named by _OnClickState raises OnClickAnimDone; after the one named
        // by _LockedState the bag only returns to its default.
        OnItemClicked.Add(_ => Await(pIsLocked ? _OnClickLocked : _OnClickUnlocked));
        if (_TextMesh) _TextMesh.Text = Localization.Get("collect");
    }

    protected override void OnFrame()
    {
        if (!mCheckForAnimDone || _Animator.NormalizedTime < 1) return;
        var state = _Animator.Current;
        // The machine may still be in another clip that is past 1; the wait then stays armed until
        // one of these four has ended.
        if (state != _UnlockedState && state != _LockedState && state != _OnClickState && state != _OnCollectState) return;
        // Cleared before the branches, since a listener of OnClick may call UpdateBag and arm it
        // again. Left set, an ended clip would raise its signal on every further frame.
        mCheckForAnimDone = false;
        if (state == _LockedState) ResetAnimatorState();
        else if (state == _OnClickState) OnClick();
        else if (state == _OnCollectState) Go();
        else if (!CareerMap.pMovePlayer) SetAnimatorState(_OnUnlockingIdle);
    }

    private void Await(int state)
    {
        SetAnimatorState(state);
        mCheckForAnimDone = true;
    }

    private void OnBagClosed(string bag)
    {
        UiRewardsBagScreen.OnOpenBagPanelClosed.Remove(OnBagClosed);
        pAllowClick = false;
        Await(_OnCollect);
    }

    private void Go()
    {
        OnBagAnimOut.Raise(this);
        Object.Destroy();
        pAllowClick = true;
    }
}
