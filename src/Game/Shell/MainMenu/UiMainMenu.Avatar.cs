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

    /// <summary>The evening stays for what the player comes back from: the shop, his gifts, his friends, the locker room, and until the career's map is there.</summary>
    private static bool IsEvening => Takeover.IsAny || (GraskFSM.pInstance && GraskFSM.pInstance.current?.name is States.MainMenu or States.LockerRoom or States.ChallengeFriends or States.CareerMap);

    private static void ShowTimeOfDay()
    {
        if (UiCommonBackground.HasInstance()) UiCommonBackground.Instance.ShowEvening(IsEvening);
    }

    /// <summary>On its way out the menu keeps the evening that covers it.</summary>
    private void HandleOnStateChange()
    {
        if (!Object.Active) ShowTimeOfDay();
    }

    private void EnterStage()
    {
        UiCommonBackground.Instance.Show(false);
        UiCommonBackground.Instance.ShowEvening(true);
        var avatar = PlayerModelAligner.Instance;
        avatar.Object.SetActive(true);
        avatar.playerModelPosRef = PlayerPosition;
        avatar.SetPositionMode(PositionMode.Home);
        avatar.SetSwipingOnPlayer(true);
        if (Mannequin.Instance.ballRenderer is { } ball && ball) ball.Enabled = false;
        Attention.Draw(avatar.Object, _PlayerCamera);
    }

    /// <summary>Other screens may have taken him over while the menu was on its way out.</summary>
    private static void LeaveStage()
    {
        ShowTimeOfDay();
        if (!PlayerModelAligner.HasInstance()) return;
        var avatar = PlayerModelAligner.Instance;
        avatar.SetSwipingOnPlayer(false);
        if (avatar.pCurrentPositionMode == PositionMode.Home) avatar.Object.SetActive(false);
    }
}
