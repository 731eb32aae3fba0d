using System.Collections;

namespace Ostrelle.Game;

/// <summary>
/// The one way by which the player gets to open a bag. What is in it is his as soon as it is asked for; the screen only
/// shows it, so nothing is lost if that can't be loaded or the game is closed.
/// </summary>
public sealed class UIBagController : Component
{
    private const string ScreenPath = "uiopenbag.gpak/Panel - BagTap";

    public List<BagTextureInfo> _BagTextureInfo = [];

    private static UIBagController mInstance;

    /// <summary>Drawn, given and not yet seen; the first one is on the screen or on its way there.</summary>
    private readonly List<BagRewardsInfo> mBags = [];

    private bool mIsBagShowing;

    /// <summary>Whether a bag is on the screen or being loaded: another one that is asked for now is refused.</summary>
    public static bool pIsBagShowing => mInstance && mInstance.mIsBagShowing;

    public static int pQueueOfBagsLength => mInstance ? mInstance.mBags.Count : 0;

    public static string GetFormattedKey(string ruleKey, string bagId) => $"{ruleKey}_{bagId}";

    public static void ShowBagFor(string ruleKey, string bagId) => ProtectedShowBagFor(GetFormattedKey(ruleKey, bagId));

    /// <param name="bagKey">Made by <see cref="GetFormattedKey"/>.</param>
    public static void ProtectedShowBagFor(string bagKey)
    {
        if (!pIsBagShowing && bagKey.Split('_') is [var ruleKey, var bagId]) Give(bagId, BagManager.GetRewardsFor(ruleKey, bagId));
    }

    /// <summary>Sells a bag for hard currency and opens it. Nothing is charged while another one is on the screen.</summary>
    public static Purchase.Result Buy(string bagId, int price) =>
        pIsBagShowing || Offer(bagId, price) is not { } purchase ? Purchase.Result.Refused : purchase.Pay();

    /// <summary>A bag for hard currency that comes on the screen after the present one. None for a bag that would be empty.</summary>
    public static Purchase Offer(string bagId, int price) =>
        BagManager.GetRewardsFor(BagManager.Prob_RuleKey_Default, bagId) is { Count: > 0 } rewards
            ? new(Money.Gold, price, () => Give(bagId, rewards))
            : null;

    /// <summary>For rewards that were drawn elsewhere and not given yet.</summary>
    public static void LoadAndShowBagForRewards(string ruleKey, string bagId, List<BagManager.Reward> rewards)
    {
        if (!pIsBagShowing) Give(bagId, rewards);
    }

    public static void ShowBonusOpenBag()
    {
        if (BagManager.GetBonusDropBagID() is not { } bag)
        {
            ZVDebug.LogError("Bonus drop is null, couldn't award bag!!");
            return;
        }
        ShowBagFor(BagManager.Prob_RuleKey_Default, bag);
        BagManager.ResetBonusTimer();
    }

    public static void ShowSagaBagForLeve(int level)
    {
        if (level < 1) ZVDebug.LogError("[UIBagController] -> ERROR!!!, Cant fetch bag for imaginary level " + level);
        else ShowDrop(BagManager.GetSagaBagFor(level));
    }

    public static void ShowTierBagForMode(int tier, GameType game) => ShowDrop(BagManager.GetMultiplayerDrop(game.ToString(), tier)?.RewardBagID);

    /// <summary>Opens the bag that so many wins have just earned, if there is one.</summary>
    public static void ShowTierBagForWins(int tier, int wins, GameType game) =>
        ShowDrop(BagManager.GetMultiplayerBagForTierAndWins(BagManager.Prob_RuleKey_Default, game.ToString(), tier, wins).ID);

    /// <summary>Gives several bags at once and shows them one after the other, behind what is on the screen already.</summary>
    public static void ShowBags(List<QueueOfBags> bags)
    {
        foreach (var bag in bags) Give(bag._BagID, BagManager.GetRewardsFor(bag._RuleKey, bag._BagID));
    }

    public static Texture GetBagTextureFor(string bag) => Find(bag, static info => info._BagTexture, "Texture");

    public static Material Get3DBagMaterialFor(string bag) => Find(bag, static info => info._BagMaterial, "Material");

    public static Material GetSaga3DBagMaterialFor(string bag) => Find(bag, static info => info._SagaBagMaterial, "Material");

    protected override void OnWake() => mInstance = this;

    private static void ShowDrop(string bag)
    {
        if (!string.IsNullOrEmpty(bag)) ShowBagFor(BagManager.Prob_RuleKey_Default, bag);
    }

    /// <summary>The bag is in the queue before the player has what was in it: so the bars know that he hasn't seen it yet.</summary>
    private static void Give(string bag, List<BagManager.Reward> rewards)
    {
        if (mInstance) mInstance.mBags.Add(new(bag, rewards));
        BagManager.AwardPlayersReward(rewards);
        if (!mInstance) UiRewardsBagScreen.OnOpenBagPanelClosed.Raise(bag);
        else if (!mInstance.mIsBagShowing) mInstance.ShowNext();
    }

    private void ShowNext()
    {
        mIsBagShowing = true;
        var bag = mBags[0];
        if (bag._Rewards.Count == 0) ZVDebug.LogError("[UIOpenBagPanel] -> Failed to update rewards list because its null or no rewards present");
        if (bag._Rewards.Count == 0 || !GuiManager.HasInstance()) OnSeen(bag.ID);
        else
            GuiManager.Open<UiRewardsBagScreen>(ScreenPath, screen => screen.Fill(bag, OnSeen), name: "Panel - BagTap", onFailed: () => OnSeen(bag.ID));
    }

    /// <summary>Whoever hears of the end may ask for the next bag at once.</summary>
    private void OnSeen(string bag)
    {
        mBags.RemoveAt(0);
        mIsBagShowing = false;
        UiRewardsBagScreen.OnOpenBagPanelClosed.Raise(bag);
        StartRoutine(CheckForNextBagToOpen());
    }

    private IEnumerator CheckForNextBagToOpen()
    {
        yield return Wait.EndOfFrame;
        yield return Wait.EndOfFrame;
        if (mBags.Count > 0 && !mIsBagShowing) ShowNext();
    }

    private static T Find<T>(string bag, Func<BagTextureInfo, T> part, string kind) where T : EngineObject
    {
        var found = mInstance ? mInstance._BagTextureInfo.Find(info => info.ID == bag) : null;
        if (found is null) ZVDebug.LogError($"{kind} for bag {bag} is missing");
        return found is null ? null : part(found);
    }

    /// <summary>How a bag looks on pictures, on its stage and on the career's map.</summary>
    public sealed class BagTextureInfo
    {
        public string ID;
        public Texture _BagTexture;
        public Material _BagMaterial;
        public Material _SagaBagMaterial;
    }

    public sealed record BagRewardsInfo(string ID, List<BagManager.Reward> _Rewards);
}
