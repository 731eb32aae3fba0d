/*
 * Gives figures in the cutscene the avatar pictures of the local player or of a match player found
 * by user id.
 */
namespace Ostrelle.Game;

public sealed partial class CutSceneWarmup
{
    private static partial void ShowOwnPicture(CutScenePlayer man) => Show(man, Player.GetLocalPlayer() as KOTournamentPlayer);

    private static partial void ShowPicture(CutScenePlayer man, string user) =>
        Show(man, ZVMatch.mLocalMatch?.GetPlayersInMatch<KOTournamentPlayer>().Find(player => player.UserID == user));

    private static void Show(CutScenePlayer man, KOTournamentPlayer player)
    {
        // Without a match or a fitting player, the figure stays as it is.
        if (player) man.ShowPicture(player.mAvatarPicture);
    }
}
