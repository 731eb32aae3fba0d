namespace Ostrelle.Game;

/// <summary>A row that shows a friend on the social network who doesn't play yet. Inviting him is rewarded.</summary>
public sealed class UiInvitableFriendItem : BaseBehaviour
{
    public readonly Signal OnInviteComplete = new();

    public Label friendName;
    public UIProfilePicture2D friendPicture;
    public SceneObject _Container;

    /// <summary>What the invitation brings.</summary>
    [Optional] public Label _Reward;

    private User mFacebookUser;

    private static int Reward => GameDataConfig.GetInt("InviteFriendReward", 100);

    /// <param name="user">None for a row that shows somebody else.</param>
    public void Init(User user)
    {
        mFacebookUser = user;
        _Container.SetActive(user is not null);
        if (user is null) return;
        friendPicture.SetTexture(null);
        friendName.Text = friendPicture.PlayerName = user.FirstName;
        friendPicture.PictureURL = user.UrlToPicture;
        if (_Reward) _Reward.Text = $"+{Reward}";
    }

    public void OnClickInvite()
    {
        var invited = mFacebookUser;
        FacebookManager.OnInviteFriend.AddForNext((success, count) =>
        {
            if (!success) return;
            PlayerIOManager.UserData.AddCurrency(Money.Cash, count * Reward);
            FacebookManager.mInvitableFriends.Remove(invited);
            OnInviteComplete.Raise();
        });
        FacebookManager.InviteFriends([invited]);
    }

    /// <summary>The list takes the row back.</summary>
    public void Reset() => Init(null);
}
