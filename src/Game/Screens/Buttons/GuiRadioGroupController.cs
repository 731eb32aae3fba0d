namespace Ostrelle.Game;

/// <summary>Knows every group of radio buttons by name, so that one can be put back to its first choice.</summary>
public static class GuiRadioGroupController
{
    private static readonly Dictionary<string, List<GuiRadioButton>> _radioGroups = [];

    public static void Subscribe(string groupName, GuiRadioButton radio)
    {
        if (!_radioGroups.TryGetValue(groupName, out var group)) _radioGroups[groupName] = group = [];
        group.Add(radio);
    }

    public static void ResetGroupByName(string groupName)
    {
        if (_radioGroups.TryGetValue(groupName, out var group)) Reset(group);
        else ZVDebug.LogWarning("Radio group name does not exist in controller.");
    }

    public static void ResetAllRadioGroups()
    {
        foreach (var group in _radioGroups.Values) Reset(group);
    }

    private static void Reset(List<GuiRadioButton> group)
    {
        foreach (var radio in group)
            if (radio) radio.ResetDefaults();
    }
}
