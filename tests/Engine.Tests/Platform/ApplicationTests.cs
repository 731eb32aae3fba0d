/*
 * Checks how the application passes on focus, pause, quitting and addresses to open. The tests
 * play the window by calling FollowWindow, whose result tells whether frames go on, and step the
 * engine where callbacks wait for a frame. The nested Listener and the registered callbacks write
 * to one list, so the order of the calls can be compared as well. SystemHost takes the place of
 * the recording host where a real program is to be started.
 */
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
    public void Focus_is_told_once_after_the_start_and_then_at_each_change()
    {
        // The shared list is set while the component is added, before the first frame calls
        // OnBegin, so no call is lost.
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
    public void A_class_without_a_component_hears_of_the_focus_too()
    {
        Application.FocusChanged.Add(focused => calls.Add("class " + focused));
        Step();
        Application.FollowWindow(focused: true, minimised: false);
        // Two changes between two frames are both passed on, in their order, not just the last
        // state.
        Application.FollowWindow(focused: false, minimised: false);
        Step();
        Assert.Equal(["class True", "class False"], calls);
    }

    [Fact]
    public void The_first_scene_hears_of_the_focus_though_the_window_is_still_opening()
    {
        Step();
        new SceneObject().Add<Listener>(l => l.Calls = calls);
        // Until the window has had focus once, its lack of focus is not reported: the listener is
        // told True at its start, and the real focus later brings no second call.
        Application.FollowWindow(focused: false, minimised: false);
        Step();
        Application.FollowWindow(focused: false, minimised: false);
        Step();
        Application.FollowWindow(focused: true, minimised: false);
        Step();
        Assert.Equal(["begin", "focus True", "frame", "frame", "frame"], calls);
    }

    [Fact]
    public void A_minimised_window_pauses_the_game_unless_it_runs_in_the_background()
    {
        new SceneObject().Add<Listener>(l => l.Calls = calls);
        Step();
        calls.Clear();
        // The pause is told inside FollowWindow, with no Step. The second call reports the same
        // state, so it returns false again but tells nobody.
        Assert.False(Application.FollowWindow(false, minimised: true));
        Assert.False(Application.FollowWindow(false, minimised: true));
        Assert.True(Application.FollowWindow(true, minimised: false));
        Assert.Equal(["pause True", "pause False"], calls);
    }

    [Fact]
    public void Where_frames_go_on_a_minimised_window_has_everything_saved_once_and_nobody_hears_of_a_pause()
    {
        new SceneObject().Add<Listener>(l => l.Calls = calls);
        Application.LeftSight.Add(() => calls.Add("save"));
        Step();
        calls.Clear();
        Application.RunInBackground(this, true);
        Application.RunInBackground(calls, true);
        // Requests are kept per owner: this one is withdrawn, but the one made for the test itself
        // still holds, so frames go on.
        Application.RunInBackground(calls, false);
        // LeftSight is called on going out of sight, not on each frame spent there: three calls,
        // one save.
        for (var i = 0; i < 3; i++) Assert.True(Application.FollowWindow(true, minimised: true));
        Assert.False(Application.IsSeen);
        Assert.True(Application.FollowWindow(true, minimised: false));
        Assert.Equal(["save"], calls);
    }

    [Fact]
    public void Only_who_has_turned_away_is_called()
    {
        Application.FollowWindow(focused: true, minimised: false);
        Application.CallPlayer();
        Assert.Equal(0, Application.Host.Calls);
        Application.FollowWindow(focused: false, minimised: false);
        Application.CallPlayer();
        Assert.Equal(1, Application.Host.Calls);
    }

    [Fact]
    public void Real_time_goes_on_through_a_pause_and_nothing_else_does()
    {
        Step();
        // Of the two spans of 60 s given here, just one enters RealTime. Time and RealDelta know
        // only the two frames, so the game sees no giant frame after the pause.
        Application.FollowWindow(false, minimised: true, 60);
        Application.FollowWindow(true, minimised: false, 60);
        Step();
        Assert.Equal(60 + 2 * FrameTime, Clock.RealTime, 3);
        Assert.Equal((2 * FrameTime, FrameTime), (Clock.Time, Clock.RealDelta));
    }

    [Fact]
    public void Quitting_tells_everybody_once()
    {
        new SceneObject().Add<Listener>(l => l.Calls = calls);
        Step();
        calls.Clear();
        Application.Quit();
        Application.Quit();
        // Quitting works at once, without a Step, and the second call is ignored.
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
    public void Only_web_mail_and_message_addresses_are_opened(string address, string? expected)
    {
        // A refused address never reaches the host, so its list stays empty and LastOrDefault
        // gives null. An accepted one arrives escaped: the space becomes %20.
        Application.OpenAddress(address);
        Assert.Equal(expected, Application.Host.Opened.LastOrDefault());
    }

    /// <summary>The system has no opener, or one that knows no program for the address.</summary>
    [Theory]
    [InlineData("exit 0", false)]
    [InlineData("exit 3", true)]
    [InlineData(null, true)]
    public void An_address_that_nothing_opens_is_told(string? opener, bool isTold)
    {
        // Only Linux looks for xdg-open; elsewhere the test ends here and passes.
        if (!OperatingSystem.IsLinux()) return;
        var folder = Directory.CreateTempSubdirectory().FullName;
        var path = Environment.GetEnvironmentVariable("PATH");
        var told = new List<string>();
        Application.Unopened.Add(told.Add);
        try
        {
            if (opener is not null)
            {
                var file = Path.Combine(folder, "xdg-open");
                // The script names its shell by full path and uses only the built-in exit, so it
                // runs although PATH will hold nothing but this folder.
                File.WriteAllText(file, $"#!/bin/sh\n{opener}\n");
                File.SetUnixFileMode(file, UnixFileMode.UserRead | UnixFileMode.UserExecute);
            }
            // PATH belongs to the whole process, which is why the finally block restores it. With
            // null as the opener the folder is empty, so there is no program to start.
            Environment.SetEnvironmentVariable("PATH", folder);
            Application.Host = new SystemHost();
            Application.OpenPage("https://example.org/");
            // The opener runs as a separate process, so the answer comes at some later frame. An
            // expected report is awaited for up to 50 s; where none should come, 20 rounds, about
            // 1 s, must pass in silence.
            for (var i = 0; i < 1000 && told.Count == 0 && (isTold || i < 20); i++)
            {
                Thread.Sleep(50);
                Step();
            }
            Assert.Equal(isTold ? ["https://example.org/"] : [], told);
        }
        finally
        {
            Environment.SetEnvironmentVariable("PATH", path);
            Directory.Delete(folder, recursive: true);
        }
    }

    private sealed class SystemHost : Host
    {
        /// <summary>
        /// Hands the address to the system's opener instead of noting it.
        /// </summary>
        public override void Open(string address) => OpenWithSystem(address);
    }
}
