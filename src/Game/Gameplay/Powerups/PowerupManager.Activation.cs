/*
 * Turns a press or a grant by the game into a running effect, a retake or a visit to the store.
 * GetRefusal filters requests, Activate notes the request in fields and settles the payment, and
 * HandleOnPayment acts on the result. The fields carry a single request across the payment's
 * callbacks, so a later request overwrites an earlier one. All but the retake need Initialize to
 * have bound the shot first.
 */
using System.Collections;

namespace Ostrelle.Game;

public sealed partial class PowerupManager
{
    /// <summary>The place of the bonus shot's template: the retake before it has none.</summary>
    private const int BonusShotTemplate = 5;

    /// <summary>Seconds between a refused payment and the store.</summary>
    private const float StoreDelay = 0.5f;

    private const int ManyPowerups = 3;

    /// <summary>
    /// Written before the payment starts, since HandleOnPayment gets no type and reads it here.
    /// </summary>
    private PowerupType mCurrentPowerUpType = PowerupType.Undefined;
    private CurrencyType mCurrencyType;
    private int price;

    /// <summary>
    /// A career player uses up what he owns, then what he got for free, then pays; online, boosters were paid for before
    /// the match.
    /// </summary>
    public void HandlePowerUpButtonPressed(PowerupType type, int price)
    {
        // Comes before TakeFreeCharge, so a press outside an open round costs no charge.
        if (MatchLogic.Standing != RoundStanding.Open) return;
        if (MatchMode.Current.SellsPowerups)
            ActivatePowerup(type, price, BoosterManager.IsItemOwend(type) || TakeFreeCharge(type));
        else if (MatchMode.Current.HasPickedBoosters && (type == PowerupType.ComboBooster || HasCompletedApproachAnimation))
            ActivatePowerup(type, price, forceFree: true);
    }

    /// <summary>Binds the shot and activates, also after the kick: for what the game gives, not the player asks for.</summary>
    public static void ActivatePowerup(PowerupType type, bool forceFree, Transform ball, Transform origin, Vector3 goalPoint)
    {
        // Binding also turns purchasingEnabled back on, which lets GetRefusal pass after the kick.
        Initialize(ball, origin, goalPoint);
        ActivatePowerup(type, 0, forceFree);
    }

    public static void ActivatePowerup(PowerupType type, int price, bool forceFree)
    {
        // No reason means allowed, and also that Instance exists, so it can be used below without
        // a check.
        if (GetRefusal(type) is { } reason) ZVDebug.LogWarning(reason);
        else Instance.Activate(type, price, forceFree);
    }

    /// <summary>A passive booster has no effect on the ball: those whom it concerns hear of it.</summary>
    public static void ActivatePassiveBooster(PowerupType type) => OnPowerupActivated.Raise(type);

    /// <summary>The template of a powerup, or none.</summary>
    public static SceneObject FindTemplate(List<SceneObject> templates, PowerupType type)
    {
        // A name match wins over the order in the list; FindIndex gives -1 when there is none.
        var place = templates.FindIndex(template => template.Name == type.ToString());
        // Otherwise the enum's number is the place. With five unnamed templates, the bonus shot
        // asks for place 5, past the last place 4, and gets null.
        if (place < 0) place = type == PowerupType.BonusShot ? BonusShotTemplate : (int)type;
        return templates.ElementAtOrDefault(place);
    }

    public void OnPurchaseUiClosed() => OnOutOfCurrency.Raise(true);

    public IEnumerator PopupPurchasePanel(float delay)
    {
        yield return Wait.Seconds(delay);
        UiLoadingCursor.Show(false);
        OnOutOfCurrency.Raise(false);
        // The next shot would come, and the clock run on, behind the store.
        PauseManager.Pause();
        // Currency and price are read from the fields after the delay, so they are those of the
        // last paid request.
        PurchaseManager.Instance.ShowPurchaseUI(mCurrencyType, () =>
        {
            PauseManager.Unpause();
            OnPurchaseUiClosed();
        }, price);
    }

    /// <summary>A retake needs no ball that waits for its kick.</summary>
    private static string GetRefusal(PowerupType type) =>
        type == PowerupType.Retake ? (Instance && Instance.CanRetake ? null : "There is no shot to take again")
        : PowerupIsActive(type) ? type + "powerup already active"
        : !Instance || !Initialized ? "Powerup manager not initialized before use"
        : !PurchasingEnabled ? "Purchasing not enabled"
        : type != PowerupType.ComboBooster && !FindTemplate(Instance.powerupTemplates, type) ? $"{type} is missing in powerupTemplates"
        : null;

    /// <summary>
    /// Expects that GetRefusal has already let the type pass.
    /// </summary>
    private void Activate(PowerupType type, int price, bool isFree)
    {
        mCurrentPowerUpType = type;
        // Only while no effect is listed, so a second powerup in the same shot doesn't set up the
        // audio again; Clear ends it.
        if (activePowerups.Count == 0 && powerupAudio) powerupAudio.Init();
        // Free use skips the price lookup, so a type without a price can still be given.
        if (isFree) HandleOnPayment(isPaid: true, isFree: true);
        else if (BoosterManager.GetMinCostDetailsFor(type) is not { } cost) ZVDebug.LogWarning($"{type} has no price");
        else
        {
            (mCurrencyType, this.price) = (cost._CurrencyType, price);
            var purchase = new Purchase(mCurrencyType, price, () => HandleOnPayment(isPaid: true, isFree: false));
            // Only a lack of money is handled here; a paid purchase reports through the callback.
            if (purchase.Pay() == Purchase.Result.TooPoor) HandleOnPayment(isPaid: false, isFree: false);
        }
    }

    private bool CanRetake => _MatchLogic && _MatchLogic.CanMulligan();

    /// <summary>
    /// Also listens to _PurchaseBooster. What was paid for or cost a charge goes into unused, from
    /// which Clear gives it back unless a kick has emptied the list.
    /// </summary>
    private void HandleOnPayment(bool isPaid, bool isFree)
    {
        if (!isPaid) SendToStore();
        else if (mCurrentPowerUpType == PowerupType.Retake) Retake(isFree);
        else
        {
            // The combo booster has worked by now.
            if (mCurrentPowerUpType != PowerupType.ComboBooster && (!isFree || BoosterManager.CostsCharge(mCurrentPowerUpType))) unused.Add(mCurrentPowerUpType);
            Spawn(mCurrentPowerUpType);
            if (mCurrentPowerUpType != PowerupType.BonusShot) RecordUse(mCurrentPowerUpType, isFree);
            if (!MatchLogic.IsBonus && hud && hud.powerUpPanel) hud.powerUpPanel.UpdatePowerUpSlot();
        }
    }

    private void SendToStore()
    {
        // Without a currency there is nothing the store could offer for this request.
        if (mCurrencyType == CurrencyType.None) return;
        UiLoadingCursor.Show(true);
        StartRoutine(PopupPurchasePanel(StoreDelay));
    }

    private void Retake(bool isFree)
    {
        if (!CanRetake) return;
        _MatchLogic.ActivateRetake(true);
        RecordUse(PowerupType.Retake, isFree);
        if (!MatchLogic.IsBonus && hud && hud.mulliganPanel) hud.mulliganPanel.UpdateUI();
    }

    /// <summary>
    /// The combo booster has no template and gets no entry in activePowerups: it consists of the
    /// signal alone.
    /// </summary>
    private void Spawn(PowerupType type)
    {
        if (type == PowerupType.ComboBooster)
        {
            OnPowerupActivated.Raise(type);
            return;
        }
        var isBonus = type == PowerupType.BonusShot;
        var effect = FindTemplate(powerupTemplates, type).Clone(originObject.Position, originObject.Rotation).Get<PowerupEffect>();
        // Listed before the announcement, which counts the entries and whose listeners may ask
        // PowerupIsActive.
        activePowerups[type] = effect;
        if (!isBonus) Announce(type);
        // Comes after the signal, so listeners such as IceCube have reacted before the effect
        // starts.
        effect.Initialize(ball, originObject, lookAt);
    }

    private void Announce(PowerupType type)
    {
        StageManager.matchStateData?.matchScoreRecord.powerupsUsed.Add(type);
        // With two effects listed, the one just added makes three. A type counts once, and a bonus
        // shot's entry counts too, though it isn't announced itself.
        if (activePowerups.Count >= ManyPowerups) AchievementManager.Achieve(AchievementType.MultiplePowerups);
        ZVDebug.LogWarning("goal needs to \"StopTrackingMisses\" now. Listen to the OnPowerupActivated event");
        OnPowerupActivated.Raise(type);
    }

    /// <summary>
    /// Reports boosters that have a price entry. The amount is that entry's own, not the price
    /// passed in with the press; free use is sent as 0 and "FREE".
    /// </summary>
    private static void RecordUse(PowerupType type, bool isFree)
    {
        if (!BoosterManager.IsBooster(type) || BoosterManager.GetMinCostDetailsFor(type) is not { } cost) return;
        var names = ZVAnalyticEventsData.pInstance;
        ZVAnalyticsManager.SendCustomEvent(names._BoosterUseEvent, new Dictionary<string, object>
        {
            [names._BoosterID] = type.ToString(),
            [names._BoosterCost] = isFree ? 0 : cost._Amount,
            [names._BoosterCostType] = isFree ? "FREE" : cost._CurrencyType.ToString(),
        });
    }
}
