namespace Ostrelle.Game;

/// <summary>What the clips of an <see cref="Anim3D"/> announce: the component and the clip's name.</summary>
public sealed class ZVAnim3DEvent : ListenerList
{
    private readonly Signal<Anim3D, string> handlers = new();

    public void Add(Action<Anim3D, string> handler) => handlers.Add(handler);

    public void Remove(Action<Anim3D, string> handler) => handlers.Remove(handler);

    public bool Contains(Action<Anim3D, string> handler) => handlers.Contains(handler);

    /// <summary>Whether a template has bound a method of exactly this name.</summary>
    public bool HasEventName(string name) => Bound.Exists(listener => listener.Method == name);

    public void Raise(Anim3D source, string clipName)
    {
        base.Raise(source, clipName);
        handlers.Raise(source, clipName);
    }
}
