namespace Ostrelle.Game;

/// <summary>Places content of the program itself into the scene, and holds the skins that all avatars share.</summary>
public sealed class ContentLoader : Singleton<ContentLoader>
{
    public SceneObject contentParent;
    public SkinLoader _skinLoader;
    private readonly Dictionary<string, SceneObject> content = [];

    public static SkinLoader skinLoader => Instance._skinLoader;

    protected override void OnWake() => RegisterSingleton(this);
}
