using System.Collections;

namespace Ostrelle.Game;

/// <summary>
/// The way to an arena's next bag. After a win it rises from its card, fills up, and brings the bag when it is full. The
/// medals are spent in the moment in which the bag is given: who leaves earlier finds both when he comes back.
/// </summary>
public sealed class UiStageBagProgressScreen : Component
{
    public Label _ProgressLbl;
    public ProgressBar _ProgressTweener;
    public TextureWidget _BagTexture;
    [Clips("Show", "Hide")] public Anim3D _BagAnim;

    /// <summary>Says what is missing, if the player asks.</summary>
    public Label _BagToolTipText;

    /// <summary>So long the result is read.</summary>
    public float _BagScreenWaitDuration = 2;
    public float _FillDuration = 2;

    /// <summary>What the bar shows.</summary>
    private int mCurrentMedals;
    private int needed;

    public void Refresh(string state, int tier, GameType game)
    {
        needed = MedalSystemManager.GetRequiredAmountToUnlockBagForTier(tier, game);
        _BagTexture.Texture = UIBagController.GetBagTextureFor(BagManager.GetMultiplayerDrop(game.ToString(), tier)?.RewardBagID);
        var won = MedalSystemManager.GetAmountWonForState(state, tier);
        _BagToolTipText.Text = string.Format(Localization.Get("win_to_unlock_bag"), needed - won);
        Write(won);
    }

    /// <summary>A routine that ends when the bar lies on its card again.</summary>
    public IEnumerator ShowProgress(string state, int tier, GameType game)
    {
        var won = MedalSystemManager.GetTotalAmountWonForState(state, tier);
        Write(Math.Min(mCurrentMedals, Math.Max(0, won - MedalSystemManager.GetAmountOnWinForMode(game, tier))));
        yield return Play("Show");
        yield return Fill(won);
        while (MedalSystemManager.IsBagDueForState(state, tier))
        {
            AudioController.PlaySFX(Sounds.BagMeterHitsTop);
            yield return Open(state, tier, game);
            Write(0);
            yield return Fill(MedalSystemManager.GetTotalAmountWonForState(state, tier));
        }
        yield return Wait.Seconds(_BagScreenWaitDuration);
        yield return Play("Hide");
    }

    /// <summary>The first match fills a bag by itself.</summary>
    public IEnumerator ShowFirst()
    {
        Write(0);
        yield return Play("Show");
        yield return Fill(needed);
        AudioController.PlaySFX(Sounds.BagMeterHitsTop);
        yield return WaitForRoom();
        BasicsTutorialFlowManager.Instance.OpenFirstBag();
        yield return WaitForRoom();
    }

    /// <summary>Puts the bar back on its card at once.</summary>
    public void End()
    {
        AudioController.Stop(Sounds.BagMeterFillingLoop);
        _BagAnim.StopAndResetToEnd("Hide");
    }

    private static IEnumerator Open(string state, int tier, GameType game)
    {
        yield return WaitForRoom();
        if (MedalSystemManager.CanRewardBagForState(state, tier)) UIBagController.ShowTierBagForMode(tier, game);
        Report(state, tier, game);
        yield return WaitForRoom();
    }

    /// <summary>One bag may be offered after another, and over what the player has just opened from the bar above there is no room for any.</summary>
    private static IEnumerator WaitForRoom()
    {
        while (UIBagController.pIsBagShowing || UIBagController.pQueueOfBagsLength > 0 || GuiManager.IsOpening || Takeover.IsAny || GuiPanel._ExclusiveCount > 0) yield return null;
    }

    private static void Report(string state, int tier, GameType game)
    {
        var names = ZVAnalyticEventsData.pInstance;
        ZVAnalyticsManager.SendCustomEvent(names._BagCollected_Event, new Dictionary<string, object>
        {
            [names._GameType_Params] = game.ToString(),
            [names._Tier_Selected_Params] = ((Stage)tier).ToString().ToUpperInvariant(),
            [names._GameMode_Params] = state == States.KOTournament ? "tournaments" : "vs_global",
            [names._Bag_Type_Params] = BagManager.GetMultiplayerDrop(game.ToString(), tier)?.RewardBagID,
        });
    }

    private IEnumerator Play(string clip)
    {
        _BagAnim.Play(clip);
        while (_BagAnim.IsPlaying(clip)) yield return null;
    }

    /// <summary>A long way takes longer.</summary>
    private IEnumerator Fill(int won)
    {
        var (from, to) = (mCurrentMedals, Math.Min(won, needed));
        if (to <= from) yield break;
        var duration = _FillDuration + Math.Max(0, to - from - 10) / 10f;
        AudioController.PlaySFX(Sounds.BagMeterFillingLoop);
        for (var time = 0f; time < duration; time += Clock.Delta)
        {
            Write(from + (to - from) * time / duration);
            yield return null;
        }
        AudioController.Stop(Sounds.BagMeterFillingLoop);
        Write(to);
    }

    private void Write(float medals)
    {
        _ProgressTweener.Value = needed > 0 ? medals / needed : 0;
        if ((int)medals == mCurrentMedals && _ProgressLbl.Text.Length > 0) return;
        mCurrentMedals = (int)medals;
        _ProgressLbl.Text = $"{mCurrentMedals}/{needed}";
    }
}
