/*
 * Opens SalePromoPanel when an offer is available, the internet is there, the screen is free and a
 * turn is due. Show checks again before it opens the panel, and CountShow then stores the count
 * under HistoryKey. Load reads that history back, and IsPaused uses it to hold CanShow back for 24
 * hours.
 */
namespace Ostrelle.Game;

/// <summary>Shows the offer that is on. After five times it leaves the player alone for a day.</summary>
public sealed class UserNotifySalePromo : RecurringNotify
{
    private const string HistoryKey = "SalePromoPopupDataKey";
    private const int ShowsBeforePause = 4;

    private PopupHistoryData mPopupData = new();
    private bool mLoaded;

    protected override int LaunchInterval => SalePromoManager.pSalePromoItem?.LaunchSessionsToShowSalePromo ?? 1;

    protected override int FocusInterval => SalePromoManager.pSalePromoItem?.FocusSessionsToShowSalePromo ?? 1;

    /// <summary>
    /// mLastPopupShown is written only when a round is full, so the hours run from the fifth show.
    /// </summary>
    private bool IsPaused => Preferences.Has(HistoryKey) && (ServerTime.pCurrentTime - mPopupData.mLastPopupShown).TotalHours < 24;

    public override bool IsReady() => SalePromoManager.IsSalePromoAvailable() && ConnectivityMonitor.pIsInternetAvailable;

    public override void Load()
    {
        var text = Preferences.GetText(HistoryKey);
        // mLoaded stays false when nothing could be read, so a later call tries again.
        if (mLoaded || text.Length == 0 || !IsReady()) return;
        try
        {
            mPopupData = text.FromJson<PopupHistoryData>() ?? new PopupHistoryData();
            mLoaded = true;
        }
        catch (System.Text.Json.JsonException e)
        {
            ZVDebug.LogError("Failed to deserialize sale promo popup data " + e.Message, Mask.Sale);
        }
    }

    public override bool CanShow() => IsReady() && !SalePromoPanel.pIsShowing && IsScreenFree && !IsPaused && IsDue;

    public override void Show()
    {
        if (!IsReady() || SalePromoPanel.pIsShowing || !TakeTurn()) return;
        SalePromoPanel.ShowSalePromoPanel(bypassExclusive: false);
        CountShow();
    }

    public override bool IsDone() => !SalePromoPanel.pIsShowing && IsScreenFree;

    private void CountShow()
    {
        // Four shows bring the count from 0 to 4; the fifth finds 4 % 4 == 0, notes the time and
        // starts again at 0. Without the test for more than 0 the very first show would do so, as
        // 0 % 4 is 0 too.
        if (mPopupData.mTotalPopupsShown > 0 && mPopupData.mTotalPopupsShown % ShowsBeforePause == 0)
            (mPopupData.mLastPopupShown, mPopupData.mTotalPopupsShown) = (ServerTime.pCurrentTime, 0);
        else mPopupData.mTotalPopupsShown++;
        Preferences.Set(HistoryKey, mPopupData.ToJson());
    }
}
