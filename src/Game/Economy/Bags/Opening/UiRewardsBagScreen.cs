namespace Ostrelle.Game;

/// <summary>
/// The locker room with one lamp, and a bag that falls into its light. Each blow throws out a card; the last one gathers them
/// all. The player has everything from the start, so he may leave at any time.
/// </summary>
public sealed partial class UiRewardsBagScreen : GuiSingleton<UiRewardsBagScreen>
{
    /// <summary>Between two cards that come or go together.</summary>
    private const float CardStep = 0.07f;

    /// <summary>Until the bag lies there, and its name has room above it.</summary>
    private const float Fall = 0.5f;

    /// <summary>So long the bag has stepped back when the first card comes, or that would hide its mouth.</summary>
    private const float StepBackLead = 0.15f;

    /// <summary>The room that a card takes beside others, where they lie at their own size.</summary>
    private static readonly Vector2 cell = new(264, 330);

    private static readonly string[] praise = ["VO_Fantastic_7", "VO_Beautiful_7", "VO_Impressive_1"];

    /// <summary>Raised with the bag's id when it is on the screen.</summary>
    public static readonly Signal<string> OnOpenBagPanelShown = new();

    /// <summary>Raised with the bag's id when it has gone; the next one may be asked for.</summary>
    public static readonly Signal<string> OnOpenBagPanelClosed = new();

    public UiBagBehaviour _Bag;

    /// <summary>Makes room for the cards.</summary>
    [Clips("Back")] public Anim3D _StepBack;

    public Widget _Shadow;
    public Label _RemainingRewardsCount;

    /// <summary>The template of the cards.</summary>
    public UIBagRewardItem _RewardItem;

    /// <summary>Where all cards come to lie.</summary>
    public WidgetTransform _Table;

    [Clips("On", "Off")] public Anim3D _TapOnBagAnim;
    public Label _TapHint;

    /// <summary>Stands above the bag until it is hit.</summary>
    public Label _BagName;

    /// <summary>What the bag's light falls on, at full strength.</summary>
    public List<SpriteWidget> _Shines = [];

    /// <summary>Fly out of the bag with each card.</summary>
    public ParticleSystem _Sparks;

    /// <summary>Only for the best of all.</summary>
    public ParticleSystem _Confetti;

    /// <summary>The music's level in decibels while the screen is up.</summary>
    public float _MusicVolume = -12;

    /// <summary>The cards still in the bag: their pictures load while the player looks for the first blow.</summary>
    private readonly Queue<UIBagRewardItem> inBag = [];

    private readonly List<UIBagRewardItem> mTemplateRewards = [];
    private float[] mShineAlphas;
    private List<BagManager.Reward> mRewards = [];
    private string mCurrentBag = "";
    private Action<string> mOnSeen;

    /// <summary>The cards that have come out; one more when they lie side by side.</summary>
    private int mTapCount;

    private bool mAcceptTaps;
    private bool isOfferLoaded;

    internal override bool StaysOverTakeover => true;

    /// <param name="onSeen">Called with the bag's id once the screen has gone.</param>
    internal void Fill(UIBagController.BagRewardsInfo bag, Action<string> onSeen)
    {
        (mCurrentBag, mRewards, mOnSeen) = (bag.ID, [.. bag._Rewards], onSeen);
        Utilities.ShuffleList(mRewards);
        _Bag.SetBagTexture(bag.ID);
        _BagName.Text = Localization.Get("bag_" + bag.ID).InCapitals();
        for (var i = 0; i < mRewards.Count; i++) inBag.Enqueue(Pack(mRewards[i], mRewards.Skip(i + 1)));
        ShowRemaining();
    }

    /// <summary>The back key does what a tap does.</summary>
    public override void ExecuteBackButton()
    {
        mLastExecutedFrameNumber = Clock.Frame;
        Tap(_Bag.Transform.Position);
    }

    public void OnTap() => Tap(WidgetCamera.Current.Camera.ScreenToWorld(new Vector3(Input.Pointer, 0)));

    protected override void OnWake()
    {
        base.OnWake();
        mShineAlphas = [.. _Shines.Select(static shine => shine.Color.A)];
        _Bag.OnBagAnimationDone.Add(ShowItem);
        _Bag.OnHide.Add(OnBagHidden);
        OnDidHide.Add(OnGone);
        Screen.ShapeChanged.Add(LayOutCards);
    }

    protected override void OnShown()
    {
        base.OnShown();
        if (!AudioController.MusicMuted) AudioController.MusicVolume = _MusicVolume;
        OnOpenBagPanelShown.Raise(mCurrentBag);
        Delay(Ask, Fall);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        _Shadow.Alpha = Math.Clamp(1 - _Bag.pHeight * 2, 0, 1);
        for (var i = 0; i < _Shines.Count; i++) _Shines[i].Color = _Bag.pLight.WithAlpha(_Bag.pLight.A * mShineAlphas[i]);
    }

    protected override void OnRemoved()
    {
        if (isOfferLoaded) ResourceManager.Unload(UiSaleBagOffer._BundlePath);
        RestoreMusic();
        base.OnRemoved();
    }

    private static void RestoreMusic()
    {
        if (!AudioController.MusicMuted) AudioController.MusicVolume = 0;
    }

    private UIBagRewardItem Pack(BagManager.Reward reward, IEnumerable<BagManager.Reward> below)
    {
        var card = Utilities.AddChild(_RewardItem.Object.Parent, _RewardItem.Object).Get<UIBagRewardItem>();
        card.Fill(reward, LookOf(reward), below.Where(later => later.ID == reward.ID).Sum(static later => later.Quantity));
        return card;
    }

    private RewardLook LookOf(BagManager.Reward reward) => RewardLook.Of(reward, mCurrentBag);

    private void Ask()
    {
        _TapOnBagAnim.Play("On");
        AcceptTaps();
    }

    private void AcceptTaps() => mAcceptTaps = true;

    private void Tap(Vector3 place)
    {
        if (!mAcceptTaps) return;
        mAcceptTaps = false;
        ZVAnalyticsManager.SendStep(ZVAnalyticEventsData.pInstance._BagCollect);
        if (mTapCount < mRewards.Count) HitBag(place);
        else if (mTapCount == mRewards.Count) Gather();
        else Leave();
    }

    private void HitBag(Vector3 place)
    {
        if (mTapCount == 0) _TapOnBagAnim.Play("Off");
        else mTemplateRewards[^1]._TemplateAnim.Play("OtherClickOut");
        var look = LookOf(mRewards[mTapCount]);
        if (look.IsBest) AudioController.PlaySFX(Sounds.BagMeterFillingLoop, pitch: 2);
        _Bag.Hit(place, look.Shine, look.IsBest ? UiBagBehaviour.State.BestClick : mTapCount == 0 ? UiBagBehaviour.State.FirstClick : UiBagBehaviour.State.ClickFollowThrough);
    }

    /// <summary>The next card comes out of the bag.</summary>
    private void ShowItem()
    {
        var look = LookOf(mRewards[mTapCount]);
        AudioController.PlaySFX(Sounds.BagTapFirst, pitch: look.Pitch);
        _Sparks.Colors = [Color.White, look.Shine];
        _Sparks.Play();
        var card = inBag.Dequeue();
        mTemplateRewards.Add(card);
        if (mTapCount > 0)
        {
            Appear();
            return;
        }
        _StepBack.Play("Back");
        Delay(Appear, StepBackLead);

        void Appear() => card.Appear(() => OnItemShown(card));
    }

    private void OnItemShown(UIBagRewardItem card)
    {
        mTapCount++;
        ShowRemaining();
        if (card.Look.IsBest) Cheer();
        Delay(AcceptTaps, card.CountCards());
    }

    private void Cheer()
    {
        _Confetti.Play();
        AudioController.PlaySFX("Crowd_Cheer_3", volume: 0.7f);
    }

    private void ShowRemaining()
    {
        var left = mRewards.Count - mTapCount;
        _RemainingRewardsCount.Text = $"{left}";
        _RemainingRewardsCount.Object.Parent.SetActive(left > 0);
    }

    /// <summary>Lays all cards side by side; of several for one ball the last shows what the player has.</summary>
    private void Gather()
    {
        mTemplateRewards[^1]._TemplateAnim.Play("OtherClickOut");
        Delay(ShowTable, 0.2f);
    }

    private void ShowTable()
    {
        mTemplateRewards.RemoveAll(card => mTemplateRewards.FindLast(last => last._CurrentReward.ID == card._CurrentReward.ID) != card);
        mTapCount++;
        LayOutCards();
        _Bag.Shine(mRewards.Select(LookOf).MaxBy(static look => look.Pitch).Shine);
        PlayInTurn("TableShow");
        AudioController.PlaySFX(Sounds.BagTapAdditonal);
        AudioController.PlaySFX(mCurrentBag switch
        {
            BagManager.BagID_Common => "Crowd_Cheer_3",
            BagManager.BagID_Rare => "Crowd_Cheer_5",
            _ => "Crowd_Cheer_4",
        });
        AudioController.PlayVO(Chance.Pick(praise));
        Delay(AskToGo, 0.3f + CardStep * mTemplateRewards.Count);
    }

    private void LayOutCards()
    {
        if (mTapCount <= mRewards.Count) return;
        var count = mTemplateRewards.Count;
        var columns = Screen.IsWide ? count : Math.Min(count, count > 4 ? 3 : 2);
        var rows = (count + columns - 1) / columns;
        var scale = Math.Min(_Table.Size.X / (columns * cell.X), _Table.Size.Y / (rows * cell.Y));
        for (var i = 0; i < count; i++)
        {
            var inRow = Math.Min(columns, count - i / columns * columns);
            LayOut(mTemplateRewards[i], new Vector2(i % columns - (inRow - 1) / 2f, (rows - 1) / 2f - i / columns), scale);
        }
    }

    /// <summary>In rows of two or three, each in the middle; all in one row where there is room.</summary>
    private void LayOut(UIBagRewardItem card, Vector2 place, float scale)
    {
        card.Object.SetParent(_Table.Object, keepWorldPose: false);
        card.Transform.LocalPosition = new Vector3(place * cell * scale, 0);
        card.Transform.LocalScale = new Vector3(scale);
    }

    /// <summary>An offer that follows is read while he looks at his cards, or the stage would stand empty before it.</summary>
    private void AskToGo()
    {
        isOfferLoaded = SaleBagManager.CanShow(mCurrentBag);
        if (isOfferLoaded) ResourceManager.Load(UiSaleBagOffer._BundlePath);
        _TapHint.Text = Localization.Get("tap_to_continue");
        _BagName.Object.SetActive(false);
        Ask();
    }

    private void Leave()
    {
        PlayInTurn("Go");
        _TapOnBagAnim.Play("Off");
        _Bag.SetAnimatorState(UiBagBehaviour.State.Out);
    }

    private void PlayInTurn(string clip)
    {
        for (var i = 0; i < mTemplateRewards.Count; i++)
        {
            var anim = mTemplateRewards[i]._TemplateAnim;
            anim.SilentReset(clip, toBeginning: true);
            Delay(() => anim.Play(clip), CardStep * i);
        }
    }

    private void OnBagHidden()
    {
        RestoreMusic();
        if (!SaleBagManager.CanShow(mCurrentBag))
        {
            Close();
            return;
        }

        // The stage stays for the bag that is offered.
        UiSaleBagOffer.OnSkipOffer.AddOnce(Close);
        UiSaleBagOffer.OnSuccesfullyPurchased.AddOnce(Close);
        SaleBagManager.HandleOnBagClosed(mCurrentBag);
    }

    private void Close() => Hide(true);

    private void OnGone(GuiPanel panel) => mOnSeen?.Invoke(mCurrentBag);
}
