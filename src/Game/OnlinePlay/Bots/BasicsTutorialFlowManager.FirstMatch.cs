namespace Ostrelle.Game;

/// <summary>
/// A player's first online match is against a bot that he can beat: easy shots, few points, no fee. He comes there from his first
/// shots, and goes on over the bag that he wins to the menu.
/// </summary>
public sealed partial class BasicsTutorialFlowManager
{
    /// <summary>The preference that says that the bag has been won and not been opened.</summary>
    private const string Bag = "FirstMatchBag";

    /// <summary>The bots whom the player has met since the game was started.</summary>
    private static readonly HashSet<string> known = [];

    /// <summary>What the bag looks like; in it is what new players need.</summary>
    public string _RewardBagIdvsBot = BagManager.BagID_Rare;

    /// <summary>What the bot is drawn from; all ends can come up but the highest score.</summary>
    public int _MinBotMedals = 5;
    public int _MaxBotMedals = 10;
    public int _MinBotKickRange = 10;
    public int _MaxBotKickRange = 13;
    public int _MinBotScoreRange = 120;
    public int _MaxBotScoreRange = 340;

    /// <summary>Until the lesson of that name is complete, the next match is the first.</summary>
    public static bool IsFirstMatchOver => TutorialManager.IsTutorialComplete(End);

    /// <summary>The player has come straight from his first shots, and has not seen the menu yet.</summary>
    public static bool IsLeading { get; set; }

    public static bool IsFirstBagDue => Preferences.Has(Bag);

    /// <summary>Gives the bag and shows it.</summary>
    public void OpenFirstBag()
    {
        Preferences.Delete(Bag);
        UIBagController.LoadAndShowBagForRewards(BagManager.Prob_RuleKey_Default, _RewardBagIdvsBot, BagManager.GetRewardsFor(BagManager.Prob_RuleKey_Default, "FTUE"));
    }

    /// <summary>The menus ask later how it went.</summary>
    public static void EndFirstMatch(bool hasWon)
    {
        if (IsFirstMatchOver) return;
        if (hasWon) Preferences.Set(Bag, 1);
        Data.Persistent.MarkTutorialComplete(End);
        Preferences.Set("PMSAFB", hasWon ? 1 : -1);
        Preferences.Save();
    }

    static partial void EnterFirstMatch(ref bool hasEntered)
    {
        hasEntered = ZVMultiplayerManager.pIsWithinReach;
        if (!hasEntered) return;
        IsLeading = true;
        GraskFSM.pInstance.ChangeState(States.OneVsOne);
        UiStageSelection.ChooseFirst();
    }

    public static List<MatchScenarioData> GetFTUEBotScenarios() =>
        ScenarioManager.pInstance ? ScenarioManager.pInstance.GetRandomEasyScenarios(Stage.Street) : null;

    /// <summary>Each name is given once: nobody meets the same man again, nor two of one name.</summary>
    public static string GetRandomBotName()
    {
        var strangers = HasInstance() ? Instance._BotInfo.FindAll(static bot => !known.Contains(bot._BotName)) : [];
        if (strangers.Count == 0) return "Halvek";
        var name = Chance.Pick(strangers)._BotName;
        known.Add(name);
        return name;
    }
}
