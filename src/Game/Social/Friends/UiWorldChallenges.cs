/*
 * Loads strangers into the rows once, at the beginning, but counts online friends anew whenever it
 * is switched on or a friend's status changes.
 */
namespace Ostrelle.Game;

/// <summary>Strangers to play against, and how many friends are there instead.</summary>
public sealed class UiWorldChallenges : BaseBehaviour
{
    /// <summary>Leads to the friends.</summary>
    public SceneObject _OnlineFriend;
    public Label _OnlineText;
    public UiFriendItem[] _RandomPlayers;

    public void OnClickPlayWithFriends() => Object.SendUpwards("ShowTab", "Friends");

    protected override void OnSwitchedOn() => OnFriendListUpdated();

    protected override void OnBegin()
    {
        FriendManager.OnFriendStatusChangedEvent.Add(OnFriendListUpdated);
        new Strangers(_RandomPlayers).Load();
    }

    private void OnFriendListUpdated()
    {
        var count = FriendManager.pOnlineFriends;
        _OnlineFriend.SetActive(count > 0);
        // Only a count of exactly 1 takes the singular text; 0 and 2 both take "friends_online".
        _OnlineText.Text = string.Format(Localization.Get(count == 1 ? "active_player" : "friends_online"), count);
    }
}
