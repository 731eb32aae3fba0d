namespace Ostrelle.Baker;

/// <summary>The words of level recipes and what the game calls the same things.</summary>
internal static class LevelWords
{
    public static readonly Dictionary<string, string> Kicks = new()
    {
        ["free"] = "FreeKick", ["volley"] = "HighVolley", ["header"] = "Header", ["bicycle"] = "BicycleKick", ["scissor"] = "ScissorKick",
        ["low"] = "LowVolley",
    };

    /// <summary>What a round can ask for, and where "QuestData.xml" says how much of it.</summary>
    public static readonly Dictionary<string, string> Counts = new() { ["goal"] = "Goals", ["point"] = "Score", ["star"] = "CollectStarsCount" };

    /// <summary>What it can ask the player to hit.</summary>
    public static readonly Dictionary<string, string> Targets = new()
    {
        ["board"] = "TARGET_BOARD", ["stud"] = "STUDS", ["bottle"] = "DRINK_BOTTLE",
    };

    /// <summary>What only does the player good.</summary>
    public static readonly Dictionary<string, string> Extras = new()
    {
        ["time5"] = "TIMER_5", ["time10"] = "TIMER_10", ["double"] = "MULTIPLIER_2X", ["triple"] = "MULTIPLIER_3X",
        ["points100"] = "SCORE_100", ["points500"] = "SCORE_500", ["points1000"] = "SCORE_1000",
        ["energy"] = "ENERGY", ["gold"] = "CASH_CURRENCY",
        ["fire"] = "BOOSTER_FIRE", ["ice"] = "BOOSTER_ICE", ["multi"] = "BOOSTER_MULTI",
    };

    /// <summary>What a gift box on the map can hold.</summary>
    public static readonly Dictionary<string, string> Gifts = new()
    {
        ["cash"] = "CROWNS", ["gold"] = "CASH", ["article"] = "EQUIPMENT",
    };

    public static readonly Dictionary<string, string> Defences = new() { ["easy"] = "EASY", ["medium"] = "MEDIUM", ["expert"] = "EXPERT" };
}
