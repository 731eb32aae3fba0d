using System.Collections;

namespace Ostrelle.Game;

/// <summary>A few seconds before an online match, in which the player picks the boosters that he takes along.</summary>
public sealed class InGameSelectingBoosterPanel : GuiPanel
{
    private const float Pause = 0.1f;

    /// <summary>What was picked for this match.</summary>
    public static List<BoosterRuleSet> mSelectedBoosters = [];

    /// <summary>The player wants to go on at once.</summary>
    public Action OnSkipBoosterSelection;

    public SelectBoosterTemplate _BoosterTemplatePrefab;
    public Label _PickDuration;
    public Grid _Grid;
    public Button _SkipBtn;

    /// <summary>The order in which the match gets what was picked.</summary>
    public List<PowerupType> _BoostersOrder = [];
    [Clips("Show", "Out")] public Anim3D _InSufficientFundObj;
    public float _InSufficientFundObjMessageWaitTime = 2.5f;

    private float mWaitTimeForBoosterSelection;
    private float mInSufficientFundObjMessageWaitTime;

    public static List<BoosterRuleSet> pSelectedBoosters => mSelectedBoosters;

    /// <summary>The match waits.</summary>
    public static bool pIsShowing { get; private set; }

    /// <summary>Bound to a booster. Nothing is used up before the match.</summary>
    public void Pick(SelectBoosterTemplate row)
    {
        if (!isShown || row.IsPicked) return;
        if (row.Price is { } price && PurchaseBoosterPopup.Buy(row.Rule, price) != Purchase.Result.Paid)
        {
            SayTooPoor();
            return;
        }
        if (GetSound(row.Rule._Type) is { } sound) AudioController.PlaySFX(sound);
        row.UpdateTemplateOnEquip();
        mSelectedBoosters.Add(row.Rule);
    }

    /// <summary>Bound to the skip button.</summary>
    public void OnSkip()
    {
        if (!isShown) return;
        Leave();
        OnSkipBoosterSelection?.Invoke();
    }

    protected override void OnShown()
    {
        base.OnShown();
        mSelectedBoosters.Clear();
        _InSufficientFundObj.Object.SetActive(false);
        foreach (var row in _Grid.Object.Children.ToArray()) row.DestroyNow();
        foreach (var rule in BoosterManager.GetRulesList() ?? [])
        {
            if (rule._ForSagaMode) continue;
            var row = Utilities.AddChild(_Grid.Object, _BoosterTemplatePrefab.Object);
            row.Get<SelectBoosterTemplate>().UpdateTemplate(rule, BoosterManager.IsItemOwend(rule._Type) ? null : BoosterManager.GetMinCostDetailsFor(rule._Type));
            row.SetActive(true);
        }
        mWaitTimeForBoosterSelection = BoosterManager.pEquipBoosterTimeout;
        _PickDuration.Text = ((int)mWaitTimeForBoosterSelection).ToString();
        pIsShowing = true;
    }

    protected override void OnAnimInComplete()
    {
        base.OnAnimInComplete();
        StartRoutine(CountDown());
    }

    protected override void OnAnimOutComplete()
    {
        base.OnAnimOutComplete();
        pIsShowing = false;
    }

    /// <summary>A match must not wait for a panel that has gone in whatever way.</summary>
    protected override void OnRemoved()
    {
        base.OnRemoved();
        pIsShowing = false;
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (mInSufficientFundObjMessageWaitTime > 0 && (mInSufficientFundObjMessageWaitTime -= Clock.Delta) <= 0) _InSufficientFundObj.Play(Anim3D.OutAnim);
    }

    private IEnumerator CountDown()
    {
        yield return Wait.Seconds(Pause);
        for (var shown = -1; isShown && mWaitTimeForBoosterSelection > 0; mWaitTimeForBoosterSelection -= Clock.Delta)
        {
            if ((int)mWaitTimeForBoosterSelection is var seconds && seconds != shown) _PickDuration.Text = (shown = seconds).ToString();
            yield return null;
        }
        if (isShown) Leave();
    }

    /// <summary>Kinds without a place in the order come first.</summary>
    private void Leave()
    {
        mSelectedBoosters = [.. mSelectedBoosters.OrderBy(booster => _BoostersOrder.IndexOf(booster._Type))];
        Hide(true);
    }

    private void SayTooPoor()
    {
        mInSufficientFundObjMessageWaitTime = _InSufficientFundObjMessageWaitTime;
        _InSufficientFundObj.Object.SetActive(true);
        _InSufficientFundObj.Play("Show");
    }

    private static string GetSound(PowerupType type) => type switch
    {
        PowerupType.FireBall => Sounds.SelectingFireBooster,
        PowerupType.FreezeBall => Sounds.SelectingIceBooster,
        PowerupType.MultiBall => Sounds.SelectingMultiBooster,
        PowerupType.ComboBooster => Sounds.SelectingComboBooster,
        _ => null,
    };
}
