namespace Ostrelle.Game;

/// <summary>The free-kick game: each shot opens a card.</summary>
public sealed class CardMode : MatchMode
{
    public override bool HasCards => true;

    /// <summary>A single free kick has no jokers.</summary>
    public override bool KeepsSuspense => FreeKickManager.pIsMiniGame;

    public override bool HasOwnOpening => true;

    public override float? LastLook => 1;
}
