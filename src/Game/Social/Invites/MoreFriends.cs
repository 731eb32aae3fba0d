namespace Ostrelle.Game;

/// <summary>One more row below a short list, or a page of its own: whom one could invite and what that brings, or when the next gift may go out.</summary>
public sealed class MoreFriends : Component
{
    /// <summary>Longer lists have no need of it.</summary>
    private const int MostRows = 3;

    /// <summary>Each row keeps half of the gap to the next one above itself, and half below.</summary>
    private const float HalfGap = 6;

    public Label _Hint;

    /// <summary>The rows above it.</summary>
    public MoreBelow _List;

    public float _RowHeight = 176;

    private int? rows;
    private GiftRules gifts;
    private float sinceTold;

    /// <param name="rules">Know when the player may give again; without them nothing is said of it.</param>
    public void Follow(int count, GiftRules rules = null)
    {
        (rows, gifts) = (count, rules);
        Fit();
        TellTime();
    }

    public void OnInvite() => InviteFriends.ShowUI();

    protected override void OnWake() => TellTime();

    protected override void OnFrame()
    {
        Fit();
        sinceTold += Clock.Delta;
        if (sinceTold >= 1) TellTime();
    }

    /// <summary>On a monitor a short list stands in the middle of its column; upright the player has the room below it.</summary>
    private void Fit()
    {
        if (rows is not { } count) return;
        var isShort = count is > 0 and <= MostRows;
        Object.SetActive(isShort);
        var height = (count + 1) * _RowHeight;
        var top = isShort && Screen.IsWide ? (height - ((WidgetTransform)Transform.Parent).Size.Y) / 2 : 0;
        Place(_List.Transform, top);
        Place(Transform, top - count * _RowHeight - HalfGap);
    }

    private static void Place(Transform widget, float y)
    {
        if (widget.LocalPosition.Y != y) widget.LocalPosition = widget.LocalPosition with { Y = y };
    }

    private void TellTime()
    {
        sinceTold = 0;
        var seconds = gifts is null ? 0 : (long)(gifts.NextGiftTime - ServerTime.pCurrentTime).TotalSeconds;
        _Hint.Text = seconds > 0 ? string.Format(Localization.Get("gifts_next"), TimeUtilities.GetTimerString(seconds)) : InviteFriends.Promise;
    }
}
