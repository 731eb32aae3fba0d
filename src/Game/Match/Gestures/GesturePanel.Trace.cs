/*
 * Carries a trace from its layout to the closing word, in steps that OnFrame picks by state.
 * LayOut copies a checkpoint for each point of the spline, DrawIn brings in the ribbon, Trace
 * watches finger and clock, and Finish takes the result. The checkpoints find their own hits in
 * the physics step, from the LastTouch that is set here. The field begun serves twice: DrawIn
 * counts from it, then restarts it for the time limit.
 */
namespace Ostrelle.Game;

/// <summary>From the first dot of the pattern to the word about the trace.</summary>
public sealed partial class GesturePanel
{
    /// <summary>How much of the pattern behind the finger goes in a frame.</summary>
    private const float FadeStep = 0.1f;

    private void LayOut()
    {
        // Shared by all checkpoints: a count left from the last pattern would keep the first one
        // from being hit.
        GesturePoint.activeIndex = 0;
        point.Object.SetActive(false);
        for (var i = 0; i < spline._Points.Count; i++)
        {
            var checkpoint = Utilities.AddChild(Object, point.Object).Get<GesturePoint>();
            checkpoint.Transform.LocalPosition = new Vector3(spline._Points[i], 0);
            checkpoint.Init(this, i);
            AudioController.PlaySFX("GestureTrackAppear");
            foreach (var tween in checkpoint.GetAllInChildren<Tween>(includeInactive: true))
            {
                // The third checkpoint (i = 2) waits 0.3 seconds, so they appear one after
                // another.
                tween.StartDelay = (i + 1) * DELAY_PER_ANIM;
                tween.ResetToBeginning();
            }
            checkpoint.Object.SetActive(true);
            _gesturePoints.Add(checkpoint);
        }
        meshMaker.Object.SetActive(true);
        meshMaker.Begin(spline);
        begun = Clock.Time;
        state = GesturePanelState.ANIMATING_SPLINE;
    }

    private void DrawIn()
    {
        var share = Math.Min(1, (Clock.Time - begun) / (_gesturePoints.Count * DELAY_PER_ANIM));
        meshMaker.Show(0, share);
        if (share < 1) return;
        begun = Clock.Time;
        state = GesturePanelState.ACCEPTING_INPUT;
    }

    private void Trace()
    {
        FollowFinger();
        // With two of five hit, the start of the ribbon moves on by 0.1 a frame until it has
        // reached 0.4.
        if (meshMaker.From < (float)HitCount / _gesturePoints.Count) meshMaker.Show(meshMaker.From + FadeStep, 1);
        // Asked before the clock, so a last hit still counts in the frame in which the time runs
        // out.
        if (AllHit) Finish();
        else if (Clock.Time - begun > TimeLimit)
        {
            OnTimeout.Raise();
            if (_broadcastEvent) OnGestureComplete.Raise(GetGestureResult());
            Finish();
        }
    }

    private void FollowFinger()
    {
        var isTouching = Input.Touches.Count > 0;
        if (isTouching)
        {
            var place = Transform.ToLocal(WidgetCamera.Current.Camera.ScreenToWorld(new Vector3(Input.Touches[0].Position, 0)));
            LastTouch = new Vector2(place.X, place.Y);
        }
        if (!fingerFollowFx) return;
        if (!isTouching)
        {
            if (fingerFollowFxClone) fingerFollowFxClone.Destroy();
            return;
        }
        if (!fingerFollowFxClone)
        {
            fingerFollowFxClone = Utilities.AddChild(Object, fingerFollowFx);
            fingerFollowFxClone.SetActive(true);
        }
        fingerFollowFxClone.Transform.LocalPosition = new Vector3(LastTouch, 0);
    }

    private void Finish()
    {
        // An empty range: the share of each dot is below 1, so the whole ribbon goes.
        meshMaker.Show(1, 1);
        result = GetGestureResult();
        state = GesturePanelState.ANIMATING_RESULT;
        word = GuiManager.ShowFeedbackLabel(Object, feedbackLabel, Localization.Get(result.percentComplete == 1 ? Done : TooLate));
        word.Get<Tween>().Finished.AddForNext(_ =>
        {
            if (_broadcastEvent) OnGestureComplete.Raise(result);
            Hide(true);
        });
    }
}
