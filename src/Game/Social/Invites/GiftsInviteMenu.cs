namespace Ostrelle.Game;

/// <summary>Friends on the social network who don't play yet. The player picks some, and the network asks them.</summary>
public sealed class GiftsInviteMenu : BaseBehaviour
{
    /// <summary>Raised with whether an invitation is on its way, and to how many.</summary>
    public readonly Signal<bool, int> OnInvited = new();

    public PickMenu _Menu;

    public void PopulateItems() =>
        _Menu.Fill(FacebookManager.mInvitableFriends.Select(static user => new PickMenu.Person(user.ID, $"{user.FirstName} {user.LastName}".Trim(), user.UrlToPicture ?? "")), static _ => true);

    public void OnClickSendInvites()
    {
        var picked = _Menu.Picked.ToHashSet();
        var users = FacebookManager.mInvitableFriends.FindAll(user => picked.Contains(user.ID));
        if (users.Count == 0) return;
        FacebookManager.OnInviteFriend.AddForNext((isSent, count) =>
        {
            if (isSent) FacebookManager.mInvitableFriends.RemoveAll(users.Contains);
            if (!this) return;
            if (isSent) _Menu.PickNobody();
            PopulateItems();
            OnInvited.Raise(isSent, count);
        });
        FacebookManager.InviteFriends(users);
    }

    protected override void OnWake()
    {
        FacebookManager.OnGetInvitableFriends.Add(OnGetInvitableFriends);
        // Who has begun without a line has not heard of them yet.
        if (FacebookManager.HasAccount && !FacebookManager.AreInvitableFriendsKnown) FacebookManager.GetInvitableFriends();
    }

    private void OnGetInvitableFriends(bool isRead) => PopulateItems();
}
