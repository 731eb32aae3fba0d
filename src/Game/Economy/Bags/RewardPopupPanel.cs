namespace Ostrelle.Game;

/// <summary>Gives the bag that a player gets for connecting an account.</summary>
public sealed class RewardPopupPanel : GuiPanel
{
    public static bool pIsPopupShown { get; private set; }

    public static void Show()
    {
        pIsPopupShown = true;
        var template = ResourceManager.LoadFromResources<SceneObject>("Panel - RewardPopUp");
        if (template) template.Clone();
    }
}
