namespace Ostrelle.Game;

/// <summary>Drives the state "MainMenu": the menu and its music.</summary>
public sealed class MainMenuLogic : StateBase
{
    public override void Init()
    {
        base.Init();
        StageManager.CurrentStageMatchInfo ??= [.. PlayerIOManager.UserData.pCareerProgress];
        FriendManager.pCanShowNotification = true;
        UiMainMenu.ShowMainMenu();
        MenuMusic.Follow();
        if (!MenuMusic.IsPlaying) MenuMusic.Start();
    }

    public override void DeInit()
    {
        MenuMusic.Leave();
        base.DeInit();
        UiMainMenu.HideMainMenu(true);
    }
}
