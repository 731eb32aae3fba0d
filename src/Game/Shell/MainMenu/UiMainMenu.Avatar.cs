namespace Ostrelle.Game;

/// <summary>The player's own footballer: he stands in the evening sun, looks at the pointer and can be spun with a swipe.</summary>
public sealed partial class UiMainMenu
{
    private const float SameTurn = 0.05f;

    /// <summary>Where he stands on high screens, and on wide ones.</summary>
    public Transform _PlayerPosition_9_16;
    public Transform _PlayerPosition_3_4;

    /// <summary>Sees him in front of the common background.</summary>
    public Camera _PlayerCamera;

    /// <summary>Seconds until he turns back, and how quickly he does so.</summary>
    public float _ResetDelayForSwipe = 2;
    public float _ResetSwipeSpeed = 2;

    private float mResetDelayForSwipe;

    private Transform PlayerPosition => MobileUtilities.IsScreen3_4() ? _PlayerPosition_3_4 : _PlayerPosition_9_16;

    private void EnterStage()
    {
        UiCommonBackground.Instance.ShowEvening(true);
        var avatar = PlayerModelAligner.Instance;
        avatar.Object.SetActive(true);
        avatar.playerModelPosRef = PlayerPosition;
        avatar.SetPositionMode(PositionMode.Home);
        avatar.SetSwipingOnPlayer(true);
        if (Mannequin.Instance.ballRenderer is { } ball && ball) ball.Enabled = false;
        if (avatar.Get<Attention>() is { } attention && attention) attention.Viewer = _PlayerCamera;
    }

    /// <summary>Other screens may have taken him over while the menu was on its way out.</summary>
    private static void LeaveStage()
    {
        if (UiCommonBackground.HasInstance()) UiCommonBackground.Instance.ShowEvening(false);
        if (!PlayerModelAligner.HasInstance()) return;
        var avatar = PlayerModelAligner.Instance;
        avatar.SetSwipingOnPlayer(false);
        if (avatar.pCurrentPositionMode == PositionMode.Home) avatar.Object.SetActive(false);
    }

    private void TurnAvatarBack()
    {
        var (avatar, home) = (PlayerModelAligner.Instance.Transform, PlayerPosition.Rotation);
        var isTurned = MathF.Abs(Quaternion.Dot(avatar.Rotation, home)) < MathF.Cos(SameTurn / 2 * Maths.DegreesToRadians);
        if (UserInput.IsDrag || !isTurned) mResetDelayForSwipe = _ResetDelayForSwipe;
        else if (mResetDelayForSwipe > 0) mResetDelayForSwipe -= Clock.Delta;
        else avatar.Rotation = Quaternion.Slerp(avatar.Rotation, home, MathF.Min(1, _ResetSwipeSpeed * Clock.Delta));
    }
}
