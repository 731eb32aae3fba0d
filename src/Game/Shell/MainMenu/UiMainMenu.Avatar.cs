namespace Ostrelle.Game;

/// <summary>The player's own footballer: he stands in the evening sun, looks at the pointer and can be spun with a swipe.</summary>
public sealed partial class UiMainMenu
{
    /// <summary>Where he stands on high screens, and on wide ones.</summary>
    public Transform _PlayerPosition_9_16;
    public Transform _PlayerPosition_3_4;

    /// <summary>Sees him in front of the common background.</summary>
    public Camera _PlayerCamera;

    private Transform PlayerPosition => MobileUtilities.IsScreen3_4() ? _PlayerPosition_3_4 : _PlayerPosition_9_16;

    private void EnterStage()
    {
        if (!UiCommonBackground.Instance.isShown) UiCommonBackground.Instance.Show(true);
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
}
