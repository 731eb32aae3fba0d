/*
 * Turns requests made with texts into a PopupData and keeps it until CheckForPopup passes it on to
 * be displayed. The shorter overloads end in the long one and fill in default captions and null
 * callbacks. A new request replaces the waiting one, whose callbacks are then never called.
 */
namespace Ostrelle.Game;

/// <summary>Requests made with texts. One waits at a time; the screen manager shows it in the next frame.</summary>
public partial class PopupPanel
{
    private PopupData _popupData;
    private bool _showPopup;

    public void ShowPanel(
        string message, string okayText, Action onOkayClicked, string cancelText, Action onCancelClicked, bool showCancel,
        bool useInput = false, bool showOk = true, Action onCloseClicked = null, bool inClose = false, string inTitle = "")
    {
        // An empty text stays empty here and gets its default at display: an okayText of "" ends
        // as the text for the key "ok", while an empty title hides its bar.
        _popupData = new PopupData
        {
            title = TranslateSentence(inTitle), message = TranslateSentence(message),
            okayText = Translate(okayText), onOkayClicked = onOkayClicked,
            cancelText = Translate(cancelText), onCancelClicked = onCancelClicked,
            showCancel = showCancel, useInput = useInput, showOk = showOk, _ShowClose = inClose, OnCloseClicked = onCloseClicked,
        };
        _showPopup = true;
    }

    /// <summary>A message without any button; it goes with <see cref="HidePanel"/> or the next request.</summary>
    public void ShowInfoPanel(string message) =>
        ShowPanel(message, defaultOkayText, null, defaultCancelText, null, showCancel: false, showOk: false);

    public void ShowPanel(string message, bool showCancel) =>
        ShowPanel(message, defaultOkayText, null, defaultCancelText, null, showCancel);

    public void ShowPanel(string message, Action onOkayClicked, bool showCancel) =>
        ShowPanel(message, defaultOkayText, onOkayClicked, defaultCancelText, null, showCancel);

    public void ShowPanel(string message, string okayText, bool showCancel) =>
        ShowPanel(message, okayText, null, defaultCancelText, null, showCancel);

    public void ShowPanel(string message, string okayText, Action onOkayClicked, bool showCancel) =>
        ShowPanel(message, okayText, onOkayClicked, defaultCancelText, null, showCancel);

    public void ShowPanel(string message, Action onOkayClicked, Action onCancelClicked) =>
        ShowPanel(message, defaultOkayText, onOkayClicked, defaultCancelText, onCancelClicked, showCancel: true);

    /// <summary>
    /// The cancel caption comes last here, but before onCancelClicked in the long overload.
    /// </summary>
    public void ShowPanel(string message, string okayText, Action onOkayClicked, Action onCancelClicked, string cancelText) =>
        ShowPanel(message, okayText, onOkayClicked, cancelText, onCancelClicked, showCancel: true);

    public void CheckForPopup()
    {
        if (!_showPopup) return;
        // Cleared before the display, which raises OnHide and OnShow: a request made by one of
        // their handlers sets the flag again and waits for the next check. Cleared afterwards, it
        // would be lost.
        _showPopup = false;
        ShowPanel(_popupData, localize: true);
    }
}
