namespace Ostrelle.Game;

/// <summary>The avatars of the menus as winner and losers, until the result can be shown.</summary>
public sealed class CutscenePostMatch : CutSceneBase
{
    public const string ANIM_PARAM_STAGE = "Stages";
    public const string ANIM_PARAM_TYPE = "Players";
    public const string ANIM_PARAM_WON = "Won";
    private const string Upright = "Upright";

    public ClipMachine mAnimator;
    public Transform _LocalPlayerPos;
    public Transform[] _OpponentsPlayerPos = [];

    /// <param name="parameters">The city, the player's aligner, the opponents' avatars or none, the winner or none.</param>
    public override void Run(object[] parameters)
    {
        var winner = parameters[3] as KOTournamentPlayer;
        var hasWon = winner && winner.IsLocal;
        Pose((IAligner)parameters[1], _LocalPlayerPos, hasWon);
        var best = winner ? ChallengerMannequin.Instance.GetChallenger(winner.UserID) : null;
        // The first place is the one that the camera sees best.
        PrototypeChallenger[] opponents = [.. (parameters[2] as PrototypeChallenger[] ?? []).OrderByDescending(opponent => best && opponent == best)];
        for (var i = 0; i < opponents.Length; i++)
        {
            if (opponents[i].ballRenderer) opponents[i].ballRenderer.Enabled = false;
            Pose(opponents[i], _OpponentsPlayerPos[i], best && opponents[i] == best);
        }
        mAnimator.Set(ANIM_PARAM_STAGE, (int)parameters[0]);
        mAnimator.Set(ANIM_PARAM_TYPE, opponents.Length + 1);
        mAnimator.Set(ANIM_PARAM_WON, hasWon);
        mAnimator.Set(Upright, !Screen.IsWide);
        // The figures stand here a frame before the film's camera sees them.
        SoftCut.Start();
    }

    private static void Pose(IAligner avatar, Transform place, bool hasWon)
    {
        avatar.pGameObject.Transform.SetWorldPose(place.Position, place.Rotation);
        avatar.StopAnimation();
        avatar.SetPositionMode(hasWon ? PositionMode.PostChallenge : PositionMode.FailChallenge);
    }
}
