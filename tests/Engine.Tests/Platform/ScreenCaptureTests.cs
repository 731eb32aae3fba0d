/*
 * Checks that a capture waits for the next frame, is then finished beside the game, and ends with
 * an error instead of hanging when its path is refused.
 */
namespace Ostrelle.Engine.Tests;

public sealed class ScreenCaptureTests : EngineTest
{
    [Theory]
    [InlineData("userdata/shots/one.png", true)]
    [InlineData("../one.png", false)]
    public void A_capture_is_done_when_its_file_exists(string path, bool succeeds)
    {
        (Screen.Width, Screen.Height) = (8, 6);
        var capture = ScreenCapture.Save(path);
        Assert.False(capture.IsDone);
        Step();
        Assert.True(SpinWait.SpinUntil(() => capture.IsDone, 5000));
        Assert.Equal(succeeds, capture.Error.Length == 0);
        // The picture has the width of the screen that was set above.
        if (succeeds) Assert.Equal(8, Picture.Decode(Files.ReadBytes(path))!.Width);
    }
}
