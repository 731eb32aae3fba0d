namespace Ostrelle.Game;

/// <summary>Offers more kicks, or the round once more, when one round of several is about to be lost.</summary>
public sealed class UiRoundFail : PostMatchFailPanel
{
    public static readonly Signal OnGiveUp = new();
    public static readonly Signal OnRestartRound = new();

    /// <summary>Kicks or time have been granted.</summary>
    public static readonly Signal OnStartKicks = new();
}
