/*
 * Turns the current level's cost, quest and earlier result into what the panel shows, each time
 * OnShown runs. ShowObjectives has to come before UpdateBalls, because it stores the score limits
 * in mBallRange that the balls are measured against. ShowBag comes before FitCard, which measures
 * the table after the bag's row has been switched on or off.
 */
using System.Globalization;

namespace Ostrelle.Game;

/// <summary>Fills the panel from the level's records.</summary>
public sealed partial class PreLevelPanel
{
    /// <summary>A ball begins to fill when the one before it is as good as full.</summary>
    private const float AlmostFull = 0.99f;

    private void ShowEnergy()
    {
        var cost = StageManager.Instance.GetLivesForAllRounds(Level);
        // The pattern rules out null, the second test asks the object itself whether it still
        // counts as there. Without energy data the cost is shown.
        var isUnlimited = PlayerIOManager.Energy is { } energy && energy && energy.pIsUnlimitedEnergyOn;
        _UnlimitedEnergyIcon.SetActive(isUnlimited);
        _LifeWidget.Object.SetActive(!isUnlimited);
        _LifeWidget.SetText(cost._LivesDeduction.ToString(CultureInfo.InvariantCulture));
        _LifeWidget.SetVisibility(cost._ReduceLivesOnLevelComplete);
    }

    private void ShowObjectives()
    {
        foreach (var row in _RoundUIData) row.Deactivate();
        var levels = StageManager.GetMatches();
        if (levels is null || Level >= levels.Length || !levels[Level]._QuestData || levels[Level]._QuestData.GetNumberOfRounds() == 0)
        {
            ZVDebug.LogError($"Quest data is null for stage :{StageManager.Instance.GetStageByIndex(Level)}");
            return;
        }
        var quest = levels[Level]._QuestData;
        mBallRange = quest._BallsScoreRange ?? [];
        var rounds = quest._RoundData;
        for (var i = 0; i < rounds.Count; i++)
        {
            // One round uses row 0; three rounds use rows 1, 2 and 3. A round without a row is
            // left out.
            var row = rounds.Count == 1 ? 0 : i + 1;
            if (row < _RoundUIData.Count) _RoundUIData[row].Show(rounds[i], _Icons);
        }
    }

    /// <summary>A ball that is still to be earned fills up with the score on the way to it.</summary>
    private void UpdateBalls()
    {
        var (record, before) = (Info, 0);
        for (var i = 0; i < _OnBalls.Count; i++)
        {
            var ball = _OnBalls[i];
            var isEarned = record?.matchBalls is { } earned && i < earned.Length && earned[i];
            ball._Sprite.SpriteName = ball._OnSpriteName;
            ball._BkgSprite.Color = isEarned ? ball._OnBkgColor : ball._OffBkgColor;
            ball._Effects.SetActive(isEarned);
            if (!isEarned) ball._BkgSprite.SpriteName = ball._OffSpriteName;
            // With limits 100, 300 and 600, a score of 200 and the first ball earned, the second
            // fills to (200 - 100) / (300 - 100) = 0.5, and the third gets no fill, as 0.5 is
            // below AlmostFull. The cap keeps an unearned ball from looking full, yet lets the
            // next one start.
            if (isEarned) ball.Fill(1);
            else if (i < mBallRange.Count && (i == 0 || _OnBalls[i - 1]._Sprite.FillAmount >= AlmostFull))
                ball.Fill(Math.Min(ShareOf(record?.highScore ?? 0, before, mBallRange[i]), AlmostFull));
            before = i < mBallRange.Count ? mBallRange[i] : before;
        }
        if (record?.matchBalls?.Contains(true) == true) ShuffleShots();
    }

    /// <summary>
    /// Equal limits would divide by zero, so there the share jumps: with both at 300, a score of
    /// 299 gives 0 and 300 gives 1.
    /// </summary>
    private static float ShareOf(float score, int from, int to) => to > from ? Math.Clamp((score - from) / (to - from), 0, 1) : score >= to ? 1 : 0;

    /// <summary>Who plays a level again gets its shots in another order.</summary>
    private static void ShuffleShots()
    {
        // Reorders the quest's own lists in place, at each showing of the panel and not only when
        // Play is pressed.
        foreach (var round in StageManager.GetMatch()._QuestData._RoundData) Utilities.ShuffleList(round._Scenarios);
    }

    private void ShowBag()
    {
        var hasBag = CareerStage.CanShowBagItem(Level);
        _BagTexture.Object.Parent.SetActive(hasBag);
        if (hasBag) _BagTexture.Texture = UIBagController.GetBagTextureFor(BagManager.GetSagaBagFor(Level + 1));
    }
}
