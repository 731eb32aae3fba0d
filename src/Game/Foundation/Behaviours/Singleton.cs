namespace Ostrelle.Game;

/// <summary>A component of which there is one: found in the loaded scenes, or made when first asked for.</summary>
public abstract class Singleton<T> : Component where T : Singleton<T>, new()
{
    private static T instance;

    public static T Instance
    {
        get
        {
            if (!instance) instance = Scenes.FindFirst<T>();
            if (!instance) instance = Create();
            return instance;
        }
    }

    /// <summary>Whether there is one; never makes one.</summary>
    public static bool HasInstance() => instance;

    /// <summary>For a subclass to call when it wakes.</summary>
    protected static void RegisterSingleton(T newInstance) => instance = newInstance;

    private static T Create()
    {
        var host = new SceneObject(typeof(T).Name) { SurvivesSceneLoads = true };
        return host.Add<T>();
    }
}
