/*
 * Sets up the locker room and opens its page for the player's own shirt. Open loads the stage and
 * the footballers, then clones the print and the camera, and gives the aligner its place before
 * LockerRoomLogic is added with references to them. The page is toggled last, once the panel is
 * shown.
 */
using System.Collections;

namespace Ostrelle.Desktop;

/// <summary>The locker room with the page "locker-own", where the player writes on his own shirt.</summary>
internal sealed class LockerScene : ScreenShow
{
    protected override IEnumerator Open()
    {
        ScreenStage.AddBags();
        yield return ScreenStage.Load();
        yield return AddFootballers();
        AddBackground(isEvening: true);
        var main = FigureScene.Open("main.gpak");
        main.Get<SceneObject>("JerseyPrint")!.Clone(Object.Parent);
        var view = main.Get<SceneObject>("LockerCamera")!.Clone(Object.Parent).Get<LockerRoomCamera>()!;
        var place = new SceneObject("LockerPlace", Object.Parent).Transform;
        place.LocalPosition = new(0, -300, 0);
        var player = PlayerModelAligner.Instance;
        player.playerModelPosRefLockerRoom = place;
        AddTopBar(States.LockerRoom);
        new SceneObject("LockerRoomLogic", GraskFSM.pInstance.Object).Add<LockerRoomLogic>(logic =>
            (logic.stateID, logic.mannequin, logic.lockerRoomCamera, logic.swipeRotator) = (States.LockerRoom, player.Get<Mannequin>()!, view, player.Get<SwipeRotator>()!));
        // HasInstance comes first so that Instance is not read too early; the line below needs it
        // as well.
        yield return Wait.Until(static () => LockerRoomPanel.HasInstance() && LockerRoomPanel.Instance.isShown);
        Delay(LockerRoomPanel.Instance.customJerseyPanel.HandleOnCustomJerseyToggle, 1);
    }
}
