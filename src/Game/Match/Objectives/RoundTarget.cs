namespace Ostrelle.Game;

/// <summary>One of the things that a round asks for. Each sort is a class below that says how the player reaches it, and how screens show it.</summary>
/// <param name="task">Key of the text that tells what to do, where the round asks for nothing else.</param>
/// <param name="label">Key of a short one, for a place beside others.</param>
public abstract class RoundTarget(int asked, string task, string label)
{
    /// <summary>A screen has room for so many.</summary>
    public const int Most = 3;

    private static readonly Color reachedColor = Color.Parse("#B6F03C");
    private static readonly Color openColor = Color.Parse("#F0384B");

    public int Asked => asked;

    public abstract int Reached { get; }

    /// <summary>Below 0 when more was done than asked.</summary>
    public int Left => Asked - Reached;

    public bool IsReached => Left <= 0;

    public float Share => Maths.Share((float)Reached / Asked);

    /// <summary>For what fills up on the way to the target.</summary>
    public Color Color => IsReached ? reachedColor : openColor;

    /// <summary>All that a round asks for, in the order in which screens show it: items come last.</summary>
    public static List<RoundTarget> Of(RoundData round)
    {
        RoundTarget[] all = [new GoalTarget(round), new ScoreTarget(round), new StarTarget(round), .. round.CollectData.Select(static item => new ItemTarget(item))];
        return [.. all.Where(static target => target.Asked > 0)];
    }

    /// <summary>What is to be done, in words.</summary>
    public static string Explain(List<RoundTarget> targets) => targets switch
    {
        [var only] => only.Tell(),
        [ItemTarget, ..] => Localization.Get("collectibles_objective"),
        _ => string.Join(' ', targets.Select(static target => target.TellBesideOthers())),
    };

    public string Tell() => string.Format(Localization.Get(task), Asked);

    public string TellBesideOthers() => string.Format(Localization.Get(label), Asked);

    public abstract string GetIcon(TargetIcons icons);

    /// <summary>What so many more kicks bring if all of them go well.</summary>
    public abstract int CountBest(int kicks);
}

public sealed class GoalTarget(RoundData round) : RoundTarget(round.Goals, "goals_objective", "asked_goals")
{
    public override int Reached => round.GetRoundGoals();

    public override string GetIcon(TargetIcons icons) => icons._GoalSpriteName;

    public override int CountBest(int kicks) => kicks;
}

public sealed class ScoreTarget(RoundData round) : RoundTarget(round.Score, "scores_objective", "asked_points")
{
    public override int Reached => round.GetRoundScore();

    public override string GetIcon(TargetIcons icons) => icons._ScoreSpriteName;

    public override int CountBest(int kicks) =>
        ScoringSystem.CountBest(kicks, streak: round.pScenarioScores.AsEnumerable().Reverse().TakeWhile(static shot => shot.Goal).Count());
}

public sealed class StarTarget(RoundData round) : RoundTarget(round.CollectStarsCount, "stars_objective", "asked_stars")
{
    private const int StarsOfBestGoal = 3;

    public override int Reached => round.pCollecedtStarsCount;

    public override string GetIcon(TargetIcons icons) => icons._StartsSpriteName;

    public override int CountBest(int kicks) => kicks * StarsOfBestGoal;
}

/// <summary>Something that hangs in the air, to be hit with the ball.</summary>
public sealed class ItemTarget(QuestCollectData item)
    : RoundTarget(item._CollectCount, item._CollectCount == 1 ? "one_collectible_objective" : "collectible_objective", "asked_" + item._Type)
{
    public override int Reached => item.GetCollectCount();

    public override string GetIcon(TargetIcons icons) => QuestManager.Instance.GetIconPath(item._Type);

    public override int CountBest(int kicks) => kicks;
}
