/*
 * Moves one opponent's body as a position mode asks, and hides him in modes that have no pose
 * here. Waking builds the Acting that all movements but the plain stop go through, so it must come
 * before any of them. Idle and warm-up clips call back shortly before they end, which keeps him
 * idling without a frame loop.
 */
namespace Ostrelle.Game;

/// <summary>Poses a single opponent. Screens with several of them use <see cref="ChallengerMannequin"/>.</summary>
public sealed class ChallengerModelAligner : Singleton<ChallengerModelAligner>, IAligner
{
    private const string Idle = "Idle1";

    /// <summary>Mostly he kneels.</summary>
    private const float ShareOfStanding = 0.3f;

    public ClipPlayer _Animation;

    private Acting acting;

    [Runtime] public PositionMode pCurrentPositionMode { get; set; }

    public SceneObject pGameObject => HasInstance() ? Instance.Object : null;

    public void SetPositionMode(PositionMode mode)
    {
        pCurrentPositionMode = mode;
        _Animation.Enabled = true;
        var isShown = mode is PositionMode.Home or PositionMode.PostChallenge or PositionMode.FailChallenge or PositionMode.ChallengeAcceptedFromLeft;
        // Hidden modes, such as LockerRoom, put him back at his parent's origin; shown ones leave
        // him where he stands.
        if (!isShown) (Transform.LocalPosition, Transform.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        Object.SetActive(isShown);
        switch (mode)
        {
            case PositionMode.Home: PlayNextIdle(); break;
            case PositionMode.PostChallenge: acting.Play("Win_Loop"); break;
            // After "Loss" has run its length the mode is compared again, so a change meanwhile
            // keeps "Loss_Loop" from starting.
            case PositionMode.FailChallenge: StartRoutine(acting.PlayThenLoop("Loss", "Loss_Loop", () => pCurrentPositionMode == mode)); break;
            case PositionMode.ChallengeAcceptedFromLeft: WarmUp(); break;
        }
    }

    public void PlayAnimation(string clipName)
    {
        if (!string.IsNullOrEmpty(clipName)) acting.Play(clipName);
    }

    public void PlayIdleAnimation() => acting.Play(Idle);

    public void StopAnimation() => _Animation.Stop();

    /// <summary>His clips call it before they end.</summary>
    public void PlayNextIdle() => acting.GoOnWith(Idle);

    protected override void OnWake()
    {
        RegisterSingleton(this);
        // With no face worn, Express returns at once and only the body moves.
        acting = new Acting(_Animation, null, [], Footballer.RendererOf(Object, Footballer.Skin), static () => null);
        acting.AnnounceEnds(nameof(PlayNextIdle), Idle, "Warmup", "Warmup_Knee");
        Object.SetActive(false);
        WarmUp();
    }

    /// <summary>
    /// A draw of 0.5 kneels, 0.2 stands.
    /// </summary>
    private void WarmUp() => acting.Play(Chance.Value > ShareOfStanding ? "Warmup_Knee" : "Warmup");
}
