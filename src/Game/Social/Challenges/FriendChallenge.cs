namespace Ostrelle.Game;

/// <summary>The way to a match against a friend that the player wants: he chooses the arena.</summary>
public static class FriendChallenge
{
    /// <param name="isLive">The friend is there, and both play at the same time. Otherwise he answers when he can.</param>
    public static void Begin(ZVPlayerInfo friend, bool isLive = false) => Departure.To(States.ChallengeFriends, () =>
    {
        UiStageSelection.OnStageSelection = arena =>
        {
            UiStageSelection.HideStageSelection();
            if (isLive) PWFModeManager.pInstance.CreatePrivateTournament(arena, friend);
            else PWFModeManager.pInstance.OnInitiatingAsyncChallenge(arena, [friend]);
        };
        UiStageSelection.ShowStageSelection(States.ChallengeFriends, friend);
    });
}
