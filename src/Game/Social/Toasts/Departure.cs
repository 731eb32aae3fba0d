using System.Collections;

namespace Ostrelle.Game;

/// <summary>Takes the player away from wherever he is, to something that waits for him in another state of the game.</summary>
internal static class Departure
{
    /// <param name="arrive">Opens what he came for, as soon as the state is there.</param>
    public static void To(string state, Action arrive)
    {
        // The menu's own screen stays below what opens over it.
        if (state == States.MainMenu && IsIn(state)) arrive();
        else UtBehaviour.RunRoutine(Travel(state, arrive));
    }

    private static bool IsIn(string state) => GraskFSM.pInstance.current.name == state;

    /// <summary>Clears the screen; what a state has put there comes back with it.</summary>
    private static void LeaveScreens()
    {
        Takeover.ForgetCovered();
        if (IsIn(States.CareerMap))
        {
            CareerMap.HideMap();
            if (UICareerHud.HasInstance()) UICareerHud.Instance.TriggerOnBack();
        }
        foreach (var panel in GuiPanel.activePanels.FindAll(static panel => panel && panel.isShown && panel is not UiCommonBackground && !IsPart(panel))) panel.Hide(true);
    }

    /// <summary>It goes with the panel in which it lies, and has to come back with it.</summary>
    private static bool IsPart(GuiPanel panel) => !panel._CanSetToExclusive && panel.Object.Parent && panel.Object.Parent.GetInParents<GuiPanel>() is { isShown: true };

    /// <summary>The locker room closes its own screen. One that has taken its place goes with the state, or the room's would return.</summary>
    private static void LeavePopups()
    {
        foreach (var panel in GuiPanel.activePanels.FindAll(static panel => panel && panel.isShown && panel._CanSetToExclusive && !Takeover.Shows(panel))) panel.Hide(true);
    }

    private static IEnumerator Travel(string state, Action arrive)
    {
        if (IsIn(States.LockerRoom))
        {
            LeavePopups();
            Scenes.FindFirst<LockerRoomLogic>().LeaveFor(state);
        }
        else
        {
            LeaveScreens();
            if (!IsIn(state)) GraskFSM.pInstance.ChangeState(state);
            // The map stood without it, and not every screen asks for it.
            if (UiCommonBackground.HasInstance()) UiCommonBackground.Instance.Show(false);
        }
        while (GraskFSM.pInstance && (!IsIn(state) || Takeover.IsAny)) yield return null;
        // The menu has a screen of its own, which comes first.
        while (state == States.MainMenu && UiTopBar.HasInstance() && !UiTopBar.Instance.isShown) yield return null;
        arrive();
    }
}
