/*
 * Shows the views of the single free kick as FreeKickManager reports new states, and passes button
 * presses on as signals. On a goal with prizes, SetRewards grants them, adds them up for the two
 * reward lines and saves, all before the player presses anything. The countdown to the next kick
 * is listened to only while such a prize is showing. A goal without prizes leads to the close and
 * replay buttons instead.
 */
namespace Ostrelle.Game;

/// <summary>The screen round the single free kick. What was won is the player's as soon as it shows.</summary>
public sealed class FreeKickPanel : GuiPanel
{
    public readonly Signal OnWatchAdClicked = new();
    public readonly Signal OnReplayClicked = new();
    public readonly Signal OnCloseClicked = new();
    public readonly Signal OnPlayFreeKickClicked = new();

    public SceneObject _CenterObject;
    public SceneObject _ReadyObject;
    public SceneObject _ReadyToPlayObject;
    public SceneObject _DetailObject;
    public SceneObject _WinObject;
    public SceneObject _LoseObject;
    public SceneObject _NextFreeKickObject;

    /// <summary>Energy, or what hangs in its place.</summary>
    public SpriteWidget _EnergyPrize;

    public SceneObject _CollectRewardsBtn;
    [Optional] public ZVWidget _WatchAdBtn;
    public ZVWidget _ReplayBtn;
    public ZVWidget _PlayBtn;
    public ZVWidget _CloseBtn;

    /// <summary>The two lines of the reward: one of them shows.</summary>
    public ZVWidget _CashCollectWidget;
    public ZVWidget _CoinCollectWidget;
    public Table _Table;

    /// <summary>Stands in their place after a goal that hit nothing on its way.</summary>
    public SceneObject _NoPrize;

    public ZVWidget _MissReason;
    public ZVWidget _NextKickTimer;
    public string _EquipmentSprite = "lockerRoomIconOutfits";
    public string _CashIconSprite = "CashIcon";
    public string _CrownIconSprite = "CrownIcon";
    public string _LivesIconSprite = "LivesIcon";

    /// <summary>For all countdowns to a free game.</summary>
    public static string TellTime(double seconds) => string.Format(Localization.Get("next_freekick_ready"), TimeUtilities.GetTimerString((long)seconds));

    public void SetDetailText(string inText) => _PlayBtn.SetText(inText);

    protected override void OnWake()
    {
        base.OnWake();
        FreeKickManager.OnFreeKickStateChange.Add(HandleOnFreeKickStateChange);
        foreach (var (button, pressed) in new[]
        {
            (_WatchAdBtn, OnWatchAdClicked), (_PlayBtn, OnPlayFreeKickClicked), (_ReplayBtn, OnReplayClicked), (_CloseBtn, OnCloseClicked),
        })
            if (button) EventListener.Of(button).Clicked.Add(_ => pressed.Raise());
        // Collecting only closes the screen, because SetRewards has granted the prizes by then.
        EventListener.Of(_CollectRewardsBtn).Clicked.Add(_ => OnCloseClicked.Raise());
    }

    private void HandleOnFreeKickStateChange(FreeKickState state)
    {
        // Comes before the early return, so that the countdown is let go even when the panel is
        // hidden or the state is ignored. Removing first also means that a repeated WON can't
        // leave two listeners.
        FreeKickManager.Instance.onFreeKickTimerUpdate.Remove(HandleonFreeKickTimerUpdate);
        if (!isShown || state is FreeKickState.PRE_WON or FreeKickState.PRE_MISS or FreeKickState.NEXT_FREEKICK or FreeKickState.COMPLETED) return;
        // Has to be worked out before SetRewards empties the list, since the buttons and views
        // below still depend on it.
        var hasPrize = state == FreeKickState.WON && FreeKickManager.Instance.GetRewards.Count > 0;
        if (hasPrize)
        {
            FreeKickManager.Instance.onFreeKickTimerUpdate.Add(HandleonFreeKickTimerUpdate);
            SetRewards();
            AudioController.PlaySFX(Sounds.Prize);
        }
        if (state == FreeKickState.MISSED)
        {
            // The reason comes from the scene's FlickAdvice, so there has to be one when a kick is
            // missed.
            _MissReason.SetText(Localization.Get(Scenes.FindFirst<FlickAdvice>().AfterMiss));
            AudioController.PlayVO(Sounds.MatchLoseVOs);
        }
        var isReady = state is FreeKickState.READY or FreeKickState.READY_TO_PLAY;
        _CenterObject.SetActive(state != FreeKickState.NONE);
        // The cover follows the centre object: off in NONE, on in the other states that get here.
        PauseGroup.Instance.Cover(_CenterObject.Active);
        _ReadyObject.SetActive(state == FreeKickState.READY);
        _ReadyToPlayObject.SetActive(state == FreeKickState.READY_TO_PLAY);
        _DetailObject.SetActive(isReady);
        // The icon follows the item that the scenario holds in the place of energy; anything but
        // cash or crowns is shown as lives.
        if (isReady) _EnergyPrize.SpriteName = Scenes.FindFirst<ScenarioLogic>().EnergyItem switch
        {
            CollectibleType.CASH_CURRENCY => _CashIconSprite,
            CollectibleType.GAME_CURRENCY => _CrownIconSprite,
            _ => _LivesIconSprite,
        };
        _WinObject.SetActive(state == FreeKickState.WON);
        _LoseObject.SetActive(state == FreeKickState.MISSED);
        // With a prize the player gets the table, the collect button and the next kick; without
        // one he gets the other pair. The back button follows the same choice, so it points at a
        // button that is switched on.
        foreach (var thing in new[] { _Table.Object, _CollectRewardsBtn, _NextFreeKickObject }) thing.SetActive(hasPrize);
        foreach (var thing in new[] { _NoPrize, _CloseBtn.Object }) thing.SetActive(!hasPrize);
        _BackButton = (hasPrize ? _CollectRewardsBtn : _CloseBtn.Object).Get<Button>();
        // The pattern takes in both states, so a replay is offered after a miss and after a goal
        // without a prize, but not beside a prize.
        _ReplayBtn.Object.SetActive(!hasPrize && state is FreeKickState.WON or FreeKickState.MISSED);
    }

    private void HandleonFreeKickTimerUpdate(double left) => _NextKickTimer.SetText(TellTime(left));

    private void SetRewards()
    {
        var rewards = FreeKickManager.Instance.GetRewards;
        _CashCollectWidget.Object.SetActive(false);
        _CoinCollectWidget.Object.SetActive(false);
        // Each prize is granted singly, and the sums are only for show. The list is cleared after
        // both have read it, and the save comes after the grants so that it includes them.
        rewards.ForEach(static prize => prize.Grant());
        Prize.AddUp(rewards).ForEach(Tell);
        rewards.Clear();
        UserData.Save();
        // The lines have been switched on or off by now, so the table can be laid out again.
        _Table.Reposition();
    }

    private void Tell(Prize prize)
    {
        // Crowns and energy share one line, cash and everything else the other; the sprite tells
        // them apart.
        var (line, sprite) = prize.Kind switch
        {
            ItemListType.CROWNS => (_CoinCollectWidget, _CrownIconSprite),
            ItemListType.ENERGY => (_CoinCollectWidget, _LivesIconSprite),
            ItemListType.CASH => (_CashCollectWidget, _CashIconSprite),
            _ => (_CashCollectWidget, _EquipmentSprite),
        };
        line.Object.SetActive(true);
        line.SetSprite(sprite);
        line.SetText(Utilities.GetNumInUSFormat(prize.Amount));
    }
}
