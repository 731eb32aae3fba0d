namespace Ostrelle.Game;

/// <summary>Before a match against a friend, the two stand above the arenas.</summary>
public sealed partial class UiStageSelection
{
    public SceneObject _PWFPreMatch;
    public UIProfilePicture2D _Player;
    public Label _PlayerMedals;
    public UiFriendItem _Opponet;
    public Label _OpponentMedals;

    /// <summary>The friend to be challenged.</summary>
    private static ZVPlayerInfo mOpponetInfo;

    /// <param name="opponent">The friend whom the match is against.</param>
    public static void ShowStageSelection(string state, ZVPlayerInfo opponent)
    {
        mOpponetInfo = opponent;
        ShowStageSelection(state);
    }

    private static partial void GoToFriends() => UiPlayWithFriends.ShowUI(UiPlayWithFriends.FriendsTab);

    private partial void ShowFriend()
    {
        var isChallenge = mShowingForState == States.ChallengeFriends && mOpponetInfo is not null;
        _PWFPreMatch.SetActive(isChallenge);
        if (!isChallenge) return;
        _Player.SetTexture(UserData.pPicture);
        _PlayerMedals.Text = Localization.Number(MedalSystemManager.GetCurrentMedalCount());
        _Opponet.Init(mOpponetInfo);
        _OpponentMedals.Text = Localization.Number(mOpponetInfo._CurrentMedals);
    }
}
