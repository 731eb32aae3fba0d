namespace Ostrelle.Game;

/// <summary>
/// Shows that something is loading: each Show(true) is a hold on the transition panel, which Show(false) gives back.
/// </summary>
public sealed class UiLoadingCursor : ZVUI
{
    private const string Template = "PfUiLoadingCursor";

    private static UiLoadingCursor mInstance;

    public static void Show(bool inShow)
    {
        if (inShow) GuiManager.ShowTransitionPanel("loading");
        else GuiManager.HideTransitionPanel();
    }

    /// <summary>A hold that belongs to a component, and ends with it at the latest.</summary>
    public static void Show(bool inShow, Component holder) => GuiManager.HoldTransitionPanel(holder, inShow);

    /// <summary>Whether the scene has a cursor object of its own that is on.</summary>
    public static bool IsActive() => mInstance && mInstance.Object.Active;

    public static void CreateInstance()
    {
        var template = ResourceManager.LoadFromResources<SceneObject>(Template);
        if (template) template.Clone(null, Template);
    }

    protected override void OnWake()
    {
        if (mInstance)
        {
            Object.Destroy();
            return;
        }
        mInstance = this;
        base.OnWake();
    }
}
