namespace Ostrelle.Game;

/// <summary>Takes the loading screen away as soon as the next scene stands.</summary>
public sealed class DestroyLoadingScreen : Component
{
    protected override void OnWake() => Scenes.Loaded.Add(OnSceneLoaded);

    private void OnSceneLoaded(string name)
    {
        Scenes.Loaded.Remove(OnSceneLoaded);
        ResourceManager.DestroyLoadingScreen();
        Object.Destroy();
    }
}
