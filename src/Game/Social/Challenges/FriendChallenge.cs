namespace Ostrelle.Game;

/// <summary>The way to a match against a friend that the player wants: he chooses the arena.</summary>
public static class FriendChallenge
{
    /// <param name="isLive">The friend is there, and both play at the same time. Otherwise he answers when he can.</param>
    public static void Begin(ZVPlayerInfo friend, bool isLive = false)
    {
        if (isLive || SentChallenges.HasRoomFor(friend._UUID)) Departure.To(States.ChallengeFriends, () => ChooseArena(friend, isLive));
        else GuiManager.Instance.Popup.ShowPanel(new PopupData
        {
            title = Localization.Get("challenges_enough_title"), message = string.Format(Localization.Get("challenges_enough"), friend.Name, ChallengeRules.MostOpen),
            okayText = Localization.Get("ok"), showOk = true,
        }, localize: false);
    }

    private static void ChooseArena(ZVPlayerInfo friend, bool isLive)
    {
        UiStageSelection.OnStageSelection = arena =>
        {
            UiStageSelection.HideStageSelection();
            if (isLive) PWFModeManager.pInstance.CreatePrivateTournament(arena, friend);
            else PWFModeManager.pInstance.OnInitiatingAsyncChallenge(arena, [friend]);
        };
        UiStageSelection.ShowStageSelection(States.ChallengeFriends, friend);
    }
}
