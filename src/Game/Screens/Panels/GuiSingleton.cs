namespace Ostrelle.Game;

/// <summary>The base of panels of which there is one. A second one neither takes the first one's place nor goes.</summary>
public abstract class GuiSingleton<T> : GuiPanel where T : GuiSingleton<T>
{
    private static T _instance;

    /// <summary>The panel, looked for among the active ones if none is known; it may not exist.</summary>
    public static T Instance => _instance ? _instance : _instance = Scenes.FindFirst<T>();

    public static bool HasInstance() => _instance;

    public override void Init()
    {
        base.Init();
        Register();
    }

    protected override void OnWake()
    {
        base.OnWake();
        Register();
    }

    /// <summary>Or all that it has shown would stay in memory.</summary>
    protected override void OnRemoved()
    {
        base.OnRemoved();
        if (ReferenceEquals(_instance, this)) _instance = null;
    }

    private void Register()
    {
        if (!_instance) _instance = (T)this;
    }
}
