namespace Ostrelle.Game;

/// <summary>Lies over a page and has a card below its rows where these leave room: whom one could invite and what that brings, or when the next gift may go out.</summary>
public sealed class MoreFriends : Component
{
    private const float Gap = 12;

    /// <summary>How thick the card's lower edge is.</summary>
    private const float Edge = 6;

    /// <summary>The rows of the page.</summary>
    public SceneObject _Above;
    public SceneObject _Card;
    public Label _Hint;

    /// <summary>A button at the lower edge. It lies on the card there, below all that this says.</summary>
    [Optional] public SceneObject _Footer;

    /// <summary>The grass between the card and the lower edge of the window. The player stands behind the card, and no legs peep out below it.</summary>
    public SceneObject _Ground;

    /// <summary>Its list, and the large cards in the place of a short one.</summary>
    private List<PageEnd> ends;
    private GiftRules gifts;
    private float sinceTold;
    private float height;

    /// <param name="rules">Know when the player may give again; without them nothing is said of it.</param>
    public void Follow(GiftRules rules)
    {
        gifts = rules;
        TellTime();
    }

    public void OnInvite() => InviteFriends.ShowUI();

    protected override void OnWake()
    {
        ends = _Above.GetAllInChildren<PageEnd>(includeInactive: true);
        height = HeightOf(_Card);
        TellTime();
    }

    protected override void OnFrame()
    {
        Fit();
        sinceTold += Clock.Delta;
        if (sinceTold >= 1) TellTime();
    }

    /// <summary>Upright the rows begin where those of all lists do, and the card lies at the lower edge if the player has room above it. Else it follows right below the rows, which share what room is left; on a monitor both stand in the middle of the page.</summary>
    private void Fit()
    {
        var card = (WidgetTransform)_Card.Transform;
        var footer = _Footer && _Footer.ActiveSelf ? HeightOf(_Footer) + 2 * Gap : 0;
        var room = HeightOf(Object) - footer;
        var rows = 0f;
        foreach (var end in ends) if (end.IsSeen) rows = Math.Max(rows, end.Height);
        var all = rows + Gap + height;
        var fits = rows > 0 && all <= room;
        _Card.SetActive(fits);
        var isApart = !Screen.IsWide && room - rows - height >= ChosenFriend.LeastRoom;
        card.Size = card.Size with { Y = isApart ? height + footer : height };
        _Ground.SetActive(isApart);
        var spare = fits && !isApart && !Screen.IsWide ? Math.Min(room - all, HeightOf(_Above) - rows) : 0;
        foreach (var end in ends) if (end.IsSeen) rows = Math.Max(rows, end.Height + end.Fill(spare));
        var top = Screen.IsWide ? Math.Min(((fits ? all : rows) - room) / 2, 0) : 0;
        Place(_Above.Transform, top);
        Place(card, isApart ? height - room : top - rows - Gap);
        if (_Footer) Place(_Footer.Transform, isApart ? Edge + Gap : 0);
    }

    private static float HeightOf(SceneObject widget) => ((WidgetTransform)widget.Transform).Size.Y;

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
