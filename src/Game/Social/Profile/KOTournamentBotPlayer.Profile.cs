/*
 * Opens a bot's profile with the figures he carries himself, where the base class passes on only
 * an id.
 */
namespace Ostrelle.Game;

public sealed partial class KOTournamentBotPlayer
{
    public override partial void ShowProfile() => UiProfile.ShowUiForBot(
        pAvatarPicture,
        new UserData { UUID = UserID, PlayerName = Name, BuddyCode = BuddyCode, Country = CountryID, CurrentMedals = CurrentMedal },
        new KOBotProfileStats(TotalMedalsWon, TotalMatchesPlayed, TotalMatchesWon, WinningStreak, TotalGoals));
}
