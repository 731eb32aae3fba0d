using System.Globalization;

namespace Ostrelle.Game;

/// <summary>What stands over the map: the way back, the balls of the whole career, the rules.</summary>
public sealed class UICareerHud : GuiSingleton<UICareerHud>
{
    private const int BallsOfALevel = 3;

    public readonly Signal OnBackClicked = new();

    /// <summary>The balls earned, of all that the career holds.</summary>
    public Label _ShieldCount;

    /// <summary>Lies over what a lesson points at on the map.</summary>
    public UITransformTracking _Mark;

    public GiftsCount _GiftsCount;
    public CareerMapHUD _Games;

    /// <summary>The player stands before the map, and nothing else wants his attention.</summary>
    internal static bool IsFree => HasInstance() && Instance.isShown && !GuiManager.pProcessing && !pCurrentExclusiveUI && !TutorialManager.IsTutorialActive;

    /// <summary>The quick games were hidden with everything else when the map was left.</summary>
    public override void Show(bool animate)
    {
        base.Show(animate);
        _Games.Show(false);
        _GiftsCount.Refresh();
        UserData.RemoveListener(OnUserDataUpdated);
        UserData.AddListener(OnUserDataUpdated);
        if (UiTopBar.HasInstance() && GraskFSM.pInstance.current.name == States.CareerMap) UiTopBar.Instance.Show(animate);
    }

    public override void Hide(bool animate)
    {
        base.Hide(animate);
        UserData.RemoveListener(OnUserDataUpdated);
    }

    /// <summary>Puts the mark over a thing on the map.</summary>
    /// <returns>What a lesson can point at.</returns>
    public SceneObject Mark(Component thing)
    {
        (_Mark.target, _Mark.sceneCamera, _Mark.uiCamera) = (thing.Transform, CareerMap.pInstance._CameraAnim.Get<Camera>(), WidgetCamera.Current.Camera);
        return _Mark.Object;
    }

    public void TriggerOnBack() => OnBackClicked.Raise();

    /// <summary>The back button: the map's camera leaves first.</summary>
    public void HandleOnBackClick() => CareerMap.pInstance.OnBackClickWithNoDelay();

    /// <summary>The camera has left.</summary>
    public void OnBack()
    {
        OnBackClicked.Raise();
        GraskFSM.pInstance.ChangeState(States.MainMenu);
        Hide(true);
        if (UiCommonBackground.HasInstance()) UiCommonBackground.Instance.Show(false);
    }

    /// <summary>By its key.</summary>
    public void OnNextLevel() => CareerMap.pInstance.PressNextLevel();

    /// <summary>Here friends help with energy.</summary>
    public void OnClickGift()
    {
        GiftsPanel.OnClosingGiftPanel.AddForNext(_GiftsCount.UpdateCount);
        GiftsPanel.ShowUI(GiftsData.Energy);
    }

    public void OnLBClicked() => EventLeaderboard.ShowLeaderboards();

    public void OnLoadRules()
    {
        var page = new DialogPage.DialogPageData
        {
            _PageName = Localization.Get("campaign_mode"), _DisplayData = [new("", Localization.Get("campaign_info_desc"))],
        };
        DialogBoxBig.ShowDBPageFor([page], 0);
    }

    private void OnUserDataUpdated(UserData user) => _ShieldCount.Text =
        string.Create(CultureInfo.InvariantCulture, $"{StageManager.Instance.GetBallsEarned()}/{CareerMap.LevelCount * BallsOfALevel}");
}
