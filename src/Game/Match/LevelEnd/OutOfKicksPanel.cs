namespace Ostrelle.Game;

/// <summary>Offers more kicks or time when a level of one round is about to be lost.</summary>
public sealed class OutOfKicksPanel : PostMatchFailPanel
{
    /// <summary>The player has had enough.</summary>
    public static readonly Signal OnClose = new();

    /// <summary>Kicks or time have been granted.</summary>
    public static readonly Signal OnStartKicks = new();
}
