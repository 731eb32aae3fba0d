/*
 * Counts online matches in two separate records of the profile. In the first, _GameModeInfo holds
 * a GameMode per kind of match, and that holds a Tier per city, numbered by the Stage value as
 * int. GetModeInfo and GetTierInfo make missing entries, so even a method that only reads totals
 * can add empty ones to the profile. The second is a pair of dictionaries by city, for the number
 * of matches and the average score. The methods that add to a tier by mode save at once, while
 * UpdateMultiplayerAvgScore leaves its change to a later Save.
 */
namespace Ostrelle.Game;

/// <summary>Online matches by kind and city.</summary>
public sealed partial class UserData
{
    /// <summary>The record of a kind of match; a missing one is made.</summary>
    public GameMode GetModeInfo(GameType gameType)
    {
        var name = gameType.ToString();
        // FillGaps replaces a missing dictionary but not null values inside it, so a name stored
        // with null gets a new record here.
        if (!_GameModeInfo.TryGetValue(name, out var mode) || mode is null)
            _GameModeInfo[name] = mode = new GameMode { _GameType = gameType };
        return mode;
    }

    public GameMode.Tier GetTierInfoForMode(int tier, GameType gameType) => GetModeInfo(gameType).GetTierInfo(tier);

    public void AddTieredMatchesWonForMode(int tier, int count, GameType gameType)
    {
        GetTierInfoForMode(tier, gameType).AddWins(count);
        Save();
    }

    public void AddTieredMatchesLostForMode(int tier, int count, GameType gameType)
    {
        GetTierInfoForMode(tier, gameType).AddLose(count);
        Save();
    }

    public void AddTieredMatchesCompleatedForMode(int tier, int count, GameType gameType)
    {
        GetTierInfoForMode(tier, gameType).AddMatchesCompleated(count);
        Save();
    }

    public void AddTieredTotalMatchesForMode(int tier, int count, GameType gameType)
    {
        GetTierInfoForMode(tier, gameType).AddTotalMatches(count);
        Save();
    }

    public int GetTotalCompleatedMatchesForTier(int tierNo) =>
        Enum.GetValues<GameType>().Sum(type => GetTierInfoForMode(tierNo, type).TotalCompleated);

    public int GetPlayersTotalMatches() => CountMatches(Enum.GetValues<GameType>());

    /// <param name="inGameMode">The name of the application's state for the mode.</param>
    public int GetPlayersTotalMatchesForMode(string inGameMode) => CountMatches(OnlineMode.In(inGameMode).Select(static mode => mode.Game));

    /// <summary>Takes a result into the average of an arena and gives the new average.</summary>
    public int UpdateMultiplayerAvgScore(string inCity, int tierID, int inScore)
    {
        TotalMatchesPlayed[inCity] = TotalMatchesPlayed.GetValueOrDefault(inCity) + 1;
        // This already includes the new match, so the old average weighs matches - 1. With an
        // average of 10, a third match of 12 gives (12 + 20 + 1) / 3 = 11.
        var matches = GetTotalMatchesPlayedInTier(inCity);
        // Rounded down, it would sink by a point every fourth match.
        var average = matches < 2 ? inScore : (int)((inScore + (long)GetMultiplayerAvgScore(inCity) * (matches - 1) + matches / 2) / matches);
        return MultiplayerAvgScore[inCity] = average;
    }

    public int GetMultiplayerAvgScore(string inCity) => MultiplayerAvgScore.GetValueOrDefault(inCity);

    /// <summary>1 for an arena that was never played: callers divide by it.</summary>
    public int GetTotalMatchesPlayedInTier(string inCity) => TotalMatchesPlayed.GetValueOrDefault(inCity, 1);

    /// <summary>
    /// The Stage value serves as tier number, and matches under Career and FTUE stay out of the
    /// sum.
    /// </summary>
    private int CountMatches(IEnumerable<GameType> types) =>
        types.Sum(type => Enum.GetValues<Stage>()
            .Where(static city => city is not (Stage.Career or Stage.FTUE))
            .Sum(city => GetTierInfoForMode((int)city, type).TotalMatches));

    /// <summary>The player's matches of one kind.</summary>
    public class GameMode
    {
        public GameType _GameType;
        public List<Tier> _Tiers = [];

        public Tier GetTierInfo(int tier)
        {
            _Tiers ??= [];
            // The search reads every tier it passes, so it relies on FillGaps having removed null
            // ones from a loaded profile.
            var found = _Tiers.Find(known => known._mTierNo == tier);
            if (found is null) _Tiers.Add(found = new Tier { _mTierNo = tier });
            return found;
        }

        /// <summary>Those in one city.</summary>
        public class Tier
        {
            public int _mTierNo;
            public int _mTotalMatches;
            public int _mTotalMatchesCompleated;
            public int _mWins;
            public int _mMedalsWon;
            public GameType _mGameType;

            public int TierNo => _mTierNo;

            public int TotalWins => _mWins;

            public int TotalMatches => _mTotalMatches;

            public int TotalCompleated => _mTotalMatchesCompleated;

            public int MedalsWon => _mMedalsWon;

            public void AddWins(int count)
            {
                // A win counts as a match too, as a loss does: 3 wins and 2 losses make 5 in
                // _mTotalMatches. Calling AddTotalMatches for the same matches would count them
                // twice. Completed matches are counted apart from this.
                _mWins += count;
                _mTotalMatches += count;
            }

            public void AddLose(int count) => _mTotalMatches += count;

            public void AddMatchesCompleated(int count) => _mTotalMatchesCompleated += count;

            public void AddTotalMatches(int count) => _mTotalMatches += count;

            public void AddMedals(int inMedals) => _mMedalsWon += inMedals;

            public void ResetMedals() => _mMedalsWon = 0;
        }
    }
}
