using System.Collections;

namespace Ostrelle.Game;

/// <summary>The tweens and clips that bring a panel in and out; counters tell when the last one has ended.</summary>
public partial class GuiPanel
{
    private readonly List<Tween> inTweens = [];
    private readonly List<Tween> outTweens = [];
    private readonly List<Anim3D> mAnims = [];
    private int tweenInCompleteCount;
    private int tweenOutCompleteCount;
    private int mAnimInCompleteCount;
    private int mAnimOutCompleteCount;

    /// <summary>The clips of the category In below the panel; -1 stands for none.</summary>
    private int mTotalAnimInCount;
    private int mTotalAnimOutCount;
    private bool mWasShown;

    /// <summary>Sets the panel's alpha over real seconds, after a delay in game time. Ends all other routines of the panel.</summary>
    public void Fade(float startAlpha, float endAlpha, float duration, float delay, Action onComplete)
    {
        StopAllRoutines();
        StartRoutine(FadeAlpha(startAlpha, endAlpha, duration, delay, onComplete));
    }

    public void Fade(float endAlpha, float duration, float delay, Action onComplete) =>
        Fade(drawPanel.Alpha, endAlpha, duration, delay, onComplete);

    /// <summary>Finds the clips anew: those on objects that are switched off don't count.</summary>
    protected virtual void CacheAnims()
    {
        mAnims.Clear();
        mAnims.AddRange(GetAllInChildren<Anim3D>());
        (mTotalAnimInCount, mTotalAnimOutCount) = (0, 0);
        foreach (var anim in mAnims)
        {
            if (!IsHeard(anim)) anim._OnAnimationDone.Add(OnAnimDone);
            foreach (var clip in anim._Anims)
                if (clip._Category == AnimBase.Category.In) mTotalAnimInCount++;
                else if (clip._Category == AnimBase.Category.Out) mTotalAnimOutCount++;
        }
        if (mTotalAnimInCount == 0) mTotalAnimInCount = -1;
        if (mTotalAnimOutCount == 0) mTotalAnimOutCount = -1;
    }

    /// <summary>A clip component below the panel has finished a clip.</summary>
    public virtual void OnAnimDone(Anim3D anim, string clipName)
    {
        if (IsSame(clipName, _InAnimName))
        {
            // A clip that runs on while the panel hides must not bring it back to life.
            if (currentState == State.AnimateOut || ++mAnimInCompleteCount != mTotalAnimInCount) return;
            DoShow();
            OnAnimInComplete();
            isInteractive = true;
            OnTweenInComplete.Raise();
        }
        else if (IsSame(clipName, _OutAnimName) && currentState == State.AnimateOut && ++mAnimOutCompleteCount == mTotalAnimOutCount) EndOutClips();
    }

    /// <summary>Sent by a clip component below the panel that goes.</summary>
    protected virtual void OnAnimDestroy(Anim3D anim) => mAnims.Remove(anim);

    private void CollectTweens()
    {
        foreach (var tween in GetAllInChildren<Tween>())
            if (tween.Group == inTweenGroup) Take(tween, inTweens, HandleTweenInComplete);
            else if (tween.Group == outTweenGroup) Take(tween, outTweens, HandleTweenOutComplete);
    }

    private static void Take(Tween tween, List<Tween> tweens, Action<object> onFinished)
    {
        tweens.Add(tween);
        tween.Finished.Add(onFinished);
        tween.Enabled = false;
    }

    private void ShowAtOnce()
    {
        tweenInCompleteCount = inTweens.Count;
        foreach (var tween in inTweens) tween.Sample(1, isFinished: true);
        if (DoShow()) return;
        isInteractive = true;
        OnDidShow.Raise(this);
    }

    /// <summary>Every tween shows its start at once, or the panel would flash up for a frame.</summary>
    private void AnimateIn()
    {
        currentState = State.AnimateIn;
        if (drawPanel) drawPanel.Arrive();
        (tweenInCompleteCount, mAnimInCompleteCount) = (0, 0);
        foreach (var tween in inTweens)
        {
            tween.Play(forward: true);
            // After a hide without animation it still stands at its end.
            if (isShown) tween.Sample(tween.Factor, isFinished: false);
            else tween.ResetToBeginning();
        }
        foreach (var anim in AnimsWith(_InAnimName)) anim.SilentPlay(_InAnimName);
    }

    private void HideAtOnce()
    {
        OnTweenOutComplete.Raise();
        currentState = State.Idle;
        Object.SetActive(false);
        OnDidHide.Raise(this);
        if (isShown && _DestroyOnHide) Object.Destroy();
    }

    private void AnimateOut()
    {
        currentState = State.AnimateOut;
        if (drawPanel && !_CanSetToExclusive) drawPanel.TakesTouches = false;
        (tweenOutCompleteCount, mAnimOutCompleteCount) = (0, 0);
        foreach (var tween in outTweens)
        {
            tween.ResetToBeginning();
            tween.Play(forward: true);
        }
        foreach (var anim in AnimsWith(_OutAnimName))
            if (anim.Object.Active) anim.SilentPlay(_OutAnimName);
            else mAnimOutCompleteCount++;
        // Nothing is left that could report an end.
        if (currentState == State.AnimateOut && outTweens.Count == 0 && mAnimOutCompleteCount == mTotalAnimOutCount) EndOutClips();
    }

    private List<Anim3D> AnimsWith(string clip) => mAnims.FindAll(anim => anim._Anims.Exists(known => known.IsNamed(clip)));

    /// <summary>Ends a running hide for a show that cuts in. The panel is needed, so it is not destroyed.</summary>
    private void EndHide()
    {
        foreach (var tween in outTweens) tween.Enabled = false;
        OnTweenOutComplete.Raise();
        LeaveScreen();
    }

    private void HandleTweenInComplete(object tween)
    {
        if (++tweenInCompleteCount != inTweens.Count) return;
        DoShow();
        isInteractive = true;
        OnTweenInComplete.Raise();
        if (mTotalAnimInCount < 1) OnAnimInComplete();
    }

    private void HandleTweenOutComplete(object tween)
    {
        if (++tweenOutCompleteCount != outTweens.Count) return;
        DoHide();
        OnTweenOutComplete.Raise();
        if (mTotalAnimOutCount < 1 && mWasShown) OnAnimOutComplete();
    }

    private void EndOutClips()
    {
        DoHide();
        OnAnimOutComplete();
        OnTweenOutComplete.Raise();
    }

    /// <summary>True when nothing is left to wait for, and the panel stands.</summary>
    private bool DoShow()
    {
        if (tweenInCompleteCount != inTweens.Count || (mTotalAnimInCount != -1 && mAnimInCompleteCount != mTotalAnimInCount)) return false;
        isInteractive = true;
        currentState = State.Idle;
        OnDidShow.Raise(this);
        return true;
    }

    private void DoHide()
    {
        if (tweenOutCompleteCount == outTweens.Count && (mTotalAnimOutCount == -1 || mAnimOutCompleteCount == mTotalAnimOutCount)) LeaveScreen();
        if (_DestroyOnHide) Object.Destroy();
    }

    private void LeaveScreen()
    {
        currentState = State.Idle;
        foreach (var tween in inTweens) tween.ResetToBeginning();
        activePanels.Remove(this);
        Object.SetActive(false);
        OnDidHide.Raise(this);
    }

    private IEnumerator FadeAlpha(float from, float to, float duration, float delay, Action onComplete)
    {
        if (delay > 0)
        {
            drawPanel.Alpha = from;
            yield return Wait.Seconds(delay);
        }
        var start = Clock.PreciseRealTime;
        while (true)
        {
            var t = duration > 0 ? (float)Math.Clamp((Clock.PreciseRealTime - start) / duration, 0, 1) : 1;
            drawPanel.Alpha = Maths.Lerp(from, to, t);
            if (t >= 1) break;
            yield return null;
        }
        if (from != to) onComplete?.Invoke();
    }

    private bool IsHeard(Anim3D anim) =>
        anim._OnAnimationDone.Contains(OnAnimDone) || anim._OnAnimationDone.Bound.Exists(bound => bound.Target == this && bound.Method == nameof(OnAnimDone));

    private static bool IsSame(string a, string b) => string.Equals(a, b, StringComparison.OrdinalIgnoreCase);
}
