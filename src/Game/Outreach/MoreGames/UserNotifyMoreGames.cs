/*
 * Brings up the more-games panel by itself, at intervals read from this platform's entry, with 0
 * where the entry is missing or its switches are off.
 */
namespace Ostrelle.Game;

/// <summary>Shows the makers' other games, where their data file wants that.</summary>
public sealed class UserNotifyMoreGames : RecurringNotify
{
    protected override int LaunchInterval =>
        MoreGamesManager.pMoreGamesItem is { ShowFullScreen: true, ShowOnLaunch: true } item ? item.LaunchSessionsToShowMoreGames : 0;

    /// <summary>
    /// ShowOnLaunch isn't asked here, so turning it off stops only the launch interval.
    /// </summary>
    protected override int FocusInterval =>
        MoreGamesManager.pMoreGamesItem is { ShowFullScreen: true } item ? item.ShowMoreGamesAfterSession : 0;

    public override bool IsReady() => MoreGamesManager.pMoreGamesItem is not null && ConnectivityMonitor.pIsInternetAvailable;

    public override bool CanShow() => IsReady() && !MoreGamesPanel.IsMoreGamesShowing && IsDue;

    public override void Show()
    {
        if (TakeTurn()) MoreGamesManager.ShowMoreGamesPanel();
    }

    public override bool IsDone() => !MoreGamesPanel.IsMoreGamesShowing && IsScreenFree;
}
