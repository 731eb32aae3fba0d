/*
 * Starts a search for an opponent in the turn-based mode over a direct room connection, presses
 * Back, and checks that the player reaches the menu without errors.
 */
using Ostrelle.Rooms;

namespace Ostrelle.Game.Tests;

/// <summary>The match in turns, from the menu and back.</summary>
public sealed class TurnFlowTests : LiveMatchFlowTest
{
    private static UITurnbased View => Scenes.FindFirst<UITurnbased>();

    [Fact]
    public void Whoever_waits_for_an_opponent_can_go_back()
    {
        Arrive(new DirectRoute(new RoomServer(Wall)));
        UiMainMenu.Instance.OnModeSelect(States.TurnbasedMultiplayer);
        Reach(static () => View && ZVMultiplayerManager.pIsInRoom, 10);
        StepSeconds(1);
        View.GetAllInChildren<Button>().Find(static button => button.Name == "Back").Object.Send("OnClick");
        Reach(static () => IsAtMenu && !View, 10);
        // Waited for separately, because the menu can be back before the room is left.
        Reach(static () => !ZVMultiplayerManager.pIsInRoom, 10);
        Assert.True(Errors.Length == 0, Errors);
    }
}
