namespace Ostrelle.Game;

/// <summary>What the game itself has to tell: that there is a newer version, and the offer that is on.</summary>
public sealed class UiMessages : BaseBehaviour
{
    /// <summary>The notes, each switched off as long as there is nothing to tell.</summary>
    public SceneObject _UpdateTemplate;
    public SalesPromoMessages _SalesPromoMessagesTemplate;
    public Grid _Grid;
    public Label _UpdateVersion;
    public MoreFriends _MoreFriends;

    private VersionUpdateInfo mUpdateInfo;

    public static int Count => (ProductVersionController.IsNewVersionAvailable(out _, CheckSkipDate: true) ? 1 : 0) + (SalePromoManager.IsSalePromoAvailable() ? 1 : 0);

    public void OnClickShowSale() => SalePromoPanel.ShowSalePromoPanel(bypassExclusive: true);

    public void OnUpdateClicked() => mUpdateInfo.OpenStore();

    protected override void OnWake()
    {
        if (ProductVersionController.IsNewVersionAvailable(out mUpdateInfo, CheckSkipDate: true))
            _UpdateVersion.Text = string.Format(Localization.Get("update_available"), mUpdateInfo.Version);
        _UpdateTemplate.Get<Button>().Enabled = mUpdateInfo is { HasStore: true };
        _UpdateTemplate.SetActive(mUpdateInfo is not null);
        SalePromoManager.AddListener(OnSalePromoEvent);
    }

    private void OnSalePromoEvent(bool isAvailable)
    {
        if (isAvailable) _SalesPromoMessagesTemplate.Show(SalePromoManager.pSalePromoItem);
        _SalesPromoMessagesTemplate.Object.SetActive(isAvailable);
        _Grid.Reposition();
        _MoreFriends.Follow(Count);
    }
}
