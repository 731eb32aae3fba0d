using System.Collections;

namespace Ostrelle.Game;

/// <summary>The same invitation with a reward for each friend, for a player who has nobody to give anything to.</summary>
public sealed class InviteFriends : GuiPanel
{
    private const string Template = "Panel - InviteFriends";

    public GiftsInviteMenu _Menu;
    public Label _NoInviteesMessage;

    /// <summary>What each friend brings.</summary>
    public Label _Promise;

    /// <summary>What those bring whom the player has picked, out of all that he can win.</summary>
    public Label _Reward;

    private static int Reward => GameDataConfig.GetInt("InviteFriendReward", 100);
    private static int MaxReward => GameDataConfig.GetInt("InviteFriendMaxReward", 250);

    public static string Promise => string.Format(Localization.Get("invite_reward"), Reward, MaxReward);

    /// <summary>A guest has nobody to choose from before he has connected an account.</summary>
    public static void ShowUI()
    {
        if (FacebookManager.HasAccount) GuiManager.Open<InviteFriends>(Template, parent: GuiManager.Instance._OverlayPanels.Object);
        else FacebookConnectPanel.Show(onConnectYes: static () => GuiManager.Instance.StartRoutine(ShowAfterReward()), onConnectNo: null);
    }

    public void OnSelectClose() => Hide(true);

    protected override void OnWake()
    {
        base.OnWake();
        _Menu.OnInvited.Add(OnInvited);
        _Menu._Menu.OnChoice.Add(ShowReward);
        FacebookManager.OnGetInvitableFriends.Add(this, _ => ShowIfNobodyIsLeft());
    }

    protected override void OnShown()
    {
        base.OnShown();
        _Menu.PopulateItems();
        _Promise.Text = Promise;
        ShowIfNobodyIsLeft();
    }

    /// <summary>The reward for connecting and its bag would lie behind this screen. Who has been led elsewhere meanwhile has other things to do.</summary>
    private static IEnumerator ShowAfterReward()
    {
        var state = GraskFSM.pInstance.current;
        while (RewardPopupPanel.pIsPopupShown || UIBagController.pIsBagShowing) yield return null;
        if (GraskFSM.pInstance.current == state) ShowUI();
    }

    private static int GetReward(int friends) => Math.Min(friends * Reward, MaxReward);

    private void ShowReward(int friends) => _Reward.Text = $"{Localization.Number(GetReward(friends))}[FFFFFF]/{Localization.Number(MaxReward)}[-]";

    private void ShowIfNobodyIsLeft() => _NoInviteesMessage.Object.SetActive(FacebookManager.IsNobodyLeftToInvite);

    private void OnInvited(bool isSent, int count)
    {
        if (!isSent) return;
        new Purchase(Money.Cash, price: 0, () => UserData.pInstance.AddCurrency(Money.Cash, GetReward(count))).Pay();
        ShowIfNobodyIsLeft();
        NotificationPanel.ShowUI(Localization.Get("invite_friends_success"));
    }
}
