/*
 * Supplies the single free kick's part of the game record that BeginVisit builds: the match to
 * begin, the offer, what a hit wins and the verdict. The offer waits for a click on its panel,
 * which starts the shot; a hit then fills GetRewards, and the end of the match sets WON or MISSED.
 * A replay begins a new match within the same visit.
 */
namespace Ostrelle.Game;

/// <summary>The single free kick at what floats before the goal.</summary>
public sealed partial class FreeKickManager
{
    /// <summary>What the free kick has won and nobody has credited yet.</summary>
    public List<Prize> GetRewards { get; } = [];

    public void HandleOnPlayFreeKickClicked() => BeginMatch(set._Matches);

    private void OfferFreeKick()
    {
        var isFirst = !freeKickTime.WasUsed;
        _FreeKickPanel.Show(true);
        pFreeKickState = isFirst ? FreeKickState.READY_TO_PLAY : FreeKickState.READY;
        _FreeKickPanel.SetDetailText(Localization.Get(isFirst ? "ready_to_go" : "watch_freekick_ad_desc"));
    }

    private void HandleReadyClick()
    {
        if (mFreeKickState is FreeKickState.READY or FreeKickState.READY_TO_PLAY) StartShot();
    }

    /// <summary>The single free kick once more.</summary>
    private void HandleOnReplayClicked()
    {
        if (mFreeKickState is not (FreeKickState.WON or FreeKickState.MISSED)) return;
        // BeginMatch clears isShotWanted, so StartShot has to come after it. The shot then waits
        // until the new stadium has loaded.
        HandleOnPlayFreeKickClicked();
        StartShot();
    }

    private void HitPrize(List<CollectibleRewards> rewards, CollectibleType kind, Vector3 place, SceneObject item)
    {
        // Leaves before mCollected is set, so a hit without rewards doesn't use up the shot.
        if (rewards is not { Count: > 0 }) return;
        mCollected = true;
        List<Prize> prizes = [.. CollectibleRewards.Read([Chance.Pick(rewards)])];
        GetRewards.AddRange(prizes.Where(static prize => prize.Kind is ItemListType.CROWNS or ItemListType.CASH or ItemListType.ENERGY or ItemListType.EQUIPMENT));
        // The prizes are already listed here, so a missing effect costs only the popup.
        if (set.GetEffect(kind) is not { } effect || !effect) return;
        if (effect.Clone(place, Quaternion.Identity).Get<ScoreParticles3D>() is { } popup && popup)
            popup.SetValues(prizes.Sum(static prize => prize.Amount), 0, "Baloon", null, repeatEffects: false, -1, freeKick: true);
    }

    private void JudgeFreeKick()
    {
        _FreeKickPanel.Show(true);
        pFreeKickState = Goal.goal ? FreeKickState.WON : FreeKickState.MISSED;
    }
}
