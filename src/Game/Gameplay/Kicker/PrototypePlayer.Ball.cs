using System.Collections;

namespace Ostrelle.Game;

/// <summary>
/// What one sees of the ball until it flies: in its place a ghost ball rides the run-up and glides to where the kick
/// will meet it.
/// </summary>
public sealed partial class PrototypePlayer
{
    private const float AtRest = 0.01f;

    /// <summary>How fast a ball turns that hangs in the air, in degrees a second.</summary>
    private const float Spin = 90;

    public readonly Signal OnGhostBallApproachComplete = new();

    [Optional] public SceneObject ghostBall;

    /// <summary>The ghost ball comes along with the run-up, as a cross does.</summary>
    public bool _EnableBallApproach;

    /// <summary>How fast it glides to its place after the run-up.</summary>
    public float _ApproachSpeed = 5;

    [Optional] public Trail _BallTrailRenderer;
    public Color _CommonBall = Color.White;
    public Color _RareBall = Color.White;
    public Color _PremiumBall = Color.White;

    private Vector3? ghostBallPosition;
    private Quaternion mPostBallRotation;
    private ParticleSystem mGhostBallParticles;

    /// <summary>Where the ball rests before the kick; known from the start of the run-up.</summary>
    public Vector3 GhostBallPosition
    {
        get => ghostBallPosition ?? throw new InvalidOperationException("The ball has no place before the first run-up.");
        set => ghostBallPosition = value;
    }

    public ParticleSystem pGhostBallParticles =>
        mGhostBallParticles || !ghostBall ? mGhostBallParticles : mGhostBallParticles = ghostBall.GetInChildren<ParticleSystem>(includeInactive: true);

    public void HideGhostBall()
    {
        if (pGhostBallParticles)
        {
            pGhostBallParticles.Stop();
            pGhostBallParticles.Clear();
        }
        if (ghostBall) ghostBall.SetActive(false);
    }

    protected override void OnFrame()
    {
        if (ghostBall && ghostBall.Active && IsBallInAir && currentKickState == KickAnimState.Kick)
            ghostBall.Transform.Rotation = Maths.FromEuler(Spin / 3 * Clock.Time, Spin * Clock.Time, 0);
    }

    private void PlaceGhostBall()
    {
        if (!ghostBall) return;
        ghostBall.Transform.Position = GhostBallPosition;
        ghostBall.SetActive(true);
        if (pGhostBallParticles) pGhostBallParticles.Play();
    }

    private IEnumerator CarryGhostBall()
    {
        if (!ghostBall) yield break;
        ghostBall.SetActive(false);
        yield return Wait.EndOfFrame;
        ghostBall.SetActive(true);
        while (_EnableBallApproach && CarryOn(ghostBall.Transform)) yield return null;
        if (!_EnableBallApproach) yield break;
        ghostBall.Transform.Rotation = Quaternion.Identity;
        OnGhostBallApproachComplete.Raise();
    }

    /// <summary>Moves the ghost ball for one frame; false once it has come to rest.</summary>
    private bool CarryOn(Transform ghost)
    {
        if (_approaching)
        {
            ghost.SetWorldPose(animatedBallRoot.Position, animatedBallRoot.Rotation);
            return true;
        }
        if (currentKickState != KickAnimState.Kick || Vector3.Distance(ghost.Position, GhostBallPosition) <= AtRest) return false;
        var share = _ApproachSpeed * Clock.Delta;
        ghost.SetWorldPose(
            Maths.LerpUnclamped(ghost.Position, GhostBallPosition, share),
            Quaternion.Slerp(ghost.Rotation, mPostBallRotation, share));
        return true;
    }

    private void ShowBall(bool visible)
    {
        if (ballRenderer) ballRenderer.Enabled = visible;
    }

    /// <summary>The renderer makes its own copy of the material, so that no other ball fades.</summary>
    private void FadeBall(float opacity)
    {
        if (ballRenderer && ballRenderer.Material is { } own) own.Set(Opacity, opacity);
    }

    /// <summary>The outfit was on before he came to the pitch.</summary>
    private void FollowBall()
    {
        UserData.OnPlayerCustomizationUpdate.Add(HandleOnPlayerCustomization);
        if (!Mannequin.HasInstance()) return;
        Mannequin.Instance.OnLoadingPlayerOutfitFromDatabase.Add(HandleOnOutfitLoaded);
        HandleOnOutfitLoaded();
    }

    private void HandleOnPlayerCustomization(ArticleType type, string id)
    {
        if (type == ArticleType.ball) ColorTrail(CatalogueManager.GetArticleByID(id));
    }

    private void HandleOnOutfitLoaded() => ColorTrail(Mannequin.Instance.ball);

    private void ColorTrail(AbstractArticle ball)
    {
        if (!_BallTrailRenderer || ball is null) return;
        _BallTrailRenderer.StartColor = ball._RarityType switch
        {
            "Common" => _CommonBall,
            "Rare" => _RareBall,
            "Premium" => _PremiumBall,
            _ => _BallTrailRenderer.StartColor,
        };
    }
}
