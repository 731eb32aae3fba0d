namespace Ostrelle.Game;

/// <summary>The way to a challenge of the player's own: he chooses an arena, plays, and the friend answers when he can.</summary>
public static class FriendChallenge
{
    public static void Begin(ZVPlayerInfo friend) => Departure.To(States.ChallengeFriends, () =>
    {
        UiStageSelection.OnStageSelection = arena =>
        {
            UiStageSelection.HideStageSelection();
            PWFModeManager.pInstance.OnInitiatingAsyncChallenge(arena, [friend]);
        };
        UiStageSelection.ShowStageSelection(States.ChallengeFriends, friend);
    });
}
