namespace Ostrelle.Game;

/// <summary>The pictures of what a round can ask for; items have theirs in the objectives' service.</summary>
public sealed class TargetIcons
{
    public string _GoalSpriteName = "PrizeSignedBallSmall";
    public string _ScoreSpriteName = "Tizo";
    public string _StartsSpriteName = "star";

    private static readonly Color reachedColor = Color.Parse("#B6F03C");
    private static readonly Color openColor = Color.Parse("#F0384B");

    /// <summary>For what fills up on the way to a target.</summary>
    public static Color ColorOf(bool isReached) => isReached ? reachedColor : openColor;

    public string Of(RoundTarget target) => target.Kind switch
    {
        RoundTarget.Kinds.Goals => _GoalSpriteName,
        RoundTarget.Kinds.Score => _ScoreSpriteName,
        RoundTarget.Kinds.Stars => _StartsSpriteName,
        _ => QuestManager.Instance.GetIconPath(target.Item),
    };
}
