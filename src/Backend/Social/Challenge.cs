using System.Text.Encodings.Web;
using System.Text.Json;
using Ostrelle.Backend.World;

namespace Ostrelle.Backend.Social;

/// <summary>The game's own record of a challenge.</summary>
internal sealed record Challenge(
    string? ChallengerName, string? OpponentName, string? ChallengeOwnerCountry, long ChallengerScore, long OpponentScore, int BetAmount, int RewardAmount,
    JsonElement? MatchData, long ExpiryTime, string?[]? Receivers, string? ChallengeOwnerUUID, string? Challenger, string? ChallengeID,
    string? ChallengeExpiryTime, string? ChallengeCompletionTime, string? State, string? BuzzExpireTime)
{
    private const int MinutesToLookAtAnswers = 43_200;

    public static readonly JsonSerializerOptions Options = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    /// <summary>What the sender gets back from an invented player.</summary>
    public Challenge AnswerOf(InventedPlayer player) => this with
    {
        State = "Completed",
        OpponentScore = player.ScoreAgainst(ChallengerScore, ChallengeID!),
        Challenger = player.Id,
        Receivers = [Challenger],
        ExpiryTime = MinutesToLookAtAnswers,
    };
}
