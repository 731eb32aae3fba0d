namespace Ostrelle.Game;

/// <summary>Reads "QuestData.xml" and binds what it says to the levels.</summary>
public sealed partial class QuestManager
{
    private const string QuestFile = "QuestData.xml";

    /// <summary>The preference that asks for a copy of the file elsewhere; the setting of the same name says where.</summary>
    private const string CopyKey = "s3";

    private static readonly DataFile<QuestData> shippedFile =
        new(QuestFile, "Failed to load the quest data xml{0}", "Failed to deserialize QuestData xml : {1}", isVital: true);

    private QuestData copy;
    private bool waitsForCopy;

    private QuestData mQuestData => copy ?? shippedFile.Record;

    public override bool IsReady() => mQuestData is not null && !waitsForCopy;

    /// <summary>What a level asks for, by its number, counted from 1.</summary>
    public ZVQuest GetXMLQuestData(int inMatchID) => mQuestData?._ZVQuest.Find(quest => quest._MatchID == inMatchID);

    /// <summary>The level being played.</summary>
    public ZVQuestData GetXMLQuestData() => mCurrentQuestData;

    public int GetTotalQuestMatches() => mQuestData?._ZVQuest.Count ?? 0;

    public List<int> GetBallRange() => mCurrentQuestData ? mCurrentQuestData._BallsScoreRange : null;

    public List<int> GetBallRange(int inMatchID) => GetXMLQuestData(inMatchID)?._BallRange;

    public string GetBundlePathByType(CollectibleType inType)
    {
        if (inType == CollectibleType.NONE)
        {
            ZVDebug.LogError("Bundle path cannot be returned for NONE type", Mask.Gameplay);
            return "";
        }
        return FindPath(inType)?._BundlePath ?? Complain("Cannot find bundle path");
    }

    public string GetIconPath(CollectibleType inType) => FindPath(inType)?._IconPath ?? Complain("Cannot find icon path");

    private QuestItemBundlePath FindPath(CollectibleType type) => _BundlePaths.Find(path => path._Type == type);

    private static string Complain(string message)
    {
        ZVDebug.LogError(message, Mask.Gameplay);
        return "";
    }

    private void Load()
    {
        shippedFile.OnSettled.AddOnce(OnFileRead);
        shippedFile.Load();
        if (!Preferences.Has(CopyKey) || GameDataConfig.GetString(CopyKey, "") is not { Length: > 0 } address) return;
        waitsForCopy = true;
        // Without a copy that can be read, the shipped file holds.
        ResourceManager.LoadRaw<string>(address, text =>
        {
            if (IsDestroyed) return;
            if (text is not null) copy = Utilities.DeserializeFromXml<QuestData>(text);
            else ZVDebug.LogError("Failed to load the quest data xml" + address);
            waitsForCopy = false;
        });
    }

    /// <summary>A new version may come while the levels are in use.</summary>
    private void OnFileRead() => OnLevelReady(ResourceManager.pCurrentLevel);

    private void OnLevelReady(string inLevel)
    {
        if (inLevel != "Main" || StageManager.GetMatches(Stage.Career) is not { } levels) return;
        for (var i = 0; i < levels.Length; i++)
            if (levels[i]._QuestData && GetXMLQuestData(i + 1) is { } quest) Bind(levels[i]._QuestData, quest);
    }

    private static void Bind(ZVQuestData level, ZVQuest quest)
    {
        var rounds = level.GetNumberOfRounds();
        for (var i = 0; i < quest._QuestRoundData.Count; i++)
            if (i < rounds) level._RoundData[i].SetRoudData(quest._QuestRoundData[i]);
            else ZVDebug.LogError($"Match # :{quest._MatchID} :: {i}, Message : The level has only {rounds} rounds.");
        if (rounds > 0) level.SetXMLQuestData(quest);
    }
}
