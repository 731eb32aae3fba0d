namespace Ostrelle.Game;

/// <summary>The boards behind the shield of the main menu: the player's league, his friends and the world. Each is asked for when it is first looked at.</summary>
public sealed partial class UiLeaderboard : GuiPanel
{
    public const string BundlePath = "leaderboard.gpak/Panel-Leaderboard";

    private static readonly Takeover takeover = new(BundlePath, static () => { });

    public UiMyLeague _MyLeague;
    public UiFriendsLeague _FriendsLeague;
    public UiGlobalLeague _GlobalLeague;

    /// <summary>A page for each tab.</summary>
    public BigDialogBoxBuilder _Rules;

    private GuiPanel mPanelVisible;

    public static void ShowUI() => takeover.Open<UiLeaderboard>();

    /// <summary>A tab has been chosen.</summary>
    public void OnTabSwitched(GuiPanel panelAssosiated, bool isTabEnabled)
    {
        if (!isTabEnabled || mPanelVisible == panelAssosiated) return;
        if (mPanelVisible) mPanelVisible.Hide(true);
        mPanelVisible = panelAssosiated;
        mPanelVisible.Show(true);
    }

    public void OnLoadRules()
    {
        _Rules._CurrentPage = mPanelVisible == _FriendsLeague ? 1 : mPanelVisible == _GlobalLeague ? 2 : 0;
        _Rules.BuildDialogBox();
    }

    public void OnClickAdd() => UiAddFriends.ShowUi();

    public void OnClickInvite() => InviteFriends.ShowUI();

    public void OnBackClicked() => Hide(true);

    protected override void OnShown()
    {
        base.OnShown();
        OnTabSwitched(_MyLeague, isTabEnabled: true);
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        takeover.End();
    }
}
