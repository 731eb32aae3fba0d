namespace Ostrelle.Game;

/// <summary>One page of the big dialog box: a title and a column of entries.</summary>
public sealed class DialogPage : Component
{
    public DialogBoxTemplate _EntryTemplate;

    /// <summary>The column, on the page's own object.</summary>
    public Grid _Page;

    [Optional] public Label _MainTitleLabel;

    /// <summary>Room for an entry beyond its text.</summary>
    public float _CellHeightOffset = 50;

    private DialogPageData mCurrentDisplayData;

    public void ShowDialogPage(DialogPageData inDisplayData, bool inShowPage)
    {
        mCurrentDisplayData = inDisplayData;
        var tallest = 0f;
        foreach (var data in inDisplayData._DisplayData)
        {
            var entry = Utilities.AddChild(_Page.Object, _EntryTemplate.Object).Get<DialogBoxTemplate>();
            entry.UpdateDialogTemplate(data._SubTitle, data._Content);
            if (entry._Content) tallest = Math.Max(tallest, entry._Content.Height);
        }
        _Page.Object.SetActive(inShowPage);
        _Page.CellHeight = tallest + _CellHeightOffset;
        foreach (var entry in _Page.Object.Children) ((WidgetTransform)entry.Transform).Size = _Page.Cell;
        _Page.Reposition();
    }

    /// <summary>A page without a name leaves the title as it is.</summary>
    public void SetPageTitle()
    {
        if (!_MainTitleLabel || string.IsNullOrEmpty(mCurrentDisplayData?._PageName)) return;
        _MainTitleLabel.Object.SetActive(true);
        _MainTitleLabel.Text = mCurrentDisplayData._PageName;
    }

    /// <summary>What a page shows.</summary>
    public sealed class DialogPageData
    {
        public string _PageName = "";
        public int _Index;
        public List<DialogPageDisplayData> _DisplayData = [];

        /// <summary>An entry: either text may be empty.</summary>
        public sealed class DialogPageDisplayData
        {
            public string _SubTitle = "";
            public string _Content = "";

            public DialogPageDisplayData()
            {
            }

            public DialogPageDisplayData(string subTitle, string content) => (_SubTitle, _Content) = (subTitle, content);
        }
    }
}
