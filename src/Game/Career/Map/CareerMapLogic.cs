namespace Ostrelle.Game;

/// <summary>Drives the state "Career Map": the landscape with its screen and music.</summary>
public sealed class CareerMapLogic : StateBase
{
    public CareerMap _CareerMap;
    public UICareerHud _CareerMapHud;

    public override void Init()
    {
        base.Init();
        // Whoever comes from a match was its kicker until now: the next screen that shows him finds him free. The menu takes its own one along.
        if (PlayerModelAligner.HasInstance() && PlayerModelAligner.Instance is { pCurrentPositionMode: not PositionMode.Home } avatar) avatar.Object.SetActive(false);
        FriendManager.pCanShowNotification = true;
        StageManager.CurrentStageMatchInfo = [.. PlayerIOManager.UserData.pCareerProgress];
        MenuMusic.Play();
        _CareerMap.Init(() => _CareerMapHud.Show(true));
    }

    public override void DeInit()
    {
        base.DeInit();
        CareerMap.HideMap();
        _CareerMap.DeInit();
        HideUI();
    }

    /// <summary>Clears the screen for a match.</summary>
    public void HideUI()
    {
        _CareerMapHud.Hide(true);
        CareerMap.HideMap();
        GuiPanel.activePanels.RemoveAll(static panel => !panel || !panel.Object.Active || !panel.isShown);
        GuiPanel.HideAll(true);
    }
}
