/*
 * Settles shared state before it shows the menu and starts the music; leaving hides the menu
 * again.
 */
namespace Ostrelle.Game;

/// <summary>Drives the state "MainMenu": the menu and its music.</summary>
public sealed class MainMenuLogic : StateBase
{
    public override void Init()
    {
        base.Init();
        // Filled only while null, so progress already held survives a return to the menu.
        StageManager.CurrentStageMatchInfo ??= [.. PlayerIOManager.UserData.pCareerProgress];
        FriendManager.pCanShowNotification = true;
        BasicsTutorialFlowManager.IsLeading = false;
        TutorialManager.HandleOnEnterHomeState();
        UiMainMenu.ShowMainMenu();
        MenuMusic.Play();
    }

    public override void DeInit()
    {
        base.DeInit();
        UiMainMenu.HideMainMenu(true);
    }
}
