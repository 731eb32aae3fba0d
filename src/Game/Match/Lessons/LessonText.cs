/*
 * Turns a lesson's instructions key into the localized words for the player. The lesson's name
 * decides which single number or phrase goes into the text. That value is read from the current
 * round, match or card on each call, so nothing is cached here.
 */
using System.Globalization;

namespace Ostrelle.Game;

/// <summary>What a lesson says, with the numbers of the match that it speaks of.</summary>
internal static class LessonText
{
    public static string Of(Tutorial lesson)
    {
        if (string.IsNullOrEmpty(lesson.instructions)) return "";
        var text = Localization.Get(lesson.instructions);
        return Value(lesson.Name) is { } value ? string.Format(text, value) : text;
    }

    /// <summary>
    /// Null when the lesson isn't listed or its round, match or card is missing; the text then goes
    /// out unformatted, with any {0} still in it.
    /// </summary>
    private static string Value(string lesson)
    {
        var (round, match) = (QuestManager.CurrentRound, StageManager.matchStateData);
        // Goals still needed stop at 0: 3 wanted and 4 scored gives "0".
        return lesson switch
        {
            "TutorialObjective1" or "TutorialKeepGoing" when round is not null => Number(Math.Max(0, round.Goals - round.GetRoundGoals())),
            "TutorialKick" or "TutorialShowTime" when match is not null => Number(match.ScenariosPerMatch - match.currentScenario),
            "TutorialScore" when round is not null => Number(round.Score),
            "TutorialOutOfKicks" => Localization.Get(QuestManager.Instance.IsKickQuest() ? "kicks" : "time"),
            "TutorialMatchBallClickCompletion" => PointsFor(ball: 0),
            "TutorialMatchBallClickAccuracy" => PointsFor(ball: 1),
            "TutorialMatchBallClickScore" => PointsFor(ball: 2),
            "TutorialFKCardOpen" when FreeKickManager.Instance && FreeKickManager.Instance.pCurrentStageData is { } card => Prize(card),
            _ => null,
        };
    }

    private static string Prize(MiniGameStageData card) =>
        card.Type == CurrencyType.Bag ? Localization.Get("bag_" + card.SubType) : Money.Write(card.Reward, card.Type);

    /// <summary>
    /// Counts balls from 0; a missing or too short range gives null.
    /// </summary>
    private static string PointsFor(int ball) => QuestManager.Instance.GetBallRange() is { } range && ball < range.Count ? Number(range[ball]) : null;

    private static string Number(int value) => value.ToString(CultureInfo.CurrentCulture);
}
