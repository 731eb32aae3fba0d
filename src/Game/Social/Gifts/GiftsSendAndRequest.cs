namespace Ostrelle.Game;

/// <summary>The friends who may have a gift. Who has sent one that still waits is answered there, not here.</summary>
public sealed class GiftsSendAndRequest : GuiPanel
{
    public SceneObject _WithFriendsGroup;
    public SceneObject _NoFriendsGroup;
    public PickMenu _Menu;

    private bool isSending;

    /// <summary>Whoever comes to give something finds all his friends picked; after that the choice is his.</summary>
    private bool hasPicked;

    public void OnClickAddFriends() => UiAddFriends.ShowUi();

    public void OnClickSendAndRequest()
    {
        if (isSending || _Menu.Picked is not { Count: > 0 } receivers) return;
        isSending = true;
        GiftPost.Send(GiftsPanel.Rules.MakeGift(receivers), isSent =>
        {
            isSending = false;
            if (!isSent || !this) return;
            _Menu.PickNobody();
            GiftsPanel.Instance.PlayGiftParticles(_Menu._Done.Transform.Position);
        });
    }

    protected override void OnShown()
    {
        base.OnShown();
        AddFriends();
        FriendManager.OnFriendsLoaded.AddOnce(AddFriends);
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        FriendManager.OnFriendsLoaded.Remove(AddFriends);
    }

    /// <summary>Those who can have a gift now come first.</summary>
    private void AddFriends()
    {
        _Menu.Promise = string.Format(Localization.Get("gift_each_" + GiftsPanel.Rules.Type), GiftContents.GetAmount(GiftsPanel.Rules.Type));
        _NoFriendsGroup.SetActive(FriendManager.pFriends.Count == 0);
        _WithFriendsGroup.SetActive(FriendManager.pFriends.Count > 0);
        _Menu.Fill(
            FriendManager.pFriends.Where(static friend => !friend.pIsBlocked).Select(static friend => new PickMenu.Person(friend._UUID, friend.Name))
                .OrderByDescending(static friend => CanSend(friend.ID)),
            CanSend);
        if (hasPicked || FriendManager.pFriends.Count == 0) return;
        hasPicked = true;
        _Menu.PickEverybody();
    }

    private static bool CanSend(string friend) => GiftsPanel.Rules.CanSendGift(friend) && !GiftsPanel.Instance._GiftsInbox.HasGiftFrom(friend);
}
