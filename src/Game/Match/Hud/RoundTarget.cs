namespace Ostrelle.Game;

/// <summary>One of the things that a round asks for, as the screens show them: goals, score and stars come before items.</summary>
public readonly record struct RoundTarget(RoundTarget.Kinds Kind, int Asked, CollectibleType Item = CollectibleType.NONE)
{
    /// <summary>A screen has room for so many.</summary>
    public const int Most = 3;

    public enum Kinds
    {
        Goals, Score, Stars, Items,
    }

    /// <summary>What is left to do; below 0 when more was done than asked.</summary>
    public int Left => Asked - Reached;

    public float Share => Asked > 0 ? Maths.Share((float)Reached / Asked) : 0;

    private int Reached => Kind switch
    {
        Kinds.Goals => StageManager.matchStateData?.goals ?? 0,
        Kinds.Score => QuestManager.Instance.GetScore(),
        Kinds.Stars => QuestManager.Instance.GetStarsCollectedCount(),
        _ => CountItems(QuestManager.Instance.GetItemsCollectedCount() ?? []),
    };

    public static List<RoundTarget> Of(int goals, int score, int stars, List<QuestCollectData> items)
    {
        var targets = new List<RoundTarget>();
        if (goals > 0) targets.Add(new(Kinds.Goals, goals));
        if (score > 0) targets.Add(new(Kinds.Score, score));
        if (stars > 0) targets.Add(new(Kinds.Stars, stars));
        foreach (var item in items)
            if (targets.Count < Most) targets.Add(new(Kinds.Items, item._CollectCount, item._Type));
        return targets;
    }

    public static List<RoundTarget> Of(RoundData round) => Of(round.Goals, round.Score, round.CollectStarsCount, round.CollectData);

    /// <summary>What is to be done, in words. None for a round that asks for stars alone.</summary>
    public static string Explain(RoundData round)
    {
        if (round is { Goals: > 0, Score: > 0 }) return string.Format(Localization.Get("gscr_objective"), round.Goals, round.Score);
        if (round.Goals > 0) return string.Format(Localization.Get("goals_objective"), round.Goals);
        if (round.Score > 0) return string.Format(Localization.Get("scores_objective"), round.Score);
        if (round.CollectStarsCount > 0) return null;
        return round.CollectData switch
        {
            [] => null,
            [{ _CollectCount: 1 }] => Localization.Get("one_collectible_objective"),
            [var item] => string.Format(Localization.Get("collectible_objective"), item._CollectCount),
            _ => Localization.Get("collectibles_objective"),
        };
    }

    /// <summary>How much of it was reached in a round that may be over.</summary>
    public int CountIn(RoundData round) => Kind switch
    {
        Kinds.Goals => round.GetRoundGoals(),
        Kinds.Score => round.GetRoundScore(),
        Kinds.Stars => round.pCollecedtStarsCount,
        _ => CountItems(round.CollectData),
    };

    private int CountItems(List<QuestCollectData> items)
    {
        foreach (var item in items)
            if (item._Type == Item) return item.GetCollectCount();
        return Asked;
    }
}
