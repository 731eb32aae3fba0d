namespace Ostrelle.Game;

/// <summary>The player and his opponents warm up on the pitch.</summary>
public sealed class CutSceneWarmup : CutSceneBase
{
    public const string ANIM_PARAM_STAGE = "Stages";
    public const string ANIM_PARAM_TYPE = "Players";

    /// <summary>The camera's; what has run of its flight tells when play begins.</summary>
    public ClipMachine mCameraController;
    public ClipMachine mPlayerController;

    /// <param name="parameters">The city, the player's outfit, the opponents' outfits or none, none, the number of players.</param>
    public override void Run(object[] parameters)
    {
        var (city, players) = ((int)parameters[0], Math.Min((int)parameters[4], 3));
        foreach (var machine in (ClipMachine[])[mCameraController, mPlayerController])
        {
            machine.Set(ANIM_PARAM_STAGE, city);
            machine.Set(ANIM_PARAM_TYPE, players == 3 ? 4 : players);
        }
    }
}
