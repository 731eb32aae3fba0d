namespace Ostrelle.Game;

/// <summary>Where the player writes the name and the number for his shirt, and picks their colour.</summary>
public sealed class CustomJerseyPanel : Component
{
    /// <summary>Raised with whether it was open before: false when it has just been opened.</summary>
    public readonly Signal<bool> OnCustomJerseyToggle = new();

    public TextInput inputName;
    public TextInput inputNumber;

    /// <summary>All that shows only while it is open.</summary>
    public SceneObject _DummyBg;

    [Runtime] public bool IsOpen { get; private set; }

    /// <summary>He has gone to the shop from here.</summary>
    private bool isInterrupted;

    public void SetCustomJerseyPanelOpen(bool isOpen, bool broadcastEvent = false)
    {
        var wasOpen = IsOpen;
        IsOpen = isOpen;
        _DummyBg.SetActive(isOpen);
        if (isOpen) (inputName.Value, inputNumber.Value) = (JerseyManager.jerseyName, JerseyManager.jerseyNumber);
        if (broadcastEvent) OnCustomJerseyToggle.Raise(wasOpen);
    }

    /// <summary>Bound to the buttons that open and close it.</summary>
    public void HandleOnCustomJerseyToggle() => SetCustomJerseyPanelOpen(!IsOpen, broadcastEvent: true);

    /// <summary>The room is there again: whoever was at his shirt goes on there.</summary>
    public void Resume()
    {
        if (isInterrupted) SetCustomJerseyPanelOpen(true, broadcastEvent: true);
        isInterrupted = false;
    }

    /// <summary>Bound to both fields: the shirt follows what is written.</summary>
    public void OnTyped()
    {
        if (inputName.Value != JerseyManager.jerseyName) JerseyManager.UpdateJerseyName(inputName.Value);
        if (inputNumber.Value != JerseyManager.jerseyNumber) JerseyManager.UpdateJerseyNumber(inputNumber.Value);
    }

    public void SetJerseyNameAndNumberInDatabase()
    {
        OnTyped();
        JerseyManager.Instance.SaveToDatabase();
    }

    protected override void OnWake()
    {
        _DummyBg.SetActive(false);
        foreach (var input in new[] { inputName, inputNumber })
            EventListener.Of(input).Selected.Add((_, isSelected) =>
            {
                if (!isSelected && IsOpen) SetJerseyNameAndNumberInDatabase();
            });
    }

    protected override void OnSwitchedOff()
    {
        if (!IsOpen) return;
        SetCustomJerseyPanelOpen(false, broadcastEvent: true);
        isInterrupted = true;
    }
}
