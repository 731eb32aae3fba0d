namespace Ostrelle.Game;

/// <summary>Lets a button, a switch that goes on or an object in the world be heard when it is clicked.</summary>
public sealed class ZVSoundEventHandler : Component
{
    public enum EventType
    {
        Toggles_Buttons, AnyObjectClick, AnimatorEvent,
    }

    public string _ClickSound = "Click_Small";
    public EventType _EventType;

    /// <summary>Listens to the button even if there is a switch.</summary>
    public bool _ForceButton;

    public void PlaySound()
    {
        if (!AudioController.SoundMuted) AudioController.PlaySFX(_ClickSound, loop: false, "SFX", volume: 1, pitch: 1, delay: 0);
    }

    public void OnPlayValueChanged()
    {
        if (CheckBox.Current && CheckBox.Current.Value) PlaySound();
    }

    protected override void OnBegin()
    {
        if (_EventType != EventType.Toggles_Buttons) return;
        if (Get<CheckBox>() is { } toggle && !_ForceButton) toggle.Changed.Add(OnChanged);
        else if (Get<Button>() is { } button) button.Clicked.Add(OnClicked);
        else ZVDebug.LogWarning("Button or toggle component is missing on " + Name);
    }

    private void OnMouseDown()
    {
        if (_EventType == EventType.AnyObjectClick) PlaySound();
    }

    private void OnChanged(object value) => OnPlayValueChanged();

    private void OnClicked(object source) => PlaySound();
}
