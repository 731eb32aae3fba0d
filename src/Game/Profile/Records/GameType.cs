namespace Ostrelle.Game;

/// <summary>The kinds of online match; the profile stores their names.</summary>
public enum GameType
{
    OneVsOne = 0, OneVsThree = 1, TwoRounds = 2, ThreeRounds = 3, WithFriends = 4,
}
