namespace Ostrelle.Engine;

/// <summary>A requested change of scene, to be polled or waited for in a routine.</summary>
public sealed class SceneLoad(string name) : Wait
{
    public string Name { get; } = name;

    public bool IsDone { get; private set; }

    /// <summary>Empty unless the scene could not be loaded or another one was asked for meanwhile.</summary>
    public string Error { get; private set; } = "";

    public override bool IsOver => IsDone;

    internal void Finish() => IsDone = true;

    internal void Fail(string error)
    {
        Log.Error(error);
        Error = error;
        IsDone = true;
    }
}
