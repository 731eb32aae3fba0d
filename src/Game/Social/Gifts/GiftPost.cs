namespace Ostrelle.Game;

/// <summary>
/// Carries gifts to friends and back. What the host gives lies on the device, what friends on the social network give lies
/// there; both join the gifts that the service keeps.
/// </summary>
public static class GiftPost
{
    /// <summary>Asks for all that waits for the player, and hands on none if there was no answer.</summary>
    public static void Fetch(Action<List<GiftsData>> callback)
    {
        HostSystem.InitiateHostGifting();
        if (!ConnectivityMonitor.pIsInternetAvailable) callback(ProductConfig.HasService ? null : []);
        else WSGiftingSystem.GetGiftRequests((inEvent, reply, _) => callback(inEvent == WebServiceEvent.COMPLETE ? Read(reply) : null), null);
    }

    /// <summary>Sends a gift and says how it went; a lost connection stays without a word.</summary>
    /// <param name="onEnd">Gets whether the gift is on its way.</param>
    public static void Send(GiftsData gift, Action<bool> onEnd) => WSGiftingSystem.SendGift((inEvent, reply, _) =>
    {
        var isSent = inEvent == WebServiceEvent.COMPLETE && Utilities.Equals(reply, "true");
        if (isSent) Note(gift);
        if (inEvent == WebServiceEvent.COMPLETE) NotificationPanel.ShowUI(Localization.Get(isSent ? "sent_" + gift.Data : "send_failed" + gift.Data));
        onEnd(isSent);
    }, Json.Write(gift), gift);

    /// <summary>
    /// Gives the same back to a friend whose gift the player has taken. Only then does the service forget that one: if the
    /// connection is lost, the next <see cref="Fetch"/> brings it here again.
    /// </summary>
    public static void Return(GiftsData taken)
    {
        var rules = GiftRules.For(taken.Data);
        if (!rules.CanSendGift(taken.SenderUUID)) Delete([taken]);
        else Send(rules.MakeGift([taken.SenderUUID], taken), isSent =>
        {
            if (isSent) Delete([taken]);
        });
    }

    /// <summary>The service may forget these. What it keeps for want of a connection is there again next time.</summary>
    public static void Delete(IEnumerable<GiftsData> gifts)
    {
        var ids = gifts.Select(static gift => gift.ID).OfType<string>().ToList();
        if (ids.Count > 0) WSGiftingSystem.DeleteGiftRequests(static (inEvent, _, _) => ZVDebug.Log(Mask.WebService, $"Gifts deleted: {inEvent}"), Json.Write(ids), null);
    }

    /// <summary>The waiting begins, and whoever has given or asked for energy on the social network has his answer.</summary>
    private static void Note(GiftsData gift)
    {
        GiftRules.For(gift.Data).AddToHistory(gift);
        if (gift.Data == GiftsData.Energy) FacebookManager.DeleteRequests(FacebookManager.mRequestList.FindAll(request => gift.Receivers.Contains(request.fromID)));
    }

    /// <summary>An answer that is no list hides the others' gifts, too.</summary>
    private static List<GiftsData> Read(string reply)
    {
        if (ServiceReply.ReadList<GiftsData>(reply) is not { } gifts) return [];
        gifts.RemoveAll(static gift => string.IsNullOrEmpty(gift.SenderUUID));
        foreach (var taken in gifts.FindAll(static gift => GiftContents.IsTaken(gift.ID)))
        {
            gifts.Remove(taken);
            Return(taken);
        }
        FacebookManager.DeleteRequests(FacebookManager.mRequestList.FindAll(static request => GiftContents.IsTaken(request.ID)));
        gifts.AddRange(new[] { HostGiftingSystem.GetHostCashGiftData(), HostGiftingSystem.GetHostEnergyGiftData() }
            .Where(static gift => gift is not null && gift.RequestType != GiftsData.GiftRequestType.None));
        gifts.AddRange(FacebookManager.mRequestList.Where(static request => request.isAccepted).Select(static request => new GiftsData
        {
            ID = request.ID, SenderUUID = request.fromID, SenderName = request.fromName, Data = GiftsData.Energy, RequestType = GiftsData.GiftRequestType.Sent,
        }));
        return gifts;
    }
}
