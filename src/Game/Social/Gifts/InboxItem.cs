namespace Ostrelle.Game;

/// <summary>A gift that has come: from whom, how much, and the button to take it or the time until that is possible.</summary>
public sealed class InboxItem : BaseBehaviour
{
    public Label friendName;
    public UIProfilePicture2D friendPicture;

    /// <summary>How much is in the gift.</summary>
    public Label _InfoLabel;
    [Optional] public SpriteWidget _GiftIcon;

    /// <summary>A card shows it in large.</summary>
    [Optional] public TextureWidget _Goods;

    /// <summary>Takes it.</summary>
    public SceneObject _AcceptAndReturn;

    /// <summary>The only gift has the page's first button; among others that is the one for all.</summary>
    [Optional] public SceneObject _TakeOnlyOne;
    [Optional] public SceneObject _TakeOneOfMany;

    /// <summary>Takes the button's place while the sender can't have the next gift yet.</summary>
    public SpriteWidget _DisableButton;

    /// <summary>The countdown on it.</summary>
    public Label _ButtonText;

    private float mElapsedTime;

    public GiftsData Gift { get; private set; }

    /// <summary>For a card, which stays when there is no gift for it.</summary>
    public void Show(GiftsData shown, bool isAlone)
    {
        Object.SetActive(shown is not null);
        if (shown != Gift) Reset();
        if (shown is null) return;
        _TakeOnlyOne.SetActive(isAlone);
        _TakeOneOfMany.SetActive(!isAlone);
        ResourceManager.Show(Rewards.GetPicture(shown.Data == GiftsData.Cash ? "Cash" : "Energy"), _Goods);
        Init(shown);
    }

    public void Init(GiftsData shown)
    {
        Gift = shown;
        friendName.Text = Gift.SenderName;
        _InfoLabel.Text = GiftContents.GetAmount(Gift);
        if (_GiftIcon) _GiftIcon.SpriteName = GiftContents.GetIcon(Gift.Data);
        if (GiftContents.IsFromHost(Gift)) friendPicture.SetTexture(HostSystem.GetHostIcon(Gift.SenderName));
        else friendPicture.UserID = Gift.SenderUUID;
        UpdateStatus();
    }

    public void OnClickAcceptAndReturn() => GetInParents<GiftsInbox>().Accept(Gift, _InfoLabel.Transform.Position);

    public void OnClickWaiting() => NotificationPanel.ShowUI(Localization.Get("gift_waits"));

    public void OnClickShowProfile()
    {
        if (Gift is not null && !GiftContents.IsFromHost(Gift)) UiProfile.ShowUi(Gift.SenderUUID);
    }

    /// <summary>The next gift may be somebody else's.</summary>
    public void Reset()
    {
        Gift = null;
        friendPicture.UserID = "";
        friendPicture.SetTexture(null);
    }

    protected override void OnFrame()
    {
        mElapsedTime += Clock.Delta;
        if (mElapsedTime >= 1) UpdateStatus();
    }

    private void UpdateStatus()
    {
        mElapsedTime = 0;
        if (Gift is null) return;
        var seconds = (long)(GiftRules.GetTakeTime(Gift) - ServerTime.pCurrentTime).TotalSeconds;
        _AcceptAndReturn.SetActive(seconds < 1);
        _DisableButton.Object.SetActive(seconds >= 1);
        if (seconds >= 1) _ButtonText.Text = TimeUtilities.GetTimerString(seconds);
    }
}
