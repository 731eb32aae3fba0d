/*
 * Builds a card from the template for each game marked ShowGame and keeps one of them in the
 * middle. The arrows only ask CenterOnChild to move; its ChildCentered signal comes back to
 * OnCentered, which alone changes the selected index. IsMoreGamesShowing is true from waking to
 * removal, and UserNotifyMoreGames reads it to hold back and to know when it is done.
 */
namespace Ostrelle.Game;

/// <summary>Shows the other games of the makers, one card in the middle at a time.</summary>
public sealed class MoreGamesPanel : GuiPanel
{
    public static readonly Signal OnMoreGamesPanelClosed = new();

    public MoreGameItem _TemplateItem;
    public Grid _Grid;
    public SceneObject _LeftArrow;
    public SceneObject _RightArrow;

    private readonly List<MoreGameItem> mGameItems = [];
    private CenterOnChild mCenterOnChild;
    private int mGameItemSelected;

    public static bool IsMoreGamesShowing { get; private set; }

    public void SetUpGame(MoreGamesItem entry)
    {
        // Once there are cards a second call adds nothing, so no game appears twice.
        if (entry is null || mGameItems.Count > 0) return;
        foreach (var game in entry.MoreGames.FindAll(static game => game.ShowGame))
        {
            var item = Utilities.AddChild(_Grid.Object, _TemplateItem.Object).Get<MoreGameItem>();
            item.Object.SetActive(true);
            item.SetGameData(game);
            mGameItems.Add(item);
        }
        _Grid.Reposition();
        CheckGameItems();
        ShowArrows();
    }

    public void OnClickLeftArrow() => Select(mGameItemSelected - 1);

    public void OnClickRightArrow() => Select(mGameItemSelected + 1);

    public void OnClose() => Hide(true);

    protected override void OnWake()
    {
        base.OnWake();
        IsMoreGamesShowing = true;
        MoreGameItem.OnButtonClicked.Add(OnClose);
        mCenterOnChild = _Grid.Get<CenterOnChild>();
        mCenterOnChild.ChildCentered.Add(OnCentered);
    }

    /// <summary>The player may have installed one of the games meanwhile.</summary>
    protected override void OnFocusChanged(bool focused)
    {
        if (focused) CheckGameItems();
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        IsMoreGamesShowing = false;
        OnMoreGamesPanelClosed.Raise();
    }

    private void CheckGameItems() => mGameItems.ForEach(static item => item.CheckIfAppInstalled());

    private void Select(int index)
    {
        // An index off either end is ignored, so the cards don't wrap round.
        if (index >= 0 && index < mGameItems.Count) mCenterOnChild.CenterOn(mGameItems[index].Object);
    }

    private void OnCentered(SceneObject card)
    {
        // FindIndex gives -1 for an object that is no card; Max turns that into 0, the first card.
        mGameItemSelected = Math.Max(0, mGameItems.FindIndex(item => item.Object == card));
        ShowArrows();
    }

    /// <summary>
    /// With three cards, index 0 shows only the right arrow, 1 both and 2 only the left. With no
    /// cards 0 &lt; -1 fails, so both are hidden.
    /// </summary>
    private void ShowArrows()
    {
        _LeftArrow.SetActive(mGameItemSelected > 0);
        _RightArrow.SetActive(mGameItemSelected < mGameItems.Count - 1);
    }
}
