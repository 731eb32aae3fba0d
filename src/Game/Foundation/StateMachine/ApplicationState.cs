namespace Ostrelle.Game;

/// <summary>A state with the states that may come before it and after it, a bit for the position of each.</summary>
public class ApplicationState
{
    public string name;
    public int fromFlags = -1;
    public int toFlags = -1;
    public List<ApplicationStateBase> targets = [];
    public readonly Signal Enter = new();
    public readonly Signal Exit = new();

    public ApplicationState() { }

    public ApplicationState(string name) => this.name = name;
}
