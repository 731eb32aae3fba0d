using System.Collections;

namespace Ostrelle.Game;

/// <summary>The way out: he walks off and has his picture taken. Nothing on it may hold the player up for long.</summary>
public sealed partial class LockerRoomLogic
{
    private const float PictureTime = 5;
    private const float CoverTime = 0.25f;

    /// <summary>A shorter wait needs no sign.</summary>
    private const float Unnoticed = 0.7f;

    private string nextState;
    private bool isLeaving;
    private SceneObject cover;

    /// <summary>The player goes elsewhere, such as to a friend's match, instead of the menu.</summary>
    public void LeaveFor(string state)
    {
        nextState = state;
        HandleOnSelectOk();
    }

    /// <summary>What is written on the shirt just now stays there also for whoever closes the game.</summary>
    protected override void OnQuitting()
    {
        if (isRunning && !isLeaving) KeepJersey();
    }

    private void HandleOnSelectOk()
    {
        if (isLeaving || !isRunning) return;
        isLeaving = true;
        GuiManager.BeginLeaving(this);
        ForgetSlot();
        RestoreParts();
        StopAllRoutines();
        FinishFace();
        KeepJersey();
        lockerRoomCamera.ZoomCameraOut();
        panel.Hide(true);
        StartRoutine(MovePlayerOut());
    }

    /// <summary>A colour that is only being looked at must not be saved.</summary>
    private static void KeepJersey()
    {
        GuiManager.Instance.CancelPurchaseConfirmation();
        JerseyManager.Instance.SaveToDatabase();
    }

    /// <summary>He turns his back, and then is shown as before, in the outfit that he was trying on.</summary>
    private void HandleOnCustomJerseyToggle(bool wasOpen)
    {
        if (isLeaving) return;
        RestoreParts();
        swipeRotator.TurnTo(Home);
        PlayerModelAligner.Instance.WarmUpInLockerRoom(wasOpen);
        currentArticle = wasOpen ? panel._CurrentArticleType : null;
        if (!wasOpen) lockerRoomCamera.ZoomCameraIn(lockerRoomCamera.customJerseyNode);
        else if (!panel.btnSelectOutfits.Value) lockerRoomCamera.ZoomCameraIn(panel._CurrentArticleType);
        else
        {
            lockerRoomCamera.ZoomCameraOut();
            if (mCurrentSlot && !mCurrentSlot.IsOwned) UpdateMannequinItem(mCurrentSlot);
        }
    }

    /// <summary>
    /// The evening that stands behind the menus comes first, or the room would be cut off. The screen has gone, so it hangs beside it, and
    /// fades in from nothing: for its next show the screen had left it as it was.
    /// </summary>
    private IEnumerator CoverRoom()
    {
        cover = panel._Evening;
        cover.SetParent(panel.Object.Parent, keepWorldPose: false);
        cover.Get<Widget>().Alpha = 0;
        FadeTween.Begin(cover, CoverTime, 1);
        yield return Wait.RealSeconds(CoverTime);
    }

    private IEnumerator MovePlayerOut()
    {
        var avatar = PlayerModelAligner.Instance;
        TurnAvatar();
        avatar.PlayLockerRoomOutAnimation();
        yield return Wait.Seconds(PlayerModelAligner.GetClipLengthFor(avatar._LockerRoomOutClipName) * 0.75f);
        yield return CoverRoom();
        UtBehaviour.RunRoutine(PlayerIOManager.UserData.TakePlayerPic(force: true));
        var patience = Clock.RealTime + PictureTime;
        while (UserData.pIsTakingPicture && Clock.RealTime < patience)
        {
            if (Clock.RealTime > patience - PictureTime + Unnoticed) UiLoadingCursor.Show(true, this);
            yield return null;
        }
        avatar.Object.SetActive(false);
        fsm.ChangeState(nextState);
    }
}
