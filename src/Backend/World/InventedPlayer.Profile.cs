/*
 * Writes an invented player's card and his full profile as JSON. Both are worked out afresh from
 * his fixed properties and the given moment, through the same helpers, so for one moment they
 * agree on medals, cups and last visit. CountMatches supplies the matches, which do not change
 * with time, while medals, winnings and level scores do.
 */
using System.Text.Json.Nodes;
using Ostrelle.Backend.Accounts;
using Ostrelle.Backend.Boards;

namespace Ostrelle.Backend.World;

/// <summary>What other players are shown, in the form in which a game would have sent it.</summary>
public sealed partial record InventedPlayer
{
    private const int LevelsACity = 20;

    /// <summary>Looked in today, or yesterday evening.</summary>
    private DateTime LastSeen(DateTime now) => now - TimeFor(Day(now), 10, 20 * 60);

    internal string WriteCard(DateTime now)
    {
        // WriteProfile must ask with the same kind and number, or card and profile would tell of
        // different cups.
        var cups = CountMatches("cups", 40);
        return new PlayerCard
        {
            Id = Id, Name = Name, IsGuest = IsGuest, UsesAvatarPicture = true, BuddyCode = BuddyCode, Country = Country,
            TournamentsWon = cups.Won, TournamentsPlayed = cups.Played, Medals = Medals(now), LastCheckIn = PlayerCard.WriteTime(LastSeen(now)),
        }.ToJson();
    }

    internal string WriteProfile(DateTime now)
    {
        var (duels, cups, friendly) = (CountMatches("duels", 300), CountMatches("cups", 40), CountMatches("friendly", 60));
        var matches = duels.Played + cups.Played + friendly.Played;
        var (medals, levels) = (Medals(now), LevelScores(now));
        // Totals are built from the counts so that they fit together: TotalMedals is never below
        // CurrentMedals, and a streak, being a remainder of the wins, never exceeds them. A match
        // adds 2 to 6 goals, depending on Skill.
        return new JsonObject
        {
            ["UUID"] = Id, ["FBID"] = IsGuest ? null : Id, ["PlayerName"] = Name, ["BuddyCode"] = BuddyCode, ["Country"] = Country,
            ["UseAvatarPic"] = true, ["LastCheckinTime"] = PlayerCard.WriteTime(LastSeen(now)), ["Zone"] = Zone, ["TotalWinningsLB"] = Winnings(now),
            ["CurrentMedals"] = medals, ["TotalMedals"] = medals + 3 * matches, ["TotalGoals"] = CareerGoals(levels) + (int)(matches * (2 + 4 * Skill)),
            ["TotalOnevsXWon"] = duels.Won, ["TotalTournamentsWon"] = cups.Won, ["TotalPWFWon"] = friendly.Won,
            ["VsGlobalWinStreak"] = duels.Won % 5, ["TournamentWinStreak"] = cups.Won % 2, ["PWFWinStreak"] = friendly.Won % 3,
            ["TotalSCWinningsMM"] = Prize * (duels.Won + 4 * cups.Won), ["TotalSCWinningsFM"] = Prize * friendly.Won,
            ["_GameModeInfo"] = new JsonObject { ["OneVsOne"] = Mode(duels), ["TwoRounds"] = Mode(cups), ["WithFriends"] = Mode(friendly) },
            ["CustomizationData"] = Looks.Of(Id, IsWoman).Dress(),
            ["CareerProgress"] = new JsonArray([.. levels.Select(Level)]),
        }.ToJsonString();
    }

    private static JsonNode Mode((int Played, int Won) matches) => new JsonObject
    {
        ["_Tiers"] = new JsonArray(new JsonObject
        {
            ["_mTierNo"] = 0, ["_mTotalMatches"] = matches.Played, ["_mTotalMatchesCompleated"] = matches.Played, ["_mWins"] = matches.Won,
        }),
    };

    /// <summary>
    /// The first ball comes with any score, the second from 45% of the level's great score, the
    /// third from all of it: where that is 1000, 450 gives two. Stages count from 0, so index 20
    /// opens stage 1.
    /// </summary>
    private static JsonNode Level(int score, int index) => new JsonObject
    {
        ["highScore"] = score, ["matchBalls"] = new JsonArray(true, score >= 0.45 * Career.GreatScores[index], score >= Career.GreatScores[index]),
        ["matchID"] = index, ["stageID"] = index / LevelsACity, ["index"] = index,
    };

    /// <summary>
    /// The seed is Id and kind, so the same question always gets the same answer. At least one
    /// match is played, and a quarter to three quarters are won, rounded down. With most 40, Skill
    /// 0.5 and a chance of 0.5, he has played 21 and won 10.
    /// </summary>
    private (int Played, int Won) CountMatches(string kind, int most)
    {
        var played = 1 + (int)(most * Skill * (0.5 + new Chance(Id + kind).Next()));
        return (played, (int)(played * (0.25 + Skill / 2)));
    }
}
