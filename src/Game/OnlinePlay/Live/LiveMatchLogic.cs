using Arena = Ostrelle.Game.ZVMatchArenaSettings.ZVMatchAreana;

namespace Ostrelle.Game;

/// <summary>Drives a state of the application in which matches against others are played: in each arena that is chosen.</summary>
public abstract class LiveMatchLogic<T> : StateBase where T : LiveMatchManager, new()
{
    private T manager;
    private Arena mArenaSelected;

    /// <summary>Raised when the player wants to play there once more.</summary>
    protected abstract Signal NewMatch { get; }

    protected abstract StageManager.Mode Mode { get; }

    public override void Init()
    {
        base.Init();
        NewMatch.AddOnce(OnNewMatchButtonClicked);
        UiStageSelection.OnStageSelection = OnStageSelection;
        StageManager.SetMode(Mode);
        FourPlayersMatchTie.OnNewMatchButtonClicked = PlayAgain;
    }

    public override void DeInit()
    {
        base.DeInit();
        NewMatch.Remove(OnNewMatchButtonClicked);
        if (manager) manager.DeInit();
        FriendManager.pCanShowNotification = true;
    }

    private void OnStageSelection(Arena arena)
    {
        if (!isRunning) return;
        FriendManager.pCanShowNotification = false;
        if (!manager)
        {
            manager = new SceneObject(typeof(T).Name).Add<T>();
            manager.Init();
        }
        mArenaSelected = arena;
        manager.JoinTournament(arena);
    }

    /// <summary>From over the arenas.</summary>
    private void PlayAgain()
    {
        UiStageSelection.HideStageSelection();
        UiStageSelection.TriggerOnStageSelectionEvent(mArenaSelected);
    }

    private void OnNewMatchButtonClicked() => OnStageSelection(mArenaSelected);
}
