using Arena = Ostrelle.Game.ZVMatchArenaSettings.ZVMatchAreana;

namespace Ostrelle.Game;

/// <summary>Chooses the arena of an online match. As long as players can't do so themselves, it is the first one.</summary>
public static class UiStageSelection
{
    private const string Arenas = "onevsonedata.gpak/OneVsOne";

    /// <summary>Set by the state that is running: an arena has been chosen.</summary>
    public static Action<Arena> OnStageSelection;

    public static void Choose() => ResourceManager.Load(Arenas, static (inEvent, url, loaded, _) =>
    {
        if (inEvent == ResourceEvent.PROGRESS) return;
        if (loaded is not ZVMatchArenaSettings { _Arena: [var first, ..] })
        {
            ZVDebug.LogError("Failed to load the setting" + url);
            Leave();
            return;
        }
        (KOTournamentManager.CurrentGameType, KOTournamentManager.CurrentTier) = (GameType.OneVsOne, first._Id);
        OnStageSelection?.Invoke(first);
    });

    public static void Leave() => GraskFSM.pInstance.ChangeState(States.MainMenu);
}
