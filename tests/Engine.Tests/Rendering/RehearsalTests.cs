namespace Ostrelle.Engine.Tests;

public class RehearsalTests : DrawnTest
{
    [DrawnFact]
    public void What_is_rehearsed_is_ready_before_anybody_sees_it() => Draw(() =>
    {
        AddCamera().Layers = 1;
        var hidden = AddCamera(depth: 1);
        hidden.Enabled = false;
        hidden.Layers = 1 << 9;
        var (inView, aside) = (AddBox(default, 1, new Color(1, 0, 0)), AddBox(new Vector3(30, 0, 0), 1, new Color(1, 0, 0)));
        inView.Object.Layer = aside.Object.Layer = 9;
        var isReady = false;

        Rendering.Rehearse(hidden, () => isReady = true);
        for (var i = 0; i < 100 && !isReady; i++) Assert.Equal("black", TakeShot().NameAt(0, 0));

        Assert.True(isReady);
        Assert.NotNull(inView.Mesh!.Gpu);
        Assert.NotNull(aside.Mesh!.Gpu);
        hidden.Enabled = true;
        Assert.Equal("red", TakeShot().NameAt(0, 0));
    });

    [DrawnFact]
    public void Who_waits_for_a_camera_that_has_gone_is_told_all_the_same() => Draw(() =>
    {
        AddCamera();
        var gone = AddCamera();
        var isTold = false;
        Rendering.Rehearse(gone, () => isTold = true);
        gone.Object.DestroyNow();
        for (var i = 0; i < 5; i++) TakeShot();
        Assert.True(isTold);
    });
}
