namespace Ostrelle.Game;

/// <summary>The same invitation with a reward for each friend, for a player who has nobody to give anything to.</summary>
public sealed class InviteFriends : GuiPanel
{
    private const string Template = "Panel - InviteFriends";

    public GiftsInviteMenu _Menu;
    public Label _NoInviteesMessage;

    /// <summary>What it brings.</summary>
    public Label _Reward;

    private static int Reward => GameDataConfig.GetInt("InviteFriendReward", 100);
    private static int MaxReward => GameDataConfig.GetInt("InviteFriendMaxReward", 250);

    public static string Promise => string.Format(Localization.Get("invite_reward"), Reward, MaxReward);

    /// <summary>A guest has nobody to choose from before he has connected an account.</summary>
    public static void ShowUI()
    {
        if (FacebookManager.pIsLoggedIn) GuiManager.Open<InviteFriends>(Template, parent: GuiManager.Instance._OverlayPanels.Object);
        else FacebookConnectPanel.Show(onConnectYes: ShowUI, onConnectNo: null);
    }

    public void OnSelectClose() => Hide(true);

    protected override void OnWake()
    {
        base.OnWake();
        _Menu.OnInvited.Add(OnInvited);
        FacebookManager.OnGetInvitableFriends.Add(this, _ => ShowIfNobodyIsLeft());
    }

    protected override void OnShown()
    {
        base.OnShown();
        _Menu.PopulateItems();
        _Reward.Text = Promise;
        ShowIfNobodyIsLeft();
    }

    private void ShowIfNobodyIsLeft() => _NoInviteesMessage.Object.SetActive(FacebookManager.IsNobodyLeftToInvite);

    private void OnInvited(bool isSent, int count)
    {
        if (!isSent) return;
        var reward = Math.Min(count * Reward, MaxReward);
        new Purchase(Money.Cash, price: 0, () => UserData.pInstance.AddCurrency(Money.Cash, reward)).Pay();
        ShowIfNobodyIsLeft();
        NotificationPanel.ShowUI(Localization.Get("invite_friends_success"));
    }
}
