namespace Ostrelle.Game;

/// <summary>The button of one of two kinds of match.</summary>
public sealed class StageSelectionToggle
{
    public CheckBox _Toggle;

    /// <summary>Says what it is: on the button when it is off, and when it is on.</summary>
    public List<Label> _Names = [];

    /// <summary>Covers the button until the player has the medals for it.</summary>
    public SceneObject _Locked;

    [Clips("Unlock")] public Anim3D _UnLockedAnim3D;

    public void Show(OnlineMode choice, bool isOn)
    {
        foreach (var name in _Names) name.Text = Localization.Get(choice.Name);
        if (_Toggle.Value != isOn) _Toggle.SetSilently(isOn);
    }
}
