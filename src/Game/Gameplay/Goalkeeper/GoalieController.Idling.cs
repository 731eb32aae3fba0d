using System.Collections;

namespace Ostrelle.Game;

/// <summary>What he does until the kick: one of several ways of waiting, careful side steps, a dance when nothing happens.</summary>
public sealed partial class GoalieController
{
    /// <summary>So near to a post he stands still or steps away from it.</summary>
    private const float PostMargin = 1;

    /// <summary>The state machine leaves the side steps at this value.</summary>
    private const int NoMoreSteps = -2;

    public int _NumberOfIdleVariations = 4;

    /// <summary>Seconds without a kick until he gets bored.</summary>
    public float boredTime = 30;

    /// <summary>Seen from him: his right is the kicker's left.</summary>
    [Optional] public Transform _RightGoalPost;
    [Optional] public Transform _LeftGoalPost;

    private int mCurrentIdleVariation;
    private bool mDoSideStep;
    private bool _alreadyAchieveDance;

    private bool IsNearRightPost => _RightGoalPost && _RightGoalPost.Position.X - goalieBody.Transform.Position.X > -PostMargin;

    private bool IsNearLeftPost => _LeftGoalPost && _LeftGoalPost.Position.X - goalieBody.Transform.Position.X < PostMargin;

    private void PlayGoalieIdle()
    {
        // Two games that show the same shot move him on their own: by chance he would stand here in one and there in the other.
        mCurrentIdleVariation = MatchMode.Current.IsWatched ? 0 : Chance.Range(0, IsNearRightPost || IsNearLeftPost ? 2 : _NumberOfIdleVariations);
        if (mCurrentIdleVariation > 1 && TutorialManager.IsTutorialComplete("TutorialvsBot"))
        {
            PlaySideStepAnimations();
            return;
        }
        if (animator.GetInt("SideStep") != 0) animator.Set("SideStep", NoMoreSteps);
        animator.Set("IdleVariation", mCurrentIdleVariation);
    }

    private void PlaySideStepAnimations()
    {
        var direction = Chance.Range(0, 2) == 0 ? 1 : -1;
        animator.Set("IdleVariation", -1);
        animator.Set("SideStep", direction);
        mDoSideStep = true;
        StartRoutine(StepToAndFro(-direction));
    }

    private IEnumerator StepToAndFro(int next)
    {
        var forced = 0;
        while (mDoSideStep)
        {
            if (animator.NormalizedTime < 1)
            {
                yield return null;
                continue;
            }
            if (IsNearRightPost) (next, forced) = (-1, 2);
            else if (IsNearLeftPost) (next, forced) = (1, 2);
            animator.Set("SideStep", next);
            if (forced == 0) next = -next;
            else
            {
                animator.Play(next > 0 ? "Idle_SideStep_R" : "Idle_SideStep_L");
                forced--;
            }
            yield return null;
            yield return null;
        }
    }

    private void GetBored()
    {
        mDoSideStep = false;
        animator.Set("IdleVariation", -1);
        animator.Set("Bored", true);
        if (_alreadyAchieveDance) return;
        _alreadyAchieveDance = true;
        if (AchievementManager.GetAchievementData(AchievementType.DanceStyle) is not { Unlocked: true }) AchievementManager.Achieve(AchievementType.DanceStyle);
    }

    /// <summary>Back on his toes.</summary>
    private void StopIdling()
    {
        if (animator.IsIn("Idle_SideStep_L") || animator.IsIn("Idle_SideStep_R"))
        {
            animator.Set("SideStep", 0);
            animator.Trigger("Reset");
        }
        else if (animator.GetBool("Bored"))
        {
            animator.Set("Bored", false);
            animator.Set("IdleVariation", mCurrentIdleVariation);
        }
        mDoSideStep = false;
    }
}
