using System.Globalization;

namespace Ostrelle.Game;

/// <summary>
/// The gifts that have come, one of each friend. Whoever takes one sends the same back at once; while the friend can't have
/// the next one yet, his gift waits.
/// </summary>
public sealed class GiftsInbox : GuiPanel
{
    public GiftsInboxMenu _Menu;

    /// <summary>Holds large cards. As long as these are enough for all gifts there is no list.</summary>
    public Grid _FewGifts;

    /// <summary>Shown when nothing has come.</summary>
    public SceneObject _InboxEmptyObject;
    public Label _InboxEmptyText;

    /// <summary>Invites the player to begin with a gift himself.</summary>
    public Label _RequestCashText;

    /// <summary>The number on the tab; the object around it is its badge.</summary>
    public Label _CountText;
    public Button _AcceptAndSendAllBtn;

    /// <summary>What that button brings.</summary>
    public Label _Total;
    public SpriteWidget _TotalIcon;
    public MoreFriends _MoreFriends;

    private readonly List<GiftsData> gifts = [];
    private bool isSending;

    private static GiftRules Rules => GiftsPanel.Rules;

    /// <summary>Those whom the gift to all would reach. Energy is taken in the order of the list, as long as there is room.</summary>
    private List<string> Receivers
    {
        get
        {
            var room = Rules.Type == GiftsData.Energy ? Math.Max(0, EnergyManager.GetInstance().pEnergyEmpty) : gifts.Count;
            return gifts.Take(room).Select(static gift => gift.SenderUUID).Where(Rules.CanSendGift).ToList();
        }
    }

    /// <summary>Those that can be taken now.</summary>
    public int CountReady() => gifts.Count(GiftRules.CanTake);

    public int GetCurrentGiftsCount() => gifts.Count;

    public bool HasGiftFrom(string friend) => gifts.Exists(gift => gift.SenderUUID == friend);

    /// <summary>Looks what has come.</summary>
    public void Load() => GiftPost.Fetch(OnGetGifts);

    /// <summary>The player takes one gift, which is his before the service has heard of it.</summary>
    public void Accept(GiftsData gift, Vector3 place)
    {
        if (!gifts.Contains(gift) || !GiftContents.HasRoomFor(gift.Data)) return;
        GiftContents.Take([gift]);
        GiftsPanel.Instance.PlayGiftParticles(place);
        Remove([gift]);
        if (!GiftContents.IsFromHost(gift)) GiftPost.Return(gift);
    }

    /// <summary>Here the gifts in return have to be on their way first.</summary>
    public void OnClickAcceptAndSendAll()
    {
        if (isSending || !GiftContents.HasRoomFor(Rules.Type) || Receivers is not { Count: > 0 } receivers) return;
        isSending = true;
        GiftPost.Send(Rules.MakeGift(receivers), isSent =>
        {
            isSending = false;
            if (!isSent) return;
            var taken = gifts.FindAll(gift => receivers.Contains(gift.SenderUUID));
            GiftContents.Take(taken);
            GiftPost.Delete(taken);
            if (!this) return;
            GiftsPanel.Instance.PlayGiftParticles(_Menu.transform.Position);
            Remove(taken);
        });
    }

    /// <param name="arrived">None for a lost connection: what is there stays.</param>
    private void OnGetGifts(List<GiftsData> arrived)
    {
        if (!this || (arrived is null && gifts.Count > 0)) return;
        var (none, hint) = Rules.Type == GiftsData.Cash ? ("inbox_empty_cash", "cash_request_send") : ("inbox_empty_energy", "energy_request_send");
        ServiceReply.Explain(_InboxEmptyText, _RequestCashText, isAnswered: arrived is not null, none, hint);
        var ofThisKind = arrived?.FindAll(static gift => gift.Data == Rules.Type) ?? [];
        var waiting = ofThisKind.DistinctBy(static gift => gift.SenderUUID).ToList();
        GiftPost.Delete(ofThisKind.Except(waiting));
        // Who reads the list keeps his place in it.
        if (gifts.Count > 0 && waiting.Select(static gift => gift.SenderUUID).SequenceEqual(gifts.Select(static gift => gift.SenderUUID))) return;
        gifts.Clear();
        gifts.AddRange(waiting);
        ShowGifts();
    }

    private void Remove(List<GiftsData> taken)
    {
        gifts.RemoveAll(taken.Contains);
        ShowGifts();
    }

    private void ShowGifts()
    {
        var areFew = gifts.Count <= _FewGifts.Object.Children.Count;
        _Menu.PopulateItems(areFew ? [] : gifts);
        ShowCards(areFew ? gifts : []);
        var ready = CountReady();
        _CountText.Text = Localization.Number(ready);
        _CountText.Object.Parent.SetActive(ready > 0);
        _InboxEmptyObject.SetActive(gifts.Count == 0);
        // A single one has its own button.
        _AcceptAndSendAllBtn.Object.SetActive(gifts.Count > 1);
        var receivers = Receivers;
        _AcceptAndSendAllBtn.Enabled = receivers.Count > 0;
        _Total.Text = Localization.Number(gifts.Where(gift => receivers.Contains(gift.SenderUUID)).Sum(GiftContents.CountGoods));
        _TotalIcon.SpriteName = GiftContents.GetIcon(Rules.Type);
        _MoreFriends.Follow(Rules);
        if (GiftsPanel.Instance._GiftsSendAndRequest is { isShown: true } sending) sending._Menu.Refresh();
    }

    /// <summary>A card goes with its gift, and the other one stays.</summary>
    private void ShowCards(List<GiftsData> few)
    {
        var cards = _FewGifts.Object.GetAllInChildren<InboxItem>(includeInactive: true);
        foreach (var gone in cards.FindAll(card => !few.Contains(card.Gift))) gone.Object.SetSiblingIndex(cards.Count - 1);
        for (var i = 0; i < cards.Count; i++) _FewGifts.Object.Children[i].Get<InboxItem>().Show(few.ElementAtOrDefault(i), isAlone: few.Count == 1);
    }
}
