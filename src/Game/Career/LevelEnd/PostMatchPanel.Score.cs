using System.Collections;

namespace Ostrelle.Game;

/// <summary>The score counts up, and the balls fill with it.</summary>
public sealed partial class PostMatchPanel
{
    private const float FirstPop = 0.3f;
    private const float PopEvery = 0.5f;
    private const float PopVolume = 0.6f;

    /// <summary>Each ball sounds so much higher than the one before it.</summary>
    private const float PitchStep = 0.12f;

    /// <summary>From the first to the third.</summary>
    public List<OnBalls> _OnBalls = [];

    public CountLabelAnimator countLabelAnimator;

    /// <summary>Seconds in which the score counts up.</summary>
    public float _AnimDuration = 3;

    /// <summary>Comes with the best score so far.</summary>
    public Label highScoreLabel;

    /// <summary>Flashes up when all balls are earned.</summary>
    public LevelCompletePanel _LevelCompletePanel;

    private BallFill fill;
    private int shownCount;
    private int fullBalls;

    protected override void OnPhysicsStep()
    {
        if (isRevealed && !countLabelAnimator.pHasFinished) FillBalls(countLabelAnimator.pCurrentCount);
    }

    private void EmptyBalls()
    {
        (fill, shownCount, fullBalls) = (new BallFill(QuestManager.Instance.GetBallRange() ?? [], Score, StageManager.CurrentMatchBalls), -1, 0);
        foreach (var ball in _OnBalls)
        {
            ball._Sprite.SpriteName = ball._OnSpriteName;
            ball.Fill(0);
            ball._BkgSprite.SpriteName = ball._OffSpriteName;
            ball._BkgSprite.Color = ball._OffBkgColor;
            ball._Effects.SetActive(false);
        }
    }

    private void HideScore() => (highScoreLabel.Alpha, countLabelAnimator.countLabel.Text) = (0, "0");

    /// <summary>Those that are earned come one after the other.</summary>
    private void PopBalls()
    {
        for (var i = 0; i < StageManager.CurrentMatchBalls && i < _OnBalls.Count; i++)
        {
            var delay = FirstPop + PopEvery * (i + 1);
            AudioController.PlaySFX("ScoreBallAppear", loop: false, "SFX", PopVolume, pitch: 1, delay);
            foreach (var tween in _OnBalls[i]._Object.GetAll<Tween>())
            {
                tween.StartDelay = delay;
                tween.ResetToBeginning();
                tween.Play(forward: true);
            }
        }
    }

    private void CountScore()
    {
        AudioController.PlaySFX(Sounds.SinglePlayerScoreFillUp, loop: true, "SFX", volume: 1, pitch: 1, delay: 0);
        countLabelAnimator.StartCountAnimation(new(Score, 0, "0000"), _AnimDuration, OnCounted);
    }

    private void FillBalls(int count)
    {
        if (count == shownCount) return;
        shownCount = count;
        for (var i = 0; i < fill.Balls && i < _OnBalls.Count; i++)
        {
            _OnBalls[i].Fill(fill.At(count, i));
            if (i == fullBalls && _OnBalls[i]._Sprite.FillAmount >= 1) CompleteNextBall();
        }
    }

    /// <summary>The stands rise with each of them.</summary>
    private void CompleteNextBall()
    {
        var ball = _OnBalls[fullBalls];
        ball._BkgSprite.Color = ball._OnBkgColor;
        ball._Effects.SetActive(true);
        ball._Sprite.Get<Anim3D>().Play("pop");
        AudioController.PlaySFX("Combo_Meter_Fill", loop: false, "SFX", volume: 1, 1 + PitchStep * fullBalls, delay: 0);
        CrowdMood.Celebrate(fullBalls + 1);
        if (++fullBalls == _OnBalls.Count) _LevelCompletePanel.UpdateText(Localization.Get("perfection"));
    }

    /// <summary>A count that the player has walked out of ends when the screen shows again: that is none of the new result.</summary>
    private void OnCounted()
    {
        if (!isRevealed) return;
        AudioController.Stop(Sounds.SinglePlayerScoreFillUp);
        FillBalls(Score);
        DropRewards();
        StartRoutine(TellOfBalls());
        if (!LevelRewards.IsRecord(Score)) return;
        highScoreLabel.Alpha = 1;
        GuiManager.PlayTweenArray(highScoreLabel.Object.GetAll<Tween>());
    }

    /// <summary>The player may do what he likes meanwhile: the words wait for what lies over the balls, and go as soon as something opens there.</summary>
    private IEnumerator TellOfBalls()
    {
        yield return Wait.Until(() => pCurrentExclusiveUI == this);
        TutorialManager.HandleOnPostMatchSuccess(StageManager.CurrentMatchType);
        yield return Wait.Until(static () => pCurrentExclusiveUI is not TutorialPanel);
        TutorialManager.FinishTutorial(TutorialManager.BallsLesson, sentEvent: true);
    }
}
