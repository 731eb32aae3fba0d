namespace Ostrelle.Game;

/// <summary>Drives the match against the clock.</summary>
public sealed class BlitzLogic : StateBase
{
    [Optional] public BlitzPreMatchLogic _BlitzPreMatchLogic;

    public static BlitzLogic Instance { get; private set; }

    /// <summary>The energy that the next match costs; one more try is cheaper.</summary>
    public static int EntryCost => !Instance || (Instance._BlitzPreMatchLogic && Instance._BlitzPreMatchLogic.pIsReplaying)
        ? GameDataConfig.GetInt("TournamentReplayCost", 2)
        : GameDataConfig.GetInt("TournamentCost", 5);

    public override void OnAwake() => Instance = this;
}
