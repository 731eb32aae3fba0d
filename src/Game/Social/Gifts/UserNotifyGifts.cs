namespace Ostrelle.Game;

/// <summary>Leads a player who has played to the gifts that wait for him, once a day.</summary>
public sealed class UserNotifyGifts : UserNotify
{
    private DateTime mGiftShownTimeStamp;

    public override bool CanShow() =>
        UiBottomBar.HasInstance() && UiBottomBar.Instance is { _MatchPlayed: true, _GiftsCount: { _HasGifts: true, IsAnyLeft: true } }
        && (ServerTime.pCurrentTime - mGiftShownTimeStamp).TotalDays >= 1;

    public override void Show()
    {
        mGiftShownTimeStamp = ServerTime.pCurrentTime;
        UiBottomBar.Instance.OnClickGift();
    }

    public override bool IsDone() => !Takeover.IsAny && IsScreenFree;
}
