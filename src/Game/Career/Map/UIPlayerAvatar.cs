/*
 * Plays the figure's arrival, idling and leaving through one number on its clip machine. The
 * static calls reach the figure through UIMapAvatarController, which loads it first if need be.
 */
namespace Ostrelle.Game;

/// <summary>The player's own figure. It drops onto its tile and jumps off again.</summary>
public sealed class UIPlayerAvatar : UIMapAvatar
{
    public const string AnimParamKey_SetState = "SetState";

    public int _InState;
    public int _IdleState = 1;
    public int _OutState = 2;

    private ClipMachine mAnimator;

    private ClipMachine pAnimator => mAnimator ? mAnimator : mAnimator = GetInChildren<ClipMachine>();

    public static void SetSlot(MapSlot slot, bool show)
    {
        if (UIMapAvatarController.pInstance is { } controller && controller) controller.SetPlayer(slot, show);
    }

    public static void Hide()
    {
        if (UIMapAvatarController.pPlayer) UIMapAvatarController.pPlayer.Show(false);
    }

    public override void Show(bool show)
    {
        // Stays active even when hiding, unlike in the base class, or the jump off the tile could
        // not be seen.
        Object.SetActive(true);
        SetAnimatorState(show ? _InState : _OutState);
    }

    public void SetAnimatorState(int state)
    {
        ResetAnimatorState();
        pAnimator.Set(AnimParamKey_SetState, state);
    }

    public void ResetAnimatorState() => pAnimator.Trigger("Reset");

    protected override void OnFrame()
    {
        // Landing ends in idle without the reset trigger; _OutState is left alone, so a figure
        // that has jumped off does not come back.
        if (pAnimator.GetInt(AnimParamKey_SetState) == _InState && pAnimator.NormalizedTime >= 1) pAnimator.Set(AnimParamKey_SetState, _IdleState);
    }
}
