/*
 * Turns a picked stage into a match by handing it to a OneVsOneMatchManager, and does so again
 * with the last stage when a new match is asked for. Init hooks both signals up; DeInit ends the
 * manager and lets toasts appear again.
 */
using Arena = Ostrelle.Game.ZVMatchArenaSettings.ZVMatchAreana;

namespace Ostrelle.Game;

/// <summary>Drives the state "OneVsOne": one match after the other against whoever comes.</summary>
public sealed class OneVsOneStateLogic : StateBase
{
    private OneVsOneMatchManager mOneVsOneManager;
    private Arena mArenaSelected;

    public override void Init()
    {
        base.Init();
        UiOneVsOnePostMatch.OnNewMatchButtonClicked.AddOnce(OnNewMatchButtonClicked);
        UiStageSelection.OnStageSelection = OnStageSelection;
        StageManager.SetMode(StageManager.Mode.PvP);
    }

    public override void DeInit()
    {
        base.DeInit();
        UiOneVsOnePostMatch.OnNewMatchButtonClicked.Remove(OnNewMatchButtonClicked);
        if (mOneVsOneManager) mOneVsOneManager.DeInit();
        FriendManager.pCanShowNotification = true;
    }

    private void OnStageSelection(Arena arena)
    {
        // UiStageSelection still holds this callback after DeInit, so a pick outside the running
        // state ends here.
        if (!isRunning) return;
        FriendManager.pCanShowNotification = false;
        if (!mOneVsOneManager)
        {
            // Made when there is none yet; a second match goes on with the same manager.
            mOneVsOneManager = new SceneObject("OneVsOneMatchManager").Add<OneVsOneMatchManager>();
            mOneVsOneManager.Init();
        }
        mArenaSelected = arena;
        mOneVsOneManager.JoinTournament(arena);
    }

    private void OnNewMatchButtonClicked() => OnStageSelection(mArenaSelected);
}
