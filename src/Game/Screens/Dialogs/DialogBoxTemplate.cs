/*
 * Fills an entry's two optional labels, hides a label whose text is empty, and fits the content's
 * collider once that label is first drawn.
 */
namespace Ostrelle.Game;

/// <summary>One entry of a page of the big dialog box.</summary>
public sealed class DialogBoxTemplate : Component
{
    [Optional] public Label _Header;
    [Optional] public Label _Content;

    public void UpdateDialogTemplate(string inHeaderText, string inContent)
    {
        Show(_Header, inHeaderText);
        Show(_Content, inContent);
        // Without a content label the entry's own active state stays as it was.
        if (!_Content) return;
        Object.SetActive(true);
        _Content.FirstDrawn.Add(FitCollider);
    }

    private static void Show(Label label, string text)
    {
        if (!label) return;
        label.Object.SetActive(!string.IsNullOrEmpty(text));
        if (!string.IsNullOrEmpty(text)) label.Text = text;
    }

    private static void FitCollider(Label label)
    {
        if (label.Get<WidgetCollider>() is { } collider) collider.Fit();
    }
}
