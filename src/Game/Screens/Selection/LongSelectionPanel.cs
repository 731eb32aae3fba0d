/*
 * Builds one clickable copy of a template label for each string and hands the text of the clicked
 * one to the caller's callback. OpenPanel fills the grid and stores the callback. OnChosen runs
 * it, empties the grid and deactivates the panel, so the next opening starts from an empty grid.
 */
namespace Ostrelle.Game;

/// <summary>A list of texts to choose from.</summary>
public sealed class LongSelectionPanel : Singleton<LongSelectionPanel>, ITemplated
{
    /// <summary>Copied for each choice; it stands outside the grid.</summary>
    public Label label;
    public Grid grid;

    private Action<string> _onSelected;

    public void OpenPanel(IReadOnlyList<string> stringList, Action<string> OnSelected)
    {
        Object.SetActive(true);
        _onSelected = OnSelected;
        foreach (var text in stringList)
        {
            var choice = Utilities.AddChild(grid.Object, label.Object);
            choice.SetActive(true);
            choice.Transform.LocalScale = label.Transform.LocalScale;
            EventListener.Of(choice).ClickedLate.Add(OnChosen);
            choice.Get<Label>().Text = text;
        }
        grid.RepositionLater();
    }

    public void OnTemplateRead(Action<string> report)
    {
        // OnChosen destroys all children of the grid, so a template label inside it would be gone
        // after the first choice.
        if (label) TemplateRules.CheckOutside(label.Object, grid, report);
    }

    protected override void OnWake() => RegisterSingleton(this);

    private void OnChosen(SceneObject choice)
    {
        if (choice.Get<Label>() is not { } text)
        {
            ZVDebug.LogError("LongSelectionPanel got a click event from something that was not a label");
            return;
        }
        _onSelected?.Invoke(text.Text);
        // Walks a copy of the list, because destroying a child takes it out of the grid.
        foreach (var child in grid.Object.Children.ToArray()) child.DestroyNow();
        Object.SetActive(false);
    }
}
