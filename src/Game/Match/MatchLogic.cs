namespace Ostrelle.Game;

/// <summary>Runs a match from its first shot to its result.</summary>
public sealed class MatchLogic : BaseBehaviour
{
    /// <summary>The match's result has been submitted.</summary>
    public static readonly Signal OnMatchEnded = new();

    /// <summary>The stadium stands and the first shot has begun.</summary>
    public static readonly Signal StageLoaded = new();

    /// <summary>The match has been torn down.</summary>
    public static readonly Signal OnDeinit = new();

    /// <summary>True when the bonus shot at the end begins, false when it is over.</summary>
    public static readonly Signal<bool> OnClimaxActivated = new();

    /// <summary>Points that an item has brought for the next goal.</summary>
    public static int mScoreBonus;

    public static void SetScoreBonus(int inScoreBonus) => mScoreBonus = inScoreBonus;

    /// <summary>Whether the last shot may be taken again.</summary>
    public bool CanMulligan() => false;

    public void ActivateRetake(bool result) { }
}
