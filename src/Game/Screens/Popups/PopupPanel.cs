namespace Ostrelle.Game;

/// <summary>
/// The shared dialog: a title, a message, up to three buttons and a text field. Requests made with texts wait for the
/// next frame, and only the last of a frame is shown; one made with <see cref="PopupData"/> is shown at once.
/// </summary>
public partial class PopupPanel : GuiPanel
{
    /// <summary>The callbacks of the request on display; each is called once at most.</summary>
    public readonly Signal OnOkayClicked = new();
    public readonly Signal OnCancelClicked = new();
    public readonly Signal OnCloseClicked = new();

    public Label _Title;
    [Optional] public SceneObject btnOkay;
    [Optional] public SceneObject btnCancel;
    [Optional] public SceneObject _CloseBtn;

    /// <summary>Holds OK and Cancel; a message with neither needs no room for them.</summary>
    [Optional] public SceneObject _Buttons;

    public Label lblOkayText;
    [Optional] public SpriteWidget _OkaySprite;
    [Optional] public Button _OkayButtonUI;
    [Optional] public Label lblCancleText;
    [Optional] public SpriteWidget _CancelSprite;
    [Optional] public Button _CancelButtonUI;

    [Optional] public SpriteWidget _Icon;
    [Optional] public AtlasSprite _NewsIcon;
    [Optional] public AtlasSprite _QuestionIcon;
    [Optional] public PopupLook _Green;
    [Optional] public PopupLook _Blue;

    /// <summary>Stands in the icon's place on a question that goes by itself.</summary>
    [Optional] public Label _SecondsLeft;

    /// <summary>Where OK stands alone, and where beside Cancel.</summary>
    public Transform posOkaySingle;
    public Transform posOkayDouble;
    public Label lblInfo;

    /// <summary>What holds it, and where that stands below a title and without one.</summary>
    [Optional] public Table _Message;
    [Optional] public Transform posMessage;
    [Optional] public Transform posMessageAlone;
    [Optional] public TextInput input;

    /// <summary>The text in the field.</summary>
    [Optional] public Label lblInput;

    /// <summary>What the popup is for, if whoever shows it wants to know later. The next request is for something else.</summary>
    [Runtime] public string _SubState = "";

    private Func<float> secondsLeft;
    private int shownSeconds;

    private const string defaultMessage = "default_popup_txt";
    private const string defaultOkayText = "ok";
    private const string defaultCancelText = "cancel";

    /// <summary>Shows a request at once, in place of the one on display.</summary>
    public void ShowPanel(PopupData popupData, bool localize)
    {
        if (Object.Active) Hide(true);
        // The keys are for the answer now: a field behind it would take Enter, and perhaps ask again.
        WidgetCamera.Select(null);
        _SubState = "";
        ShowTitle(localize ? Translate(popupData.title) : popupData.title);
        OnOkayClicked.Assign(popupData.onOkayClicked);
        OnCancelClicked.Assign(popupData.onCancelClicked);
        OnCloseClicked.Assign(popupData.OnCloseClicked);
        if (lblOkayText) lblOkayText.Text = Caption(popupData.okayText, defaultOkayText, localize);
        if (lblCancleText) lblCancleText.Text = Caption(popupData.cancelText, defaultCancelText, localize: true);
        ShowMessage(popupData, localize);
        ShowButtons(popupData);
        ShowCountdown(popupData.secondsLeft);
        Show(true);
    }

    /// <summary>Title and message without any button: whoever shows it takes it away.</summary>
    public void ShowPopupOnlyText(PopupData data) =>
        ShowPanel(new PopupData { title = Translate(data.title), message = Translate(data.message) }, localize: false);

    /// <summary>Changes the message of the popup on display.</summary>
    public void SetPopupText(string text) => lblInfo.Text = TranslateSentence(text);

    /// <summary>Hides the popup without asking or telling anybody.</summary>
    public void HidePanel() => End(null);

    public void CancelPanel() => End(OnCancelClicked);

    public void ClosePanel() => End(OnCloseClicked);

    /// <summary>A template need name the buttons only; what belongs to them is found there.</summary>
    public override void OnTemplateRead(Action<string> report)
    {
        if (btnOkay) Complete(btnOkay, ref _OkayButtonUI, ref _OkaySprite, ref lblOkayText);
        if (btnCancel) Complete(btnCancel, ref _CancelButtonUI, ref _CancelSprite, ref lblCancleText);
        base.OnTemplateRead(report);
    }

    protected override void OnBegin()
    {
        base.OnBegin();
        ListenTo(btnOkay, _ => End(OnOkayClicked));
        ListenTo(btnCancel, _ => CancelPanel());
        ListenTo(_CloseBtn, _ => ClosePanel());
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (secondsLeft is not null) CountDown();
    }

    private static void Complete(SceneObject o, ref Button button, ref SpriteWidget sprite, ref Label label)
    {
        if (!button) button = o.Get<Button>();
        if (!sprite) sprite = o.Get<SpriteWidget>();
        if (!label) label = o.GetInChildren<Label>(includeInactive: true);
    }

    private void ListenTo(SceneObject button, Action<SceneObject> handler)
    {
        if (button) EventListener.Of(button).Clicked.Add(this, handler);
    }

    private void End(Signal answer)
    {
        answer?.Raise();
        Hide(true);
        OnOkayClicked.Clear();
        OnCancelClicked.Clear();
        OnCloseClicked.Clear();
        secondsLeft = null;
    }

    /// <summary>Without one its bar would be empty.</summary>
    private void ShowTitle(string title)
    {
        var isThere = !string.IsNullOrEmpty(title);
        _Title.Text = title;
        _Title.Object.Parent.SetActive(isThere);
        if (!_Message) return;
        _Message.Area.LocalPosition = (isThere ? posMessage : posMessageAlone).LocalPosition;
        _Message.RepositionLater();
    }

    private void ShowCountdown(Func<float> left)
    {
        if (!_SecondsLeft) return;
        secondsLeft = left;
        _SecondsLeft.Object.Parent.SetActive(left is not null);
        if (_Icon) _Icon.Object.Parent.SetActive(left is null);
        if (left is not null) CountDown();
    }

    private void CountDown()
    {
        if ((int)MathF.Ceiling(secondsLeft()) is var seconds && seconds != shownSeconds) _SecondsLeft.Text = (shownSeconds = seconds).ToString();
    }

    private void ShowMessage(PopupData data, bool localize)
    {
        var message = string.IsNullOrEmpty(data.message) ? Localization.Get(defaultMessage) : localize ? TranslateSentence(data.message) : data.message;
        if (lblInfo) lblInfo.Text = data.useInput ? "" : message;
        if (lblInfo && input) lblInfo.Object.SetActive(!data.useInput);
        if (input) input.Object.SetActive(data.useInput);
        if (data.useInput && lblInfo && lblInput) AskFor(TranslateSentence(data.message));
    }

    /// <summary>The question stands in the field until the player writes there.</summary>
    private void AskFor(string question)
    {
        if (input) (input.Hint, input.Value) = (question, "");
        lblInput.Text = question;
    }

    /// <summary>The back key presses Cancel if there is one, otherwise OK.</summary>
    private void ShowButtons(PopupData data)
    {
        SetActive(_Buttons, data.showOk || data.showCancel);
        SetActive(btnOkay, data.showOk);
        SetActive(btnCancel, data.showCancel);
        SetActive(_CloseBtn, data._ShowClose);
        if (btnOkay) btnOkay.Transform.LocalPosition = (data.showCancel ? posOkayDouble : posOkaySingle).LocalPosition;
        if (_Icon) _Icon.Sprite = data.showCancel ? _QuestionIcon : _NewsIcon;
        // Under a question the green button is the one that changes nothing.
        var isOkayGreen = data.isInvitation || !data.showCancel;
        (isOkayGreen ? _Green : _Blue)?.ApplyTo(_OkaySprite, _OkayButtonUI, lblOkayText);
        (isOkayGreen ? _Blue : _Green)?.ApplyTo(_CancelSprite, _CancelButtonUI, lblCancleText);
        if (data.showCancel) _BackButton = _CancelButtonUI;
        else if (data.showOk) _BackButton = _OkayButtonUI;
    }

    private static void SetActive(SceneObject button, bool active)
    {
        if (button) button.SetActive(active);
    }

    private static string Caption(string text, string fallback, bool localize) =>
        string.IsNullOrEmpty(text) ? Localization.Get(fallback) : localize ? Localization.Get(text) : text;

    private static string Translate(string text) => string.IsNullOrEmpty(text) ? text : Localization.Get(text);

    /// <summary>In the table a semicolon stands for a comma.</summary>
    private static string TranslateSentence(string text) => string.IsNullOrEmpty(text) ? text : Localization.Get(text).Replace(';', ',');
}
