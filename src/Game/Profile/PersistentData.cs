using System.Text.Json.Serialization;
using System.Xml.Serialization;

namespace Ostrelle.Game;

/// <summary>What stays on this device: flags and counters that don't travel with the profile.</summary>
public class PersistentData
{
    public enum UserTypes
    {
        none, user, facebook,
    }

    public string sampleData = "sample";
    public bool ofAge;
    public bool pastDue;
    public string username;
    public string password;
    public bool showDebugOverlays;
    public bool hardGoalies;
    public bool hasFinishedFTUE;
    public int numTimesEnteringTheHomeMenu;
    public string lastClothingAlert;
    public List<string> clothingHistory = [];

    /// <summary>Articles that the player has got and not seen yet.</summary>
    public List<Articles> _Articles = [];

    /// <summary>By level; all three lists have the same length.</summary>
    public List<int> _LevelAttempts = [];
    public List<int> _LevelSuccessAttempts = [];
    public List<int> _LevelFailedAttempts = [];
    public bool[] achievements = new bool[Enum.GetValues<AchievementType>().Length];
    public int adInterval = -1;
    public int currentAdInterval;
    [XmlIgnore, JsonIgnore] public int score;
    public int challengerScore;
    public int challengeScore;
    public int challengeCrownsDelta;
    public int articlesUnlockedSinceLastLockerRoomVisit;

    public UserTypes userType { get; set; }

    /// <summary>Tutorials are kept in the profile, so that they travel with it.</summary>
    public bool IsTutorialComplete(string tutorialName) => UserData.pInstance?.tutorialHistory.Contains(tutorialName) == true;

    public void MarkTutorialComplete(string tutorialName)
    {
        if (UserData.pInstance is not { } user || user.tutorialHistory.Contains(tutorialName)) return;
        user.tutorialHistory.Add(tutorialName);
        UserData.Save();
    }

    public int GetAttempts(int inLevelId) => inLevelId >= 0 && inLevelId < _LevelAttempts.Count ? _LevelAttempts[inLevelId] : 0;

    /// <summary>Counts a success of a level and gives the new number.</summary>
    public int GetSuccessAttempts(int inLevelID) => Count(_LevelSuccessAttempts, inLevelID);

    /// <summary>Counts a failure at a level and gives the new number.</summary>
    public int GetFailedAttempts(int inlevelID) => Count(_LevelFailedAttempts, inlevelID);

    private static int Count(List<int> counts, int level) => level >= 0 && level < counts.Count ? ++counts[level] : 0;

    public class Articles
    {
        public string _ArticleType;
        public string _ArticleID;
    }
}
