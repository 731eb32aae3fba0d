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

    /// <summary>All that is seen. It comes late, since most loads are over before anybody wonders; touches are kept off at once.</summary>
    [Optional] public Panel _Sign;

    /// <summary>Something to read for who waits longer.</summary>
    [Optional] public SceneObject _Tips;
    [Optional] public Label _TipKind;
    [Optional] public Label _Tip;

    private TextPriority mDisplayingTextPriority;

    /// <summary>The sign was all there when the panel was told to go.</summary>
    private bool hasStood;

    private bool HasSign => _Sign.Object.Active && _Sign.Alpha > 0;

    internal override bool StaysOverTakeover => true;

    /// <summary>It has begun to darken the screen.</summary>
    internal bool IsSeen => isShown && _Sign && HasSign;

    /// <summary>Takes the touches without a word, as long as nobody has one to say.</summary>
    public void Shield()
    {
        if (isShown) return;
        if (_Sign) _Sign.Object.SetActive(false);
        Show(true);
    }

    /// <summary>While somebody asks the player, nobody says before his eyes that he has to wait. Touches are kept off all the same.</summary>
    public void Hush(bool hushes)
    {
        if (isShown && _Sign) _Sign.Object.SetActive(!hushes);
    }

    public void ShowTransition(string textKey, TextPriority priority, string titleKey = "", string descriptionKey = "")
    {
        if (mDisplayingTextPriority == TextPriority.Overridable)
        {
            SetText(textKey);
            mDisplayingTextPriority = priority;
        }
        var isNews = _Tip && !_Tip.Object.Active;
        var tellsOfNetwork = titleKey.Length + descriptionKey.Length > 0;
        _NoInternetObject.SetActive(tellsOfNetwork);
        if (_Tips) _Tips.SetActive(!tellsOfNetwork);
        if (_Sign) _Sign.Object.SetActive(true);
        if (tellsOfNetwork) (_TransitionMsgTitle.Text, _TransitionMsgDescp.Text) = (Localization.Get(titleKey), Localization.Get(descriptionKey));
        if (!isShown) Appear();
        if (isNews) (_TipKind.Text, _Tip.Text) = TriviaManager.Instance.GetTrivia();
    }

    /// <summary>The player has read that the network is gone, and doesn't want to wait for it.</summary>
    public void OnContinueClicked() => GuiManager.PlayOnWithoutNetwork();

    /// <summary>From the word about the network the back key leads on as its button does. From a load nothing leads back.</summary>
    public override bool ProcessBackButton() => IsSeen && _NoInternetObject.Active && Input.WasPressed(Key.Escape);

    public void SetText(string textKey) => _TransitionText._Label.Text = Localization.Get(textKey);

    public override void Hide(bool animate)
    {
        if (isShown)
        {
            hasStood = !_Sign || _Sign.Alpha == 1;
            if (_Sign) LeaveFrom(_Sign.Alpha);
        }
        // A sign that is switched off never ends its way out: the panel would stay, and with it the back key dead.
        base.Hide(animate && (!_Sign || HasSign));
        mDisplayingTextPriority = TextPriority.Overridable;
    }

    /// <summary>A sign that is just going stays, but its tip comes no sooner for that. One that never stood begins anew.</summary>
    private void Appear()
    {
        var stays = currentState == State.AnimateOut && hasStood;
        var hadTip = _Tips && _Tips.Get<Panel>().Alpha > 0;
        Show(animate: !stays);
        if (!stays || hadTip || !_Tips) return;
        var fade = _Tips.Get<FadeTween>();
        fade.ResetToBeginning();
        fade.Play();
    }

    /// <summary>A sign that is still coming must not flash up on its way out.</summary>
    private void LeaveFrom(float alpha)
    {
        foreach (var fade in _Sign.Object.GetAll<FadeTween>())
            if (fade.Group == outTweenGroup) fade.From = alpha;
    }
}
