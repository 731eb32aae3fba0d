using System.Collections;

namespace Ostrelle.Game;

/// <summary>The way out: he walks off and has his picture taken. Nothing on it may hold the player up for long.</summary>
public sealed partial class LockerRoomLogic
{
    private const float PictureTime = 5;

    public enum BackButtonHandleType
    {
        Other, AllDone, Exit,
    }

    private string nextState;
    private bool isLeaving;

    /// <summary>What the next press on the home button does: settle the room, or leave it.</summary>
    [Runtime] public BackButtonHandleType backButtonHandle { get; private set; } = BackButtonHandleType.Exit;

    /// <summary>The player goes to a friend's match instead of the menu.</summary>
    public void OnAcceptingChallenge()
    {
        nextState = States.ChallengeFriends;
        if (backButtonHandle != BackButtonHandleType.Exit) HandleOnSelectOk();
        HandleOnSelectOk();
    }

    private void HandleOnSelectOk()
    {
        if (isLeaving) return;
        ForgetSlot();
        if (backButtonHandle == BackButtonHandleType.Exit)
        {
            isLeaving = true;
            RestoreParts();
            StopAllRoutines();
            FinishFace();
            ShowBall(false);
            lockerRoomCamera.ZoomCameraOut();
            panel.Hide(true);
            StartRoutine(MovePlayerOut());
            return;
        }
        currentArticle = panel._CurrentArticleType;
        mannequin.RestoreOldParts();
        panel.HidePanelContents(true);
        panel.DisableArticleNotification(panel._CurrentArticleType);
        panel.customJerseyPanel.SetCustomJerseyPanelOpen(false);
        backButtonHandle = BackButtonHandleType.Exit;
    }

    private void HandleOnCustomJerseyToggle(bool wasOpen)
    {
        if (isLeaving) return;
        if (wasOpen)
        {
            backButtonHandle = BackButtonHandleType.AllDone;
            currentArticle = panel._CurrentArticleType;
            lockerRoomCamera.ZoomCameraIn(panel._CurrentArticleType);
        }
        else
        {
            RestoreParts();
            currentArticle = null;
            backButtonHandle = BackButtonHandleType.Exit;
            lockerRoomCamera.ZoomCameraIn(lockerRoomCamera.customJerseyNode);
        }
        TurnAvatar(showsBack: !wasOpen);
    }

    private IEnumerator MovePlayerOut()
    {
        var avatar = PlayerModelAligner.Instance;
        TurnAvatar();
        avatar.PlayLockerRoomOutAnimation();
        yield return Wait.Seconds(PlayerModelAligner.GetClipLengthFor(avatar._LockerRoomOutClipName) * 0.75f);
        mResetDelayForSwipe = _ResetDelayForSwipe;
        UiLoadingCursor.Show(true);
        UtBehaviour.RunRoutine(PlayerIOManager.UserData.TakePlayerPic(force: true));
        var patience = Clock.RealTime + PictureTime;
        while (UserData.pIsTakingPicture && Clock.RealTime < patience) yield return null;
        avatar.Object.SetActive(false);
        UiLoadingCursor.Show(false);
        fsm.ChangeState(nextState);
    }
}
