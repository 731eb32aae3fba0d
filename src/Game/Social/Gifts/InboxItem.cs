namespace Ostrelle.Game;

/// <summary>A gift that has come: from whom, how much, and the button to take it or the time until that is possible.</summary>
public sealed class InboxItem : BaseBehaviour
{
    public Label friendName;
    public UIProfilePicture2D friendPicture;

    /// <summary>How much is in the gift.</summary>
    public Label _InfoLabel;
    public SpriteWidget _GiftIcon;

    /// <summary>Holds the two buttons that take it.</summary>
    public SceneObject _AcceptAndReturn;

    /// <summary>The only gift has the page's first button; among others that is the one for all.</summary>
    public SceneObject _TakeOnlyOne;
    public SceneObject _TakeOneOfMany;

    /// <summary>Takes the button's place while the sender can't have the next gift yet.</summary>
    public SpriteWidget _DisableButton;

    /// <summary>The countdown on it.</summary>
    public Label _ButtonText;

    private GiftsData gift;
    private float mElapsedTime;

    public void Init(GiftsData shown, bool isAlone)
    {
        gift = shown;
        _TakeOnlyOne.SetActive(isAlone);
        _TakeOneOfMany.SetActive(!isAlone);
        friendName.Text = gift.SenderName;
        _InfoLabel.Text = GiftContents.GetAmount(gift);
        _GiftIcon.SpriteName = gift.Data == GiftsData.Cash ? "CashIcon" : "EnergyIcon";
        if (GiftContents.IsFromHost(gift)) friendPicture.SetTexture(HostSystem.GetHostIcon(gift.SenderName));
        else friendPicture.UserID = gift.SenderUUID;
        UpdateStatus();
    }

    public void OnClickAcceptAndReturn() => GetInParents<GiftsInbox>().Accept(gift, _GiftIcon.Transform.Position);

    public void OnClickShowProfile()
    {
        if (gift is not null && !GiftContents.IsFromHost(gift)) UiProfile.ShowUi(gift.SenderUUID);
    }

    /// <summary>The list takes the row back.</summary>
    public void Reset()
    {
        gift = null;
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
        if (gift is null) return;
        var seconds = (long)(GiftRules.GetTakeTime(gift) - ServerTime.pCurrentTime).TotalSeconds;
        _AcceptAndReturn.SetActive(seconds < 1);
        _DisableButton.Object.SetActive(seconds >= 1);
        if (seconds >= 1) _ButtonText.Text = TimeUtilities.GetTimerString(seconds);
    }
}
