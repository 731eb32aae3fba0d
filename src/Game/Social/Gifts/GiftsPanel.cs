namespace Ostrelle.Game;

/// <summary>Gifts between friends, one kind at a time: those that have come, and friends to send one to or to invite.</summary>
public sealed class GiftsPanel : GuiSingleton<GiftsPanel>
{
    private const string _AssetBundlePath = "gifting.gpak/Panel - Gifting";

    /// <summary>Raised with the number of gifts that still wait.</summary>
    public static readonly Signal<int> OnClosingGiftPanel = new();

    private static readonly Takeover takeover = new(_AssetBundlePath, static () => { });

    public GiftsInbox _GiftsInbox;
    public GiftsSendAndRequest _GiftsSendAndRequest;
    public GiftsInvite _GiftsInvite;
    public CheckBox _InboxTab;
    public CheckBox _SendAndReqTab;
    public CheckBox _InviteTab;

    private float sinceLook;

    /// <summary>Stands beside the lists.</summary>
    public ChosenFriend _Company;

    /// <summary>What flies up when gifts are taken or sent.</summary>
    public ParticleSystem _CashParticles;
    public ParticleSystem _EnergyParticles;

    /// <summary>The rules of the kind that the screen is about.</summary>
    public static GiftRules Rules { get; private set; } = GiftRules.For(GiftsData.Cash);

    public static string pCurrentGiftType => Rules.Type;

    /// <param name="type"><see cref="GiftsData.Cash"/> or <see cref="GiftsData.Energy"/>.</param>
    public static void ShowUI(string type)
    {
        Rules = GiftRules.For(type);
        Rules.Load();
        // Whoever has gone on to the shop from here comes back.
        if (Instance && UiShop.HasInstance()) UiShop.Instance.OnBack();
        else takeover.Open<GiftsPanel>();
    }

    /// <summary>A tab has gone on or off.</summary>
    public void OnTabChange()
    {
        Follow(_InboxTab, _GiftsInbox);
        Follow(_SendAndReqTab, _GiftsSendAndRequest);
        Follow(_InviteTab, _GiftsInvite);
    }

    /// <summary>Whoever has got nothing begins with a gift himself.</summary>
    public void OnRequestGift() => _SendAndReqTab.Value = true;

    public void OnSelectInviteFriends() => InviteFriends.ShowUI();

    public void PlayGiftParticles(Vector3 place)
    {
        var particles = pCurrentGiftType == GiftsData.Cash ? _CashParticles : _EnergyParticles;
        particles.Transform.Position = place;
        particles.Play();
    }

    public void OnSelectClose()
    {
        if (UiTopBar.HasInstance()) UiTopBar.Instance.Hide(true);
        Hide(true);
    }

    /// <summary>What friends send meanwhile comes in. Over a match the game's time stands still.</summary>
    protected override void OnFrame()
    {
        base.OnFrame();
        sinceLook += Clock.RealDelta;
        if (!isShown || sinceLook < GameDataConfig.GetFloat("FriendListUpdateFrequency", 10)) return;
        sinceLook = 0;
        _GiftsInbox.Load();
    }

    protected override void OnShown()
    {
        base.OnShown();
        if (UiTopBar.HasInstance()) UiTopBar.Instance.Show(true);
        _Company.ShowPlayer();
        _GiftsInbox.Load();
        OnTabChange();
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        _Company.Hide();
    }

    protected override void OnRemoved()
    {
        OnClosingGiftPanel.Raise(_GiftsInbox.CountReady());
        WebRequestProcessor.KillGroup("Gifts");
        base.OnRemoved();
        takeover.End();
    }

    private static void Follow(CheckBox tab, GuiPanel page)
    {
        if (tab.Value == page.isShown) return;
        if (tab.Value) page.Show(true);
        else page.Hide(false);
    }
}
