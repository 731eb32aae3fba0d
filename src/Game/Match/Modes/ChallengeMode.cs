namespace Ostrelle.Game;

/// <summary>A blitz without a clock, shot by shot as whoever has set it says.</summary>
public sealed class ChallengeMode : MatchMode
{
    public override bool IsLed => true;

    public override MatchData FindMatch(int index) => StageManager.GetBlitzMatchData();

    public override int CountScore(MatchScoreRecord record) => Data.Persistent.challengeScore;
}
