namespace Ostrelle.Game.Tests;

/// <summary>A game with its real content, settings and texts, and a screen manager that screens can hang on.</summary>
public abstract class ShippedScreenTest : UiTest
{
    protected ShippedScreenTest()
    {
        Localization.Source = Startup.ReadTexts;
        ResourceManager.Init();
        Step(5);
        GameDataConfig.Init();
        Step(5);
        UserData.Load();
        MakeManager();
        Logged.Clear();
    }

    /// <summary>A panel that all scenes share.</summary>
    protected T Shared<T>(string template) where T : GuiPanel =>
        Bundle.Open(Path.Combine(ShippedData.Files, Bundle.SharedName), out _).Get<SceneObject>(template).Clone(Root.Object).Get<T>();

    /// <summary>What a change of scene does to screens: loads are dropped without a word, and the manager is another one.</summary>
    protected void ChangeScene()
    {
        ResourceManager.KillAllLoads();
        GuiManager.Instance.Object.DestroyNow();
        MakeManager();
    }

    private void MakeManager() =>
        Make<GuiManager>(m => (m._Root, m._StatePanels, m._OverlayPanels) = (Root.Object, Root.Transform, Root.Transform));

    /// <summary>Steps until the bundle's screen is there.</summary>
    protected T WaitFor<T>() where T : Component
    {
        for (var i = 0; i < 60; i++)
        {
            Step();
            if (Root.GetInChildren<T>() is { } found) return found;
        }
        throw new Xunit.Sdk.XunitException($"No {typeof(T).Name} came up.");
    }
}
