namespace Ostrelle.Game;

/// <summary>Announces a game mode that has just opened, with a way straight into it.</summary>
public sealed class ModeUnlockPopUp : GuiSingleton<ModeUnlockPopUp>
{
    /// <summary>The player wants to play the mode at once.</summary>
    public readonly Signal<string> OnPlayClicked = new();

    public Label _Title;
    public Label _Descriptin;
    public SpriteWidget _Glow;
    public SpriteWidget _ModeIcon;
    public List<UnlockData> _ModeUnlockData = [];

    /// <summary>The mode announced, or to be announced once a bag is closed.</summary>
    private string mCurrentlyShowingFor = "";

    public void ShowModeUnlocked(string mode)
    {
        mCurrentlyShowingFor = mode;
        if (UIBagController.pIsBagShowing)
        {
            UiRewardsBagScreen.OnOpenBagPanelClosed.AddOnce(HandleOnOpenBagClosed);
            return;
        }
        if (_ModeUnlockData.Find(data => data._Mode == mode) is not { } look) return;
        _Title.Text = Localization.Get(look._TitleText);
        _Descriptin.Text = Localization.Get(look._DescriptionText);
        _Glow.Color = look._GlowColor;
        _ModeIcon.SpriteName = look._IconSprite;
        Show(true);
    }

    public void OnPlay() => OnPlayClicked.Raise(mCurrentlyShowingFor);

    public void OnClose() => Hide(true);

    /// <summary>Notes about friends wait: they would lie over the picture.</summary>
    protected override void OnShown()
    {
        base.OnShown();
        FriendManager.pCanShowNotification = false;
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        if (isShown) FriendManager.pCanShowNotification = true;
    }

    protected override void OnRemoved()
    {
        UiRewardsBagScreen.OnOpenBagPanelClosed.Remove(HandleOnOpenBagClosed);
        base.OnRemoved();
    }

    private void HandleOnOpenBagClosed(string bag)
    {
        UiRewardsBagScreen.OnOpenBagPanelClosed.Remove(HandleOnOpenBagClosed);
        ShowModeUnlocked(mCurrentlyShowingFor);
    }
}
