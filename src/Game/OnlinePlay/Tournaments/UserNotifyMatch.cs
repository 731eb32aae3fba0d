namespace Ostrelle.Game;

/// <summary>The player's game has ended in a match, whether he has closed its window or not. He reads that he has lost it, where he can read: not while the game loads.</summary>
public sealed class UserNotifyMatch : UserNotify
{
    public override bool IsNews => true;

    public override bool CanShow() => UserData.pInstance.StakeInDoubt is { HasLeft: true };

    public override void Show() => MatchStake.TellWhoLeft();

    public override bool IsDone() => !CanShow() && !GuiManager.Instance.Popup.Object.Active;
}
