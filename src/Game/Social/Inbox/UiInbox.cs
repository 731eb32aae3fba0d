namespace Ostrelle.Game;

/// <summary>All that waits for the player: what the game has to tell, and what other players want.</summary>
public sealed class UiInbox : GuiSingleton<UiInbox>
{
    /// <summary>The tabs, by the names that callers know.</summary>
    public const string MessageTab = "Messgae";
    public const string SocialTab = "Social";

    private const string mAssetBundlePath = "inboxscreen.gpak/Panel-Inbox";

    private static readonly Takeover takeover = new(mAssetBundlePath, static () => { });

    private static string mDefaultTab = SocialTab;

    public UiMessages _MessagePanel;
    public UiSocial _SocialPanel;
    public CheckBox _MessageToggle;
    public CheckBox _SocialToggle;

    /// <summary>The object around the number is its badge.</summary>
    public Label _MessagesCount;
    public SceneObject _MessagePanelEmpty;

    /// <summary>Stands beside the lists.</summary>
    public ChosenFriend _Company;

    public static void ShowInbox(string defaultTab)
    {
        mDefaultTab = defaultTab;
        takeover.Open<UiInbox>();
    }

    public void OnBack()
    {
        if (UiTopBar.HasInstance()) UiTopBar.Instance.Hide(true);
        Hide(true);
    }

    public void OnTabChange()
    {
        _MessagePanel.Object.SetActive(_MessageToggle.Value);
        _SocialPanel.Object.SetActive(_SocialToggle.Value);
    }

    /// <summary>An offer may be taken, or end, while the player looks at it.</summary>
    protected override void OnWake()
    {
        base.OnWake();
        SalePromoManager.OnSaleEvent.Add(this, _ => UpdateMessagesCount());
    }

    protected override void OnShown()
    {
        base.OnShown();
        if (UiTopBar.HasInstance()) UiTopBar.Instance.Show(true);
        _Company.ShowPlayer();
        (mDefaultTab == MessageTab ? _MessageToggle : _SocialToggle).Value = true;
        OnTabChange();
        UpdateMessagesCount();
        _SocialPanel.GetRequests();
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        _Company.Hide();
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        takeover.End();
    }

    private void UpdateMessagesCount()
    {
        var count = UiMessages.Count;
        _MessagesCount.Text = Utilities.GetNumInUSFormat(count);
        _MessagesCount.Object.Parent.SetActive(count > 0);
        _MessagePanelEmpty.SetActive(count == 0);
    }
}
