namespace Ostrelle.Game;

/// <summary>A video that can be unlocked.</summary>
public class VaultData
{
    /// <summary>Whoever shows the video shows it anew.</summary>
    public readonly Signal OnDataChanged = new();

    public bool locked;

    /// <summary>Keys of the texts, until the catalogue has been localised.</summary>
    public string title = "";
    public string description = "";
    public string videoPath = "";
    public string iconName = "";
    public int id = -1;

    public static T Create<T>() where T : VaultData, new() => new();
}
