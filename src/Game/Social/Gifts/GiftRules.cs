using System.Security.Cryptography;
using System.Text;

namespace Ostrelle.Game;

/// <summary>
/// Who may be sent the next gift, and when. Cash and energy each have their own rules, so that neither has to wait for the
/// other.
/// </summary>
public sealed class GiftRules(string type, Func<DateTime> clock)
{
    private const int OneDay = 1440;

    private static readonly Dictionary<string, GiftRules> known = [];

    private Dictionary<string, DateTime> mSentGiftHistory = [];

    public string Type => type;

    /// <summary>The preference that keeps from when on each friend may have the next one.</summary>
    public string pKey => "Sent-" + type;

    /// <summary>When the first of those who wait may have the next one; long ago, if nobody waits.</summary>
    public DateTime NextGiftTime => mSentGiftHistory.Values.Where(time => time > clock()).DefaultIfEmpty().Min();

    /// <summary>From when on he who gets a gift now may have the next one.</summary>
    private DateTime EndOfWait => clock().AddMinutes(GameDataConfig.GetInt(type == GiftsData.Cash ? "GiftCashWaitTime" : "GiftEnergyWaitTime", OneDay));

    /// <summary>The same object for the whole run: an answer may come when the screen that sent the gift has gone.</summary>
    public static GiftRules For(string type)
    {
        if (known.TryGetValue(type, out var rules)) return rules;
        known[type] = rules = new GiftRules(type, static () => ServerTime.pCurrentTime);
        rules.Load();
        return rules;
    }

    /// <summary>Everybody may be sent the next gift of each kind at once.</summary>
    public static void ClearRecentGifts()
    {
        foreach (var rules in (GiftRules[])[For(GiftsData.Cash), For(GiftsData.Energy)])
        {
            rules.mSentGiftHistory.Clear();
            Stored.Keep(rules.pKey, rules.mSentGiftHistory);
        }
    }

    /// <summary>Whoever takes a gift sends one back: until he may do that, it waits. The host wants nothing back.</summary>
    public static DateTime GetTakeTime(GiftsData gift) => GiftContents.IsFromHost(gift) ? ServerTime.pCurrentTime : For(gift.Data).GetSendGiftTime(gift.SenderUUID);

    public static bool CanTake(GiftsData gift) => GetTakeTime(gift) <= ServerTime.pCurrentTime;

    /// <summary>Reads what the device remembers, without what is over. Nobody waits longer because the clock once ran ahead.</summary>
    public void Load()
    {
        mSentGiftHistory = Stored.Get<Dictionary<string, DateTime>>(pKey) ?? [];
        foreach (var receiver in mSentGiftHistory.Keys.Where(CanSendGift).ToList()) mSentGiftHistory.Remove(receiver);
        var late = mSentGiftHistory.Where(entry => entry.Value > EndOfWait).Select(static entry => entry.Key).ToList();
        if (late.Count > 0) Await(late, EndOfWait);
    }

    public bool CanSendGift(string receiver) => GetSendGiftTime(receiver) <= clock();

    /// <summary>From when on he may have the next one.</summary>
    public DateTime GetSendGiftTime(string receiver) => mSentGiftHistory.TryGetValue(receiver, out var time) ? time : clock();

    /// <param name="inReturnFor">
    /// Has an answer with an id of its own: the service takes that once, however often a lost connection has it sent.
    /// </param>
    public GiftsData MakeGift(List<string> receivers, GiftsData inReturnFor = null) => new()
    {
        SenderUUID = Utilities.GetUUID(), SenderName = UserData.GetName(), Data = type, Receivers = receivers,
        ID = (inReturnFor?.ID is { } id ? new Guid(MD5.HashData(Encoding.UTF8.GetBytes(id))) : Guid.NewGuid()).ToString(),
        RequestType = GiftsData.GiftRequestType.Sent, Time = EndOfWait,
    };

    /// <summary>The gift is on its way, and the waiting begins.</summary>
    public void AddToHistory(GiftsData gift) => Await(gift.Receivers, gift.Time);

    private void Await(List<string> receivers, DateTime time)
    {
        foreach (var receiver in receivers) mSentGiftHistory[receiver] = time;
        Stored.Keep(pKey, mSentGiftHistory);
    }
}
