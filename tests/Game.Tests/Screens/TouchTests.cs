/*
 * Plays scripted pointer input through the frame loop and checks what arrives: the static events
 * of UserInput, the thresholds of the widget camera and the mouse message of a map tile. Pointer
 * actions are lined up first and run while Step advances frames, so a test has to step often
 * enough for its whole script.
 */
namespace Ostrelle.Game.Tests;

public sealed class TouchTests : UiTest
{
    private static readonly Vector2 Middle = new(432, 768);

    [Fact]
    public void Only_touches_that_begin_on_no_widget_reach_the_world()
    {
        Make<Button>(size: new Vector2(100, 100));
        var heard = new List<string>();
        Make<UserInput>();
        UserInput.OnPressEvent.Add(() => heard.Add("press"));
        UserInput.OnClickEvent.Add(() => heard.Add("click"));
        UserInput.OnReleaseEvent.Add(() => heard.Add($"release {UserInput.IsDrag} {UserInput.DeltaPosition.X}"));
        UserInput.OnDragEvent.Add(way => heard.Add($"drag {way.X} {UserInput.IsDrag}"));
        // The first tap hits the button in the middle and must leave no entry. The next press, 200
        // to the right, misses its 100 by 100 and moves by 40, which makes a drag and no click;
        // the last tap ends in a click after its release.
        Pointer.Tap(Middle).Press(Middle + new Vector2(200, 0)).Move(Middle + new Vector2(240, 0)).Release().Tap(Middle + new Vector2(200, 0));
        Step(9);
        Assert.Equal(["press", "drag 40 True", "release False 0", "press", "release False 0", "click"], heard);
    }

    [Theory]
    [InlineData(400, 2.5f)]
    [InlineData(120, 2)]
    [InlineData(500, 2 * 500f / 480)]
    [InlineData(0, 2)]
    public void A_finger_moves_equally_far_on_any_screen(float density, float threshold)
    {
        Screen.Density = density;
        var camera = Root.GetInChildren<WidgetCamera>();
        // 400 goes with the 320 entry, 2 * 400 / 320 = 2.5, and 500 with 480; for 120 and 0 the
        // threshold is 2. The entries stand unsorted, so the choice can't rest on their order.
        camera.Object.Add<UiCameraCorrection>(c => c._Correction = [new() { ppi = 480 }, new() { ppi = 160 }, new() { ppi = 320 }]);
        Step();
        Assert.Equal((threshold, threshold), (camera.DragThreshold, camera.TapThreshold));
    }

    [Fact]
    public void A_touch_on_the_map_is_told_once()
    {
        var map = new SceneObject("Tile") { Layer = Layers.Number("Map") };
        map.Transform.LocalPosition = new Vector3(0, 0, 10);
        map.Add<BoxCollider>();
        var tile = map.Add<TapCounter>();
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.Object.Add<OnTouchDown>(o => o._Camera = camera);
        // The finger stays down for further frames, which must not count as new touches.
        Pointer.Press(Middle).Wait(3).Release();
        Step(6);
        Assert.Equal(1, tile.Taps);
    }
}

public sealed class TapCounter : Component
{
    public int Taps { get; private set; }

    private void OnMouseDown() => Taps++;
}
