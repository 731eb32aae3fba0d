/*
 * Opens an information window and leafs through its pages. ShowDBPageFor stores the clamped start
 * index, then GuiManager loads the box and hands it to Build, which replaces the scroll view's
 * children with one hidden page per data entry and shows the one at that index. The arrow handlers
 * go through ShowSubPageFor, which hides the current page before it moves the index. The page list
 * and the index are static, so all instances share them, and the index must be set before Build
 * runs.
 */
namespace Ostrelle.Game;

/// <summary>An information window with pages to leaf through: rules, explanations.</summary>
public sealed class DialogBoxBig : GuiPanel
{
    public const string DialogBoxBigURL = "dialogboxes.gpak/Panel - DialogBoxBig";

    private static readonly List<DialogPage> mPages = [];
    private static int mCurrentPageIdx;

    public DialogPage _DialogPageTemplate;
    public SceneObject _RightArrow;
    public SceneObject _LeftArrow;

    /// <summary>Holds the pages.</summary>
    public ScrollView _ScrollViewParent;

    /// <summary>After the last page comes the first one.</summary>
    public bool _CyclePagesOnEnd;

    /// <summary>Loads the box and opens it at a page.</summary>
    public static void ShowDBPageFor(List<DialogPage.DialogPageData> pages, int inCurrentPageIdx)
    {
        if (pages is not { Count: > 0 })
        {
            ReportNoPages();
            return;
        }
        // The check for an empty list must come first: with no pages the upper bound would be -1,
        // and Math.Clamp throws when it lies below the lower one.
        mCurrentPageIdx = Math.Clamp(inCurrentPageIdx, 0, pages.Count - 1);
        GuiManager.Open<DialogBoxBig>(
            DialogBoxBigURL, box => box.Build(pages), GuiManager.Instance._StatePanels.Object, "DialogBoxBig",
            onFailed: static () => ZVDebug.LogError("ERROR!!: in loading Event LB"));
    }

    public void HandleOnRightArrowClick() => ShowSubPageFor(true);

    public void HandleOnLeftArrowClick() => ShowSubPageFor(false);

    public void OnCloseButtonClick(SceneObject go) => Hide(true);

    public void ShowSubPageFor(bool isRight)
    {
        if (mPages.Count == 0)
        {
            ReportNoPages();
            return;
        }
        mPages[mCurrentPageIdx].Object.SetActive(false);
        var next = mCurrentPageIdx + (isRight ? 1 : -1);
        // Adding the count keeps the remainder from going negative: left from page 0 of 3 gives
        // (-1 + 3) % 3 = 2 when cycling, while the clamp stays at 0.
        mCurrentPageIdx = _CyclePagesOnEnd ? (next + mPages.Count) % mPages.Count : Math.Clamp(next, 0, mPages.Count - 1);
        ShowCurrentPage();
        ShowArrows();
        _ScrollViewParent.ResetPosition();
    }

    public override void OnTemplateRead(Action<string> report)
    {
        base.OnTemplateRead(report);
        if (_DialogPageTemplate && _DialogPageTemplate._EntryTemplate)
            TemplateRules.CheckOutside(_DialogPageTemplate._EntryTemplate.Object, _DialogPageTemplate._Page, report);
    }

    protected override void OnWake()
    {
        base.OnWake();
        _DialogPageTemplate.Object.SetActive(false);
    }

    private void Build(List<DialogPage.DialogPageData> pages)
    {
        foreach (var page in _ScrollViewParent.Object.Children.ToArray()) page.DestroyNow();
        mPages.Clear();
        foreach (var data in pages)
        {
            var page = Utilities.AddChild(_ScrollViewParent.Object, _DialogPageTemplate.Object).Get<DialogPage>();
            page.ShowDialogPage(data, inShowPage: false);
            mPages.Add(page);
        }
        ShowCurrentPage();
        ShowArrows();
    }

    private static void ShowCurrentPage()
    {
        mPages[mCurrentPageIdx].SetPageTitle();
        mPages[mCurrentPageIdx].Object.SetActive(true);
    }

    private void ShowArrows()
    {
        // Without cycling, the first of three pages has just the right arrow and the last just the
        // left; a single page has neither.
        _RightArrow.SetActive(_CyclePagesOnEnd || mCurrentPageIdx < mPages.Count - 1);
        _LeftArrow.SetActive(_CyclePagesOnEnd || mCurrentPageIdx > 0);
    }

    private static void ReportNoPages() => ZVDebug.LogError("There are no pages present to show!!");
}
