namespace Ostrelle.Game;

/// <summary>How a round stands. Whatever sells, pauses or gives up asks for it first.</summary>
public enum RoundStanding
{
    /// <summary>More kicks can come.</summary>
    Open,

    /// <summary>The last kick is taken, or the time is up: only an offer or another try brings more.</summary>
    Closed,

    /// <summary>It leads on to its result, whatever is pressed.</summary>
    Won,
}
