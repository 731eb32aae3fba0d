namespace Ostrelle.Game;

/// <summary>Fills the room below a list of few rows: whom one could invite, and when the next gift may go out.</summary>
public sealed class MoreFriends : Component
{
    private const float Gap = 24;
    private const float RowHeight = 176;

    /// <summary>Speaks of invitations and gifts; a list of friends has other words there.</summary>
    [Optional] public Label _Hint;

    /// <summary>So many rows leave room for it, upright and in a wide window.</summary>
    public int _Rows = 3;
    public int _RowsWide = 2;

    /// <summary>It stands close below the rows, and where they leave no room for that at its own place.</summary>
    private float? lowest;
    private int rows;
    private GiftRules gifts;
    private float sinceTold;

    /// <param name="rules">Know when the player may give again; without them nothing is said of it.</param>
    public void Follow(int count, GiftRules rules = null)
    {
        (rows, gifts) = (count, rules);
        Fit();
        TellTime();
    }

    private WidgetTransform Place => (WidgetTransform)Object.Transform;

    public void OnInvite() => InviteFriends.ShowUI();

    protected override void OnWake() => Screen.ShapeChanged.Add(Fit);

    /// <summary>Its screen may have been filled before it had its size.</summary>
    protected override void OnBegin() => Fit();

    protected override void OnFrame()
    {
        sinceTold += Clock.Delta;
        if (sinceTold >= 1) TellTime();
    }

    private void Fit()
    {
        Object.SetActive(rows > 0 && rows <= (Screen.IsWide ? _RowsWide : _Rows));
        lowest ??= Place.LocalPosition.Y;
        var room = ((WidgetTransform)Place.Parent).Size.Y - Place.Size.Y - rows * RowHeight;
        Place.LocalPosition = Place.LocalPosition with { Y = Math.Max(room - Gap, lowest.Value) };
    }

    private void TellTime()
    {
        sinceTold = 0;
        if (!_Hint) return;
        var seconds = gifts is null ? 0 : (long)(gifts.NextGiftTime - ServerTime.pCurrentTime).TotalSeconds;
        _Hint.Text = seconds > 0 ? string.Format(Localization.Get("gifts_next"), TimeUtilities.GetTimerString(seconds)) : InviteFriends.Promise;
    }
}
