using System.Reflection;
using System.Text.RegularExpressions;

namespace Ostrelle.Desktop;

/// <summary>
/// Shows a screen as a player would see it, though nothing of the game runs: panels are opened, lists get a few rows
/// from their templates, and texts that code would fill in say what they are for.
/// </summary>
internal sealed partial class ScreenSample : Component
{
    private const int Rows = 4;

    public SceneObject? Screen;

    protected override void OnBegin()
    {
        if (!Screen) return;
        foreach (var component in Screen.GetAllInChildren<Component>(includeInactive: true)) AddRows(component);
        switch (Screen.Get<GuiPanel>())
        {
            case PopupPanel popup:
                popup.ShowPanel(new PopupData { title = "no_internet", message = "no_net_desc", showOk = true, showCancel = true, _ShowClose = true }, localize: true);
                break;
            case UiTransitionPanel transition:
                transition.ShowTransition("dialog_network_connection_retry_inprogress_message", UiTransitionPanel.TextPriority.Overridable, "no_internet", "no_net_desc");
                break;
            case { } panel:
                panel.Show(true);
                break;
        }
        foreach (var label in Screen.GetAllInChildren<Label>(includeInactive: true))
            if (label.Text.Length == 0) label.Text = TextFor(label.Name);
    }

    /// <summary>A component with a template and a grid or table fills the one with copies of the other.</summary>
    private static void AddRows(Component component)
    {
        var fields = component.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public);
        var template = fields.Where(f => f.Name.Contains("Template")).Select(f => f.GetValue(component)).Select(ObjectOf).FirstOrDefault(o => o is not null);
        var list = fields.Select(f => f.GetValue(component)).OfType<Arrangement>().FirstOrDefault();
        if (template is null || list is null || list.Object.Children.Count > 0) return;
        for (var i = 0; i < Rows; i++) template.Clone(list.Object).SetActive(true);
        list.Reposition();
    }

    private static SceneObject? ObjectOf(object? value) => value switch { SceneObject o => o, Component c => c.Object, _ => null };

    private static string TextFor(string name) => Amounts().IsMatch(name) ? "1,250" : Words().Replace(name.Trim('_'), " $1").Trim();

    [GeneratedRegex("Count|Cash|Gold|Coin|Score|Price|Amount|Number|Points", RegexOptions.IgnoreCase)]
    private static partial Regex Amounts();

    [GeneratedRegex("([A-Z][a-z]+)")]
    private static partial Regex Words();
}
