/*
 * Shows the terms with three web links and, if asked, buttons to agree or cancel. OnBegin wires
 * the clicks; ShowEula sets the buttons and stores the callback that OnAgree runs. Cancelling
 * keeps that callback, which stays pending until the player agrees or another ShowEula replaces
 * it.
 */
namespace Ostrelle.Game;

/// <summary>The terms of use, with links to all of them.</summary>
public sealed class EulaPanel : GuiPanel
{
    public SceneObject agreeButton;
    public SceneObject cancelButton;
    public Label tosLink;
    public Label competitionLink;
    public Label privacyLink;

    private Action _successAction;

    /// <param name="successAction">Called once the player agrees, now or at a later showing.</param>
    public void ShowEula(bool showButtons, Action successAction)
    {
        ShowButtons(showButtons);
        _successAction = successAction;
        Show(true);
    }

    protected override void OnBegin()
    {
        base.OnBegin();
        EventListener.Of(agreeButton).ClickedLate.Add(OnAgree);
        EventListener.Of(cancelButton).ClickedLate.Add(OnCancel);
        Link(tosLink, "/tizo/terms-of-service/");
        Link(competitionLink, "/tizo/competition-terms/");
        Link(privacyLink, "/tizo/privacy-policy/");
    }

    private void Link(Label label, string path)
    {
        // With an empty web site the path alone would be no address, so the link is hidden.
        label.Object.SetActive(GameDataConfig.WebSite.Length > 0);
        EventListener.Of(label).ClickedLate.Add(this, _ => Application.OpenPage(GameDataConfig.WebSite + path));
    }

    private void OnAgree(SceneObject button)
    {
        Hide(true);
        var action = _successAction;
        // Cleared before the call, so a callback that the action itself stores is not wiped, and a
        // second click finds nothing to run.
        _successAction = null;
        action?.Invoke();
        ShowButtons(false);
    }

    private void OnCancel(SceneObject button)
    {
        Hide(true);
        ShowButtons(false);
    }

    private void ShowButtons(bool shown)
    {
        agreeButton.SetActive(shown);
        cancelButton.SetActive(shown);
    }
}
