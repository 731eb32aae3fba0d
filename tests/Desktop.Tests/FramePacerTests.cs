namespace Ostrelle.Desktop.Tests;

public sealed class FramePacerTests
{
    /// <summary>The monitor's rate and, for how many of its pictures a frame stays. All others would show some frames for longer than others.</summary>
    [Theory]
    [InlineData(50, 1)]
    [InlineData(59.94f, 1)]
    [InlineData(60, 1)]
    [InlineData(75, 1)]
    [InlineData(99.98f, 2)]
    [InlineData(100, 2)]
    [InlineData(119.88f, 2)]
    [InlineData(144, 2)]
    [InlineData(165, 3)]
    [InlineData(200, 3)]
    [InlineData(240, 4)]
    [InlineData(360, 6)]
    public void Each_frame_stays_for_the_same_number_of_pictures(float monitorRate, int pictures) =>
        Assert.Equal(pictures, FramePacer.CountPictures(monitorRate, wanted: 60));
}
