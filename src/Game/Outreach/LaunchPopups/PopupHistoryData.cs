namespace Ostrelle.Game;

/// <summary>How often a kind of popup has been shown lately.</summary>
public sealed class PopupHistoryData
{
    public DateTime mLastPopupShown;
    public int mTotalPopupsShown;
    public int mTotalPopupsShownPerSession;
}
