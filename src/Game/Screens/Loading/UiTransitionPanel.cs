namespace Ostrelle.Game;

/// <summary>Covers the screen while something is loading, with a word about it; also tells that the network is gone.</summary>
public sealed class UiTransitionPanel : GuiPanel
{
    /// <summary>A text that is not to be replaced stays until the panel hides.</summary>
    public enum TextPriority
    {
        Overridable, NonOverridable,
    }

    public Label _TransitionMsgTitle;
    public Label _TransitionMsgDescp;

    /// <summary>Holds title and description of the message about the network.</summary>
    public SceneObject _NoInternetObject;

    public ZVWidget _TransitionText;

    private TextPriority mDisplayingTextPriority;

    public void ShowTransition(string textKey, TextPriority priority, string titleKey = "", string descriptionKey = "")
    {
        if (mDisplayingTextPriority == TextPriority.Overridable)
        {
            SetText(textKey);
            mDisplayingTextPriority = priority;
        }
        var tellsOfNetwork = titleKey.Length + descriptionKey.Length > 0;
        _NoInternetObject.SetActive(tellsOfNetwork);
        if (tellsOfNetwork) (_TransitionMsgTitle.Text, _TransitionMsgDescp.Text) = (Localization.Get(titleKey), Localization.Get(descriptionKey));
        if (!isShown) Show(true);
    }

    public void SetText(string textKey) => _TransitionText._Label.Text = Localization.Get(textKey);

    public override void Hide(bool animate)
    {
        base.Hide(animate);
        mDisplayingTextPriority = TextPriority.Overridable;
    }
}
