namespace Ostrelle.Game;

/// <summary>Holds the pages of an information window as its template has them, and opens the window.</summary>
public sealed class BigDialogBoxBuilder : Component
{
    public bool _Localize = true;
    public bool _AutoSetIndex = true;

    /// <summary>The page to open at.</summary>
    public int _CurrentPage;
    public List<DialogPage.DialogPageData> _Pages = [];

    public void BuildDialogBox()
    {
        if (_CurrentPage >= _Pages.Count) _CurrentPage = 0;
        for (var i = 0; i < _Pages.Count; i++)
        {
            if (_AutoSetIndex) _Pages[i]._Index = i;
            if (_Localize) LocalizePageData(_Pages[i]);
        }
        DialogBoxBig.ShowDBPageFor(_Pages, _CurrentPage);
    }

    /// <summary>Puts the translated texts in place of the keys.</summary>
    public void LocalizePageData(DialogPage.DialogPageData page)
    {
        page._PageName = Localization.Get(page._PageName);
        foreach (var entry in page._DisplayData)
            (entry._Content, entry._SubTitle) = (Localization.Get(entry._Content), Localization.Get(entry._SubTitle));
    }
}
