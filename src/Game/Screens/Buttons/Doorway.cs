namespace Ostrelle.Game;

/// <summary>Keeps a button out of sight until what it leads to is part of the game.</summary>
public sealed class Doorway : Component
{
    /// <summary>Holds the screen behind the button.</summary>
    public string Bundle = "";

    /// <summary>The state of the application behind it.</summary>
    public string State = "";

    /// <summary>The button has something to show, so it stays and only can't be pressed.</summary>
    public bool StaysInSight;

    public bool IsOpen => (Bundle.Length == 0 || Ships(Bundle)) && (State.Length == 0 || LeadsTo(State));

    public static bool Ships(string bundle) => File.Exists(Path.Combine(ShippedData.Files, bundle));

    public static bool LeadsTo(string state) => GraskFSM.pInstance && GraskFSM.pInstance[state] is { IsDriven: true };

    protected override void OnWake()
    {
        if (StaysInSight) Get<Button>().Enabled = IsOpen;
        else Object.SetActive(IsOpen);
    }
}
