namespace Ostrelle.Game;

/// <summary>
/// The social network's own window: it lies over all that the game shows, also over its sign for waiting, and always has an
/// answer.
/// </summary>
public sealed class SocialDialog : GuiPanel
{
    private const string Template = "Panel - SocialNetwork";

    public Label _Title;
    public Label _Message;
    public TextInput _Name;

    private Action<string> answer;

    /// <param name="name">A name for the player to confirm or change; none if no name is wanted.</param>
    /// <param name="onAnswer">Gets the name, or none if the player doesn't want to.</param>
    public static void Ask(string title, string message, string name, Action<string> onAnswer)
    {
        if (GuiManager.HasInstance()) GuiManager.Open<SocialDialog>(Template, dialog => dialog.Fill(title, message, name, onAnswer), onFailed: () => onAnswer(null));
        else onAnswer(null);
    }

    public void Confirm() => Close(PlayerName.Shorten(_Name.Value) is { Length: > 0 } name ? name : _Name.Hint);

    public void Cancel() => Close(null);

    /// <summary>The game may be waiting for the answer, which otherwise keeps the back key away.</summary>
    public override bool ProcessBackButton() => isShown && Input.WasPressed(Key.Escape);

    /// <summary>At a keyboard the name is written at once.</summary>
    protected override void OnShown()
    {
        base.OnShown();
        if (_Name.Object.ActiveSelf) _Name.Select();
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        Answer(null);
    }

    /// <summary>Who asked before, and has no answer yet, gets none.</summary>
    private void Fill(string title, string message, string name, Action<string> onAnswer)
    {
        Answer(null);
        answer = onAnswer;
        (_Title.Text, _Message.Text) = (Localization.Get(title), Localization.Get(message));
        (_Name.Value, _Name.Hint) = ("", name ?? "");
        _Name.Object.SetActive(name is not null);
        HushWaiting(true);
    }

    private void Close(string name)
    {
        Hide(true);
        Answer(name);
    }

    private void Answer(string name)
    {
        var waiting = answer;
        answer = null;
        if (waiting is null) return;
        HushWaiting(false);
        waiting(name);
    }

    private static void HushWaiting(bool hushes)
    {
        if (GuiManager.HasInstance() && GuiManager.Instance._TransitionPanel) GuiManager.Instance._TransitionPanel.Hush(hushes);
    }
}
