using System.Globalization;

namespace Ostrelle.Game;

/// <summary>The number of friends whose gifts of one type the player can take now, on the button that leads to them.</summary>
public sealed class GiftsCount : BaseBehaviour
{
    public readonly Signal OnCountUpdated = new();

    public ZVWidget _GiftCountText;
    public string _GiftType = GiftsData.Cash;

    /// <summary>Whether there was any gift when last asked.</summary>
    [Runtime] public bool _HasGifts;

    /// <summary>The player may have taken them since.</summary>
    public bool IsAnyLeft => _GiftCountText.Object.ActiveSelf;

    public void Refresh() => GiftPost.Fetch(OnGetGifts);

    public void UpdateCount(int count)
    {
        _GiftCountText.SetText(count.ToString(CultureInfo.InvariantCulture));
        _GiftCountText.Object.SetActive(count > 0);
        OnCountUpdated.Raise();
    }

    /// <param name="gifts">None for a lost connection: the badge stays as it is.</param>
    private void OnGetGifts(List<GiftsData> gifts)
    {
        if (!this || gifts is null) return;
        var senders = gifts.Where(gift => gift.Data == _GiftType && GiftRules.CanTake(gift)).Select(static gift => gift.SenderUUID).Distinct().Count();
        if (gifts.Count > 0) _HasGifts = senders > 0;
        UpdateCount(senders);
    }
}
