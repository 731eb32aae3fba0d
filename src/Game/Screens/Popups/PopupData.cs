namespace Ostrelle.Game;

/// <summary>One request to the shared popup. Texts may be keys; empty ones get the popup's own.</summary>
public sealed class PopupData
{
    public string title;
    public string message;
    public string okayText;
    public Action onOkayClicked;
    public string cancelText;
    public Action onCancelClicked;
    public bool showCancel;
    public bool showOk;

    /// <summary>The player is asked to join in.</summary>
    public bool isInvitation;

    /// <summary>Seconds until the question goes by itself, if it does.</summary>
    public Func<float> secondsLeft;

    /// <summary>Asks for a text; the message then stands at the field.</summary>
    public bool useInput;
    public bool _ShowClose;
    public Action OnCloseClicked;
}
