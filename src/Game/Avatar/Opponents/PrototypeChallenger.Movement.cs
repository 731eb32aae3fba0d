namespace Ostrelle.Game;

/// <summary>How he comes in, waits, cheers and grieves.</summary>
public sealed partial class PrototypeChallenger
{
    private const string Glance = "Idle2";

    [Optional] public ClipPlayer _Animation;

    /// <summary>The face's own clips.</summary>
    [Optional] public ClipPlayer playerGeoAnimation;
    public List<FacialBlendBehaviour> faceAnimations = [];

    /// <summary>The clips in which opponents wait, for each who stands beside others one of his own.</summary>
    public string[] _Stances = [];

    /// <summary>Each has a companion whose name ends in "_Loop".</summary>
    public string[] _WinAnims = [];
    public string[] _LostAnims = [];

    private Acting acting;

    /// <summary>Counts all opponents: those who stand side by side cheer and grieve in different ways.</summary>
    [Runtime] public int Number { get; set; }

    [Runtime] public PositionMode pCurrentPositionMode { get; set; }

    /// <summary>The one of <see cref="_Stances"/> that is his.</summary>
    [Runtime] public string Stance { get; set; }

    public void SetPositionMode(PositionMode mode)
    {
        pCurrentPositionMode = mode;
        if (_Animation) _Animation.Enabled = true;
        var isShown = mode is PositionMode.Home or PositionMode.PostChallenge or PositionMode.FailChallenge
            or PositionMode.ChallengeAcceptedFromLeft or PositionMode.ChallengeAcceptedFromRight;
        if (!isShown) (Transform.LocalPosition, Transform.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        Object.SetActive(isShown);
        switch (mode)
        {
            case PositionMode.Home: PlayNextIdle(); break;
            case PositionMode.PostChallenge: PlayResult(_WinAnims); break;
            case PositionMode.FailChallenge: PlayResult(_LostAnims); break;
            case PositionMode.ChallengeAcceptedFromLeft: PlayerInFromLeftSide(); break;
            case PositionMode.ChallengeAcceptedFromRight: PlayerInFromRightSide(); break;
        }
    }

    /// <summary>From now on he cheers with a cup over his head. It is where other clips have a ball.</summary>
    public void Hold(SceneObject cup)
    {
        cup.Clone(ballRenderer.Object.Parent);
        _WinAnims = ["WinCup"];
    }

    public void PlayAnimation(string clipName)
    {
        if (!string.IsNullOrEmpty(clipName)) acting.Play(clipName);
    }

    public void PlayIdleAnimation() => acting.Play(Stance);

    public void StopAnimation()
    {
        if (_Animation) _Animation.Stop();
    }

    public void PlayerInFromLeftSide() => acting.Play("LeftIn");

    public void PlayerInFromRightSide() => acting.Play("RightIn");

    /// <summary>His clips call it before they end. Who has stood for a while may look about.</summary>
    public void PlayNextIdle() => acting.GoOnWith(_Animation && _Animation[Stance] is { Enabled: true } && Chance.Value < 0.3f ? Glance : Stance);

    private void PrepareClips()
    {
        Stance ??= _Stances.FirstOrDefault(Glance);
        acting = new Acting(_Animation, playerGeoAnimation, faceAnimations, Footballer.RendererOf(Object, Footballer.Skin), () => mCurrentFace);
        acting.AnnounceEnds(nameof(PlayNextIdle), [.. _Stances, Glance, "Wave", "LeftIn", "RightIn"]);
    }

    private void PlayResult(string[] clips)
    {
        if (clips.Length == 0) return;
        var (mode, clip) = (pCurrentPositionMode, clips[Number % clips.Length]);
        StartRoutine(acting.PlayThenLoop(clip, clip + "_Loop", () => pCurrentPositionMode == mode));
    }
}
