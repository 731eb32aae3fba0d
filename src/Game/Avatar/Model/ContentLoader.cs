namespace Ostrelle.Game;

/// <summary>Places content of the program itself into the scene, and holds the skins that all avatars share.</summary>
public sealed class ContentLoader : Singleton<ContentLoader>
{
    public SceneObject contentParent;
    public SkinLoader _skinLoader;
    private readonly Dictionary<string, SceneObject> content = [];

    public static SkinLoader skinLoader => Instance._skinLoader;

    /// <summary>Places a template of the program itself, by default in place of all that was placed before.</summary>
    public void LoadContent(string inPath, bool unloadOtherContent = true)
    {
        if (content.ContainsKey(inPath))
        {
            Log.Warning("Content already instantiated");
            return;
        }
        if (unloadOtherContent) UnloadAllContent();
        content[inPath] = Utilities.AddChild(contentParent, ResourceManager.LoadFromResources<SceneObject>(inPath));
    }

    public void UnloadContent(string inPath)
    {
        if (!content.Remove(inPath, out var placed)) Log.Warning("Trying to unload content that has not been loaded yet");
        else if (placed) placed.Destroy();
    }

    public void UnloadAllContent()
    {
        foreach (var path in content.Keys.ToArray()) UnloadContent(path);
    }

    protected override void OnWake() => RegisterSingleton(this);
}
