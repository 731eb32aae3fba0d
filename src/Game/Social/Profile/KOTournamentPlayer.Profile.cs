/*
 * Opens a player's profile by his id; bots override this.
 */
namespace Ostrelle.Game;

public partial class KOTournamentPlayer
{
    public virtual partial void ShowProfile() => UiProfile.ShowUi(UserID);

    public static partial void HideProfile() => UiProfile.HideUi();
}
