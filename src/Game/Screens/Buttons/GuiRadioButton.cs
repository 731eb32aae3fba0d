namespace Ostrelle.Game;

/// <summary>Makes a <see cref="GuiButton"/> one of a group of which a single one is on.</summary>
public sealed class GuiRadioButton : Component
{
    /// <summary>Holds the group; the parent if none is given.</summary>
    [Optional] public Transform radioGroupRoot;

    /// <summary>Tells groups below the same root apart.</summary>
    public int radioGroup;

    /// <summary>On after a reset.</summary>
    public bool isDefault;

    private string _groupName;
    private GuiButton _button;
    private GuiRadioButton[] _radiosInGroup = [];

    public GuiButton button => _button;

    public IReadOnlyList<GuiRadioButton> radiosInGroup => _radiosInGroup;

    public string groupName => _groupName;

    public void ResetDefaults() => SetButtonToggle(isDefault);

    public void SetButtonToggle(bool toggle)
    {
        _button.isToggled = toggle;
        _button.SetToggledState(toggle);
    }

    public GuiRadioButton[] FindAllInLocalGroup() =>
        [.. radioGroupRoot.GetAllInChildren<GuiRadioButton>().Where(radio => radio.radioGroup == radioGroup)];

    protected override void OnWake()
    {
        if (!radioGroupRoot) radioGroupRoot = Transform.Parent;
        _groupName = radioGroupRoot.Name + radioGroup;
        GuiRadioGroupController.Subscribe(_groupName, this);
        _radiosInGroup = FindAllInLocalGroup();
        _button = Get<GuiButton>();
        _button.OnToggle.Add(HandleOnToggle);
    }

    /// <summary>The one that was pressed is on, even if the press would have switched it off.</summary>
    private void HandleOnToggle(GuiButton sender, bool toggled)
    {
        foreach (var radio in _radiosInGroup)
            if (radio) radio.SetButtonToggle(radio._button == sender);
    }
}
