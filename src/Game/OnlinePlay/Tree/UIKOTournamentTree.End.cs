using System.Collections;

namespace Ostrelle.Game;

/// <summary>Who has played the final sees in the end what he has won.</summary>
public sealed partial class UIKOTournamentTree
{
    /// <summary>So long he reads before how the final has ended.</summary>
    private const float ResultTime = 1.2f;
    private const float PrizeTime = 1.4f;

    /// <summary>Lies over the tree.</summary>
    public SceneObject _End;
    public CountLabelAnimator _Prize;

    /// <summary>The champion with his cup.</summary>
    public SceneObject _WinnerAnim;
    public SceneObject _SecondPlace;

    private IEnumerator Celebrate()
    {
        var hasWon = Own.HasLocalWinner;
        yield return Wait.Seconds(ResultTime);
        ShowEnd(hasWon, hasWon ? arena._WinnerAmount : arena._RunnerUpAmount);
    }

    public void ShowEnd(bool hasWon, int prize)
    {
        _WinnerAnim.SetActive(hasWon);
        _SecondPlace.SetActive(!hasWon);
        _End.SetActive(true);
        _Prize.StartCountAnimation(new(prize, stringFormat: "+#,0"), PrizeTime);
        OfferWayOn(_Continue, true);
        if (hasWon) CrowdVoice.Celebrate();
    }
}
