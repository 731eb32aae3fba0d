namespace Ostrelle.Game;

/// <summary>Shows a choice and opens a list of all that can be chosen.</summary>
public sealed class LongSelectionButton : Component
{
    /// <summary>One a line.</summary>
    public string options = "";
    public Label label;
    public LongSelectionPanel longSelectionPanel;

    private string[] _stringArray = [];

    [Runtime] public string selection { get; private set; } = "";

    protected override void OnBegin()
    {
        _stringArray = options.Split('\n');
        selection = label.Text;
        EventListener.Of(this).ClickedLate.Add(OnClicked);
    }

    private void OnClicked(SceneObject button) => longSelectionPanel.OpenPanel(_stringArray, Select);

    private void Select(string choice) => label.Text = selection = choice;
}
