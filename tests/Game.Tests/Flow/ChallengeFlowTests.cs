/*
 * Takes challenges through the menu's screens by calling the handlers that a player's clicks would
 * reach. Each test arrives at the menu first and sets cash or a kept challenge only then. After
 * each step it waits with Reach, up to a limit, until the next screen is ready, because a click on
 * a screen that is still opening proves nothing.
 */
namespace Ostrelle.Game.Tests;

/// <summary>Challenges that wait for an answer, from the menu's inbox to their result.</summary>
public sealed class ChallengeFlowTests : LiveMatchFlowTest
{
    private static UiChallengeResult Challenge => Scenes.FindFirst<UiChallengeResult>();

    /// <summary>Without any cash: the first one is free.</summary>
    [Fact]
    public void The_hosts_challenge_is_played_on_an_empty_screen_and_leads_back_to_the_friends()
    {
        Arrive();
        // Set after arriving; the later check for 0 shows that the match neither cost nor paid
        // anything by the time it is being played.
        UserData.pInstance.SoftCurrency = 0;
        UiBottomBar.Instance.OnInboxClicked();
        Reach(static () => UiInbox.HasInstance() && UiInbox.Instance.isInteractive, 10);
        UiChallengeResult.ShowUI(HostChallengeSystem.GetHostChallenge(), null);
        Reach(static () => Challenge && Challenge.isInteractive, 10);
        Assert.False(Challenge._Stake.Active);
        Challenge.OnClickAccept();
        // A second tap right after the first must not disturb the start of the match.
        Challenge.OnClickAccept();
        Reach(static () => IsPlaying, 40);
        Assert.False(UiMainMenu.HasInstance() && UiMainMenu.Instance.isShown);
        Assert.Equal(0, UserData.pInstance.SoftCurrency);
        // The longest limit, since the whole match runs before the result opens without a click.
        Reach(static () => Challenge && Challenge.isInteractive, 100);
        Challenge.OnClickBack();
        Reach(static () => UiPlayWithFriends.HasInstance() && UiPlayWithFriends.Instance.isInteractive, 10);
        UiPlayWithFriends.Instance.OnClickBack();
        Reach(static () => IsAtMenu, 10);
        Assert.True(Errors.Length == 0, Errors);
    }

    /// <summary>He used to play it for nothing as long as the host's free match waited.</summary>
    [Fact]
    public void Who_can_not_pay_for_a_friends_challenge_is_led_to_the_store()
    {
        Arrive();
        // One short of the fee, the closest amount that must still be refused.
        UserData.pInstance.SoftCurrency = Fee - 1;
        var challenge = ChallengeRules.Make(UserData.GetPlayerID(), "", 120, new(), new() { _BetAmount = Fee });
        // Owner and challenger are overwritten so that the challenge counts as a friend's and not
        // as the player's own.
        challenge.ChallengeOwnerUUID = challenge.Challenger = "ann";
        UiChallengeResult.ShowUI(challenge, null);
        Reach(static () => Challenge && Challenge.isInteractive, 10);
        Assert.True(Challenge._Stake.Active);
        Challenge.OnClickAccept();
        Reach(static () => UiShop.HasInstance() && UiShop.Instance.isShown, 10);
        Assert.True(Errors.Length == 0, Errors);
    }

    /// <summary>
    /// The inbox is opened from the friends screen here, yet its way back leads to the menu and not
    /// to that screen.
    /// </summary>
    [Fact]
    public void A_friends_request_is_answered_in_the_inbox_which_leads_back_to_the_menu()
    {
        Arrive();
        UiMainMenu.Instance.OnModeSelect(States.ChallengeFriends);
        Reach(static () => UiPlayWithFriends.HasInstance() && UiPlayWithFriends.Instance.isInteractive, 10);
        UiPlayWithFriends.Instance._FriendsUI.OnClickAnswer();
        Reach(static () => UiInbox.HasInstance() && UiInbox.Instance.isInteractive, 10);
        Assert.True(UiInbox.Instance._SocialPanel.Object.Active);
        UiInbox.Instance.OnBack();
        Reach(static () => IsAtMenu, 10);
        Assert.True(Errors.Length == 0, Errors);
    }

    [Fact]
    public void An_empty_list_shows_the_player_and_leads_to_those_whom_he_could_challenge()
    {
        Arrive();
        // A completed host challenge that hasn't expired yet keeps the host from offering one,
        // which would fill the list that has to be empty.
        HostChallengeSystem.Keep(new ZVChallengeData { State = ZVChallengeData.ChallengeState.Completed, ChallengeExpiryTime = ServerTime.pCurrentTime.AddHours(1) });
        UiMainMenu.Instance.OnModeSelect(States.ChallengeFriends);
        Reach(static () => UiPlayWithFriends.HasInstance() && UiPlayWithFriends.Instance.isInteractive, 10);
        UiPlayWithFriends.Instance.ShowTab(UiPlayWithFriends.InboxTab);
        var empty = UiPlayWithFriends.Instance._ChallengesUI._NoChallenges;
        Reach(() => empty.Active && PlayerModelAligner.Instance.Object.Active, 10);
        // Presses the button inside the empty notice, which must then give way to the world
        // challenges.
        empty.GetInChildren<Button>().Object.Send("OnClick");
        Assert.True(UiPlayWithFriends.Instance._WorldChallenges.Object.Active && !empty.Active);
        // On a wide screen the player's model stays beside the list; on a narrow one it has to
        // make room.
        Assert.Equal(Screen.IsWide, PlayerModelAligner.Instance.Object.Active);
    }
}
