namespace Ostrelle.Game;

/// <summary>Drives the state "ChallengeFriends", in which friends are chosen and played against.</summary>
public sealed class PlayWithFriendsLogic : StateBase
{
    public override void Init()
    {
        base.Init();
        FriendManager.pCanShowNotification = true;
        UiOneVsOnePostMatch.OnNewMatchButtonClicked.AddOnce(UiStageSelection.Leave);
    }

    public override void DeInit()
    {
        base.DeInit();
        UiOneVsOnePostMatch.OnNewMatchButtonClicked.Remove(UiStageSelection.Leave);
        PWFModeManager.pInstance.End();
    }
}
