namespace Ostrelle.Game;

/// <summary>What an avatar is shown for.</summary>
public enum PositionMode
{
    SinglePlayer, LockerRoom, Home, PostMatch, FailMatch, PostChallenge, FailChallenge, ChallengeAcceptedFromLeft, ChallengeAcceptedFromRight, FTUE,
}
