/*
 * Hides the share button at once, then logs in and shares a link whose text names the match's
 * non-local players, joined as in "Ann, Ben".
 */
namespace Ostrelle.Game;

public sealed partial class UiOneVsOnePostMatch
{
    public void OnClickFBShare()
    {
        _ShareButton.Object.SetActive(false);
        var beaten = mMatch.GetPlayersInMatch<KOTournamentPlayer>().Where(static player => !player.IsLocal).Select(static player => player.Name);
        var text = string.Format(Localization.Get("fb_share"), string.Join(", ", beaten));
        FacebookManager.LogInAndShare(() => FacebookManager.ShareLink(Localization.Get("play_with_friends"), text));
    }
}
