namespace Ostrelle.Game;

/// <summary>Offers more kicks or time for a round that is about to be lost.</summary>
public abstract class RoundOfferPanel : PostMatchFailPanel
{
    public ZVWidget _BuyBtn;

    /// <summary>The price with its currency.</summary>
    public ZVWidget _BuyCostWidget;
    public ZVWidget _GiveUpBtn;

    /// <summary>A video, with what it brings.</summary>
    public Button _WatchAd;
    public Label _AdKickAmount;

    private RoundOffer offer;

    /// <summary>Kicks or time have been granted.</summary>
    protected abstract Signal GoesOn { get; }

    /// <summary>The player has had enough.</summary>
    protected abstract Signal HasEnded { get; }

    public void HandleOnAdClicked() => offer.WatchVideo();

    /// <summary>The round goes on with so many kicks or seconds more.</summary>
    public void OnRewardingKicks(int amount)
    {
        if (isAnswered) return;
        if (PlayerModelAligner.HasInstance()) PlayerModelAligner.Instance.SetPositionMode(PositionMode.SinglePlayer);
        var round = QuestManager.CurrentRound;
        if (RoundOffer.IsForKicks) round._KicksAdded += amount;
        else round._TimeAdded += amount;
        if (_Hud) _Hud.lifeCountPanel._LifeLabel.Text = RoundOffer.Say(amount);
        SetKicks(RoundOffer.IsForKicks, amount);
        QuestTimer.pStartTimer = false;
        StageManager.matchStateData.UndoMulligan();
        Answer();
        GoesOn.Raise();
    }

    /// <summary>A key that is hit in the heat of the moment must not cost the level.</summary>
    public override void ExecuteBackButton()
    {
        mLastExecutedFrameNumber = Clock.Frame;
        GuiManager.Instance.Popup.ShowPanel(new PopupData
        {
            title = "give_up_title", message = "give_up_question", okayText = "giveUp",
            showOk = true, showCancel = true, onOkayClicked = () => OnClick(_GiveUpBtn.Object),
        }, localize: true);
    }

    protected override void OnBegin()
    {
        base.OnBegin();
        foreach (var button in new[] { _BuyBtn, _GiveUpBtn }) EventListener.Of(button).Clicked.Add(OnClick);
        TutorialManager.OnTutorialFinsihed.Add(this, HandleOnTutorialFinsihed);
    }

    private protected abstract RoundOffer MakeOffer();

    protected override void Begin()
    {
        base.Begin();
        offer = MakeOffer();
        if (_Hud) _Hud._PauseBtn.SetActive(false);
        if (offer.IsFree && RoundOffer.CanWin && TutorialManager.GetTutorial(RoundOffer.Lesson))
            TutorialManager.StartTutorial(RoundOffer.Lesson, forcePlay: true, _BuyBtn.Get<BoxCollider>());
    }

    protected override void Fill()
    {
        base.Fill();
        _BuyBtn.Object.SetActive(RoundOffer.CanWin);
        _BuyBtn.SetText(RoundOffer.Say(offer.Amount));
        _BuyCostWidget.SetText(offer.IsFree ? Localization.Get("free") : offer.Cost.ToString(System.Globalization.CultureInfo.InvariantCulture));
        _BuyCostWidget.SetSpriteVisibility(!offer.IsFree);
        _WatchAd.Object.SetActive(offer.HasVideo && RoundOffer.CanWin);
        _AdKickAmount.Text = RoundOffer.Say(RoundOffer.VideoAmount);
    }

    protected override void OnClick(SceneObject button)
    {
        if (isAnswered) return;
        if (button == _BuyBtn.Object) Buy();
        else GiveUp();
    }

    private void Buy()
    {
        if (offer.Buy() == Purchase.Result.TooPoor) PurchaseManager.Instance.ShowPurchaseUI(Money.Gold, null, offer.Cost);
    }

    private void GiveUp()
    {
        RoundOffer.RecordLoss();
        Answer();
        HasEnded.Raise();
    }

    /// <summary>The press that ends the lesson also reaches the button: the offer is taken once.</summary>
    private void HandleOnTutorialFinsihed(Tutorial tutorial)
    {
        if (isShown && !isAnswered && tutorial.Name == RoundOffer.Lesson) Buy();
    }
}
