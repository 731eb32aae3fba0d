using System.Text.Json;

namespace Ostrelle.Game;

/// <summary>Carries gifts to friends and back. The host's gifts lie on the device and join those that come from far.</summary>
public static class GiftPost
{
    /// <summary>Asks for all that waits for the player, and hands on none if there was no answer.</summary>
    public static void Fetch(Action<List<GiftsData>> callback)
    {
        HostSystem.InitiateHostGifting();
        if (!ConnectivityMonitor.pIsInternetAvailable) callback(null);
        else WSGiftingSystem.GetGiftRequests((inEvent, reply, _) => callback(inEvent == WebServiceEvent.COMPLETE ? Read(reply) : null), null);
    }

    /// <summary>Sends a gift and says how it went; a lost connection stays without a word.</summary>
    /// <param name="onEnd">Gets whether the gift is on its way.</param>
    public static void Send(GiftsData gift, Action<bool> onEnd) => WSGiftingSystem.SendGift((inEvent, reply, _) =>
    {
        var isSent = inEvent == WebServiceEvent.COMPLETE && Utilities.Equals(reply, "true");
        if (isSent) GiftRules.For(gift.Data).AddToHistory(gift);
        if (inEvent == WebServiceEvent.COMPLETE) NotificationPanel.ShowUI(Localization.Get((isSent ? "sent_" : "send_failed") + gift.Data));
        onEnd(isSent);
    }, Json.Write(gift), gift);

    /// <summary>The service may forget these. What it keeps for want of a connection is there again next time.</summary>
    public static void Delete(IEnumerable<GiftsData> gifts)
    {
        var ids = gifts.Select(static gift => gift.ID).OfType<string>().ToList();
        if (ids.Count > 0) WSGiftingSystem.DeleteGiftRequests(static (inEvent, reply, _) => ZVDebug.Log($"Gifts deleted: {inEvent} {reply}", Mask.WebService), Json.Write(ids), null);
    }

    /// <summary>An answer that is no list hides the host's gifts, too.</summary>
    private static List<GiftsData> Read(string reply)
    {
        if (Utilities.Equals(reply, "true") || Utilities.Equals(reply, "false")) return [];
        try
        {
            var gifts = Json.Read<List<GiftsData>>(reply) ?? [];
            gifts.RemoveAll(static gift => string.IsNullOrEmpty(gift?.SenderUUID));
            gifts.AddRange(new[] { HostGiftingSystem.GetHostCashGiftData(), HostGiftingSystem.GetHostEnergyGiftData() }
                .Where(static gift => gift is not null && gift.RequestType != GiftsData.GiftRequestType.None));
            return gifts;
        }
        catch (JsonException e)
        {
            ZVDebug.LogException(e);
            return [];
        }
    }
}
