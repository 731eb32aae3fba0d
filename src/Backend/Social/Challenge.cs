using System.Text.Encodings.Web;
using System.Text.Json;
using Ostrelle.Backend.Accounts;
using Ostrelle.Backend.Boards;
using Ostrelle.Backend.Protocol;
using Ostrelle.Backend.World;
using Ostrelle.Shared;

namespace Ostrelle.Backend.Social;

/// <summary>The game's own record of a challenge.</summary>
internal sealed record Challenge(
    string? ChallengerName, string? OpponentName, string? ChallengeOwnerCountry, long ChallengerScore, long OpponentScore, int BetAmount, int RewardAmount,
    Challenge.Match? MatchData, long ExpiryTime, string?[]? Receivers, string? ChallengeOwnerUUID, string? Challenger, string? ChallengeID,
    DateTime ChallengeExpiryTime, DateTime ChallengeCompletionTime, string? State, DateTime BuzzExpireTime)
{
    public const string Waiting = "Waiting";
    public const string Completed = "Completed";

    private const int MinutesToLookAtAnswers = 43_200;
    private const int MostShots = 100;

    /// <summary>From when he has accepted.</summary>
    public static readonly int MinutesToPlay = GameData.ReadNumber("ChallengeCompletionTime", 5);

    private static readonly int minutesToAnswer = GameData.ReadNumber("ChallengeExpiryTime", 1440);

    private static readonly JsonSerializerOptions options = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    /// <summary>Whether it is played for what its arena says, and can be played.</summary>
    private bool IsFair =>
        MatchData is { _Scenarios.Length: > 0 and <= MostShots } && Arenas.ForChallenge(MatchData._Stage) is { } arena
        && (BetAmount, RewardAmount) == (arena.Stake, arena.Prize) && arena.Allows(ChallengerScore);

    public string ToJson() => JsonSerializer.Serialize(this, options);

    /// <summary>What a player's friend is told of the match that the player has just played.</summary>
    public Challenge From(string player) => !IsFair
        ? throw new RefusedException(500, "There is no such match")
        : this with
        {
            ChallengerName = PlayerName.Shorten(ChallengerName),
            OpponentName = PlayerName.Shorten(OpponentName),
            ChallengeOwnerCountry = PlayerCard.Short(ChallengeOwnerCountry),
            OpponentScore = 0,
            ChallengeOwnerUUID = player,
            Challenger = player,
            ChallengeCompletionTime = default,
            ExpiryTime = minutesToAnswer,
        };

    /// <summary>What the owner is told. All but the friend's own doing comes from the challenge as it was kept.</summary>
    /// <param name="said">What the friend's game has sent. Who tells of a score that nobody can reach has lost.</param>
    public Challenge AnsweredBy(string friend, string owner, Challenge said, DateTime now) => this with
    {
        State = said.State,
        OpponentScore = said.State == Completed && Arenas.ForChallenge(MatchData!._Stage)?.Allows(said.OpponentScore) == true ? said.OpponentScore : 0,
        ChallengeCompletionTime = now.AddMinutes(MinutesToPlay),
        Challenger = friend,
        Receivers = [owner],
        ExpiryTime = MinutesToLookAtAnswers,
    };

    /// <summary>What the owner gets back from an invented player.</summary>
    public Challenge AnsweredBy(InventedPlayer player) => this with
    {
        State = Completed,
        OpponentScore = player.ScoreAgainst(ChallengerScore, ChallengeID!),
        Challenger = player.Id,
        Receivers = [Challenger],
        ExpiryTime = MinutesToLookAtAnswers,
    };

    /// <summary>The city, and the shots in their order.</summary>
    internal sealed record Match(int _Stage, Shot[]? _Scenarios);

    internal readonly record struct Shot(int MatchID, int ScenarioID);
}
