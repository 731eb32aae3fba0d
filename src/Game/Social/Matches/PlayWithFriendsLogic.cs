namespace Ostrelle.Game;

/// <summary>Drives the state "ChallengeFriends", in which friends are chosen and played against.</summary>
public sealed class PlayWithFriendsLogic : StateBase
{
    public override void Init()
    {
        base.Init();
        FriendManager.pCanShowNotification = true;
    }

    public override void DeInit()
    {
        base.DeInit();
        PWFModeManager.pInstance.End();
    }
}
