namespace Ostrelle.Engine.Tests;

public sealed class ApplicationTests : EngineTest
{
    private readonly List<string> calls = [];

    private sealed class Listener : Component
    {
        [Runtime] public List<string> Calls = [];

        protected override void OnBegin() => Calls.Add("begin");
        protected override void OnFrame() => Calls.Add("frame");
        protected override void OnFocusChanged(bool focused) => Calls.Add("focus " + focused);
        protected override void OnPauseChanged(bool paused) => Calls.Add("pause " + paused);
        protected override void OnQuitting() => Calls.Add("quit");
    }

    [Fact]
    public void FocusIsToldOnceAfterTheStartAndThenAtEachChange()
    {
        new SceneObject().Add<Listener>(l => l.Calls = calls);
        Application.FollowWindow(focused: true, minimised: false);
        Step();
        Assert.Equal(["begin", "focus True", "frame"], calls);
        calls.Clear();
        Application.FollowWindow(focused: false, minimised: false);
        Step(2);
        Assert.Equal(["focus False", "frame", "frame"], calls);
    }

    [Fact]
    public void AClassWithoutAComponentHearsOfTheFocusToo()
    {
        Application.FocusChanged.Add(focused => calls.Add("class " + focused));
        Step();
        Application.FollowWindow(focused: true, minimised: false);
        Application.FollowWindow(focused: false, minimised: false);
        Step();
        Assert.Equal(["class True", "class False"], calls);
    }

    [Fact]
    public void TheFirstSceneHearsOfTheFocusThoughTheWindowIsStillOpening()
    {
        Step();
        new SceneObject().Add<Listener>(l => l.Calls = calls);
        Application.FollowWindow(focused: false, minimised: false);
        Step();
        Application.FollowWindow(focused: false, minimised: false);
        Step();
        Application.FollowWindow(focused: true, minimised: false);
        Step();
        Assert.Equal(["begin", "focus True", "frame", "frame", "frame"], calls);
    }

    [Fact]
    public void AMinimisedWindowPausesTheGameUnlessItRunsInTheBackground()
    {
        new SceneObject().Add<Listener>(l => l.Calls = calls);
        Step();
        calls.Clear();
        Assert.False(Application.FollowWindow(false, minimised: true));
        Assert.False(Application.FollowWindow(false, minimised: true));
        Assert.True(Application.FollowWindow(true, minimised: false));
        Assert.Equal(["pause True", "pause False"], calls);
        calls.Clear();
        Application.RunsInBackground = true;
        Assert.True(Application.FollowWindow(true, minimised: true));
        Assert.Empty(calls);
    }

    [Fact]
    public void RealTimeGoesOnThroughAPauseAndNothingElseDoes()
    {
        Step();
        Application.FollowWindow(false, minimised: true, 60);
        Application.FollowWindow(true, minimised: false, 60);
        Step();
        Assert.Equal(60 + 2 * FrameTime, Clock.RealTime, 3);
        Assert.Equal((2 * FrameTime, FrameTime), (Clock.Time, Clock.RealDelta));
    }

    [Fact]
    public void QuittingTellsEverybodyOnce()
    {
        new SceneObject().Add<Listener>(l => l.Calls = calls);
        Step();
        calls.Clear();
        Application.Quit();
        Application.Quit();
        Assert.True(Application.HasQuit);
        Assert.Equal(["quit"], calls);
    }

    [Theory]
    [InlineData("https://example.org/a?b=c d&e", "https://example.org/a?b=c%20d&e")]
    [InlineData("mailto:help@example.org?subject=Hi", "mailto:help@example.org?subject=Hi")]
    [InlineData("sms:123", "sms:123")]
    [InlineData("file:///etc/passwd", null)]
    [InlineData("/usr/bin/true", null)]
    [InlineData("--help", null)]
    [InlineData("javascript:alert(1)", null)]
    public void OnlyWebMailAndMessageAddressesAreOpened(string address, string? expected)
    {
        Application.OpenAddress(address);
        Assert.Equal(expected, Application.Host.Opened.LastOrDefault());
    }
}
