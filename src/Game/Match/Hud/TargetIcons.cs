namespace Ostrelle.Game;

/// <summary>The pictures of what a round can ask for; items have theirs in the objectives' service.</summary>
public sealed class TargetIcons
{
    public string _GoalSpriteName = "PrizeSignedBallSmall";
    public string _ScoreSpriteName = "Tizo";
    public string _StartsSpriteName = "3-yellowBallIcon-MEDIUM";

    public string Of(RoundTarget target) => target.Kind switch
    {
        RoundTarget.Kinds.Goals => _GoalSpriteName,
        RoundTarget.Kinds.Score => _ScoreSpriteName,
        RoundTarget.Kinds.Stars => _StartsSpriteName,
        _ => QuestManager.Instance.GetIconPath(target.Item),
    };
}
