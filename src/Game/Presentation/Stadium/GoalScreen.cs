using System.Collections;

namespace Ostrelle.Game;

/// <summary>The big screen of a stadium shows each goal, and turns its usual pages for the rest of the time.</summary>
public sealed class GoalScreen : Component
{
    private const float GoalTime = 4;

    /// <summary>The pages of a goal, in the sheet of the <see cref="PageFlip"/> beside it.</summary>
    public int[] _Goal = [];

    private PageFlip pages;
    private int[] usual;
    private Routine showing;

    protected override void OnBegin()
    {
        pages = Get<PageFlip>();
        usual = pages._Sequence;
        Goal.OnCheer.Add(HandleOnCheer);
    }

    private void HandleOnCheer()
    {
        StopRoutine(showing);
        showing = StartRoutine(Show());
    }

    private IEnumerator Show()
    {
        Turn(_Goal);
        yield return Wait.Seconds(GoalTime);
        Turn(usual);
    }

    private void Turn(int[] sequence)
    {
        pages._Sequence = sequence;
        pages.PlayAnim(pages._Speed);
    }
}
