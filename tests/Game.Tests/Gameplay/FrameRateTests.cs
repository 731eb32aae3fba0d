/*
 * Checks that one stroke gives one and the same shot whatever the frame rate is and whenever the
 * mouse reports its place. Made-up SDL mouse events with exact timestamps go into a real
 * WindowInput, which serves as the input device, and the game is stepped at 15, 30 or 60 frames a
 * second. The time field is the common clock of the events and the frames: Draw and Wait advance
 * it, and Run hands it to the window before each step. The tests shift strokes against the frames
 * or the mouse reports and compare the resulting kicks.
 */
using SDL;

namespace Ostrelle.Game.Tests;

/// <summary>Strokes of a real mouse, which tells its place 125 times a second whatever the frame rate is.</summary>
public sealed class FrameRateTests : PitchTest
{
    private const double MouseInterval = 1 / 125d;

    private static readonly int[] rates = [15, 30, 60];

    private readonly WindowInput window = new();
    private double time = 1;

    /// <summary>Rises in screen heights, as fast as people draw.</summary>
    [Theory]
    [InlineData(0.55f, 0.12f)]
    [InlineData(0.6f, 0.08f)]
    [InlineData(0.45f, 0.03f)]
    [InlineData(0.4f, 0.3f)]
    public void No_flick_is_lost_and_each_is_the_same_shot_at_any_rate(float rise, float seconds)
    {
        var shot = Pitch();
        // Replaces the input device, so that the events pass through the same timing code as those
        // of a window.
        Input.Device = window;
        var kicks = new List<KickData>();
        shot.Get<KickHandler>().OnKickDataReady.Add(kicks.Add);
        var entries = new List<Vector3>();
        Goal.OnGoal.Add(ball => entries.Add(ball.Transform.Position));
        foreach (var rate in rates)
            for (var phase = 0; phase < 8; phase++)
            {
                shot.Begin();
                Wait(rate, 2);
                // Moves the stroke against the frame grid by eighths of a frame: at 15 frames a
                // second, phase 4 is 4 / 8 / 15, about 0.033 s.
                time += phase / 8d / rate;
                Draw(shot, rate, rise, seconds);
                // Gives each shot up to ten seconds of game time to be decided before the next
                // Begin.
                for (var i = 0; i < 10 * rate && !shot.IsDecided; i++) Wait(rate, 1);
            }
        Assert.Equal(rates.Length * 8, kicks.Count);
        Assert.All(kicks, kick => Assert.True(Vector3.Distance(kicks[0].worldTarget, kick.worldTarget) < 0.001f, $"{kicks[0].worldTarget} became {kick.worldTarget}."));
        Assert.All(kicks, kick => Assert.Equal(kicks[0].flickData.dataPoints.Count, kick.flickData.dataPoints.Count));
        // Each kick must keep flick data of its own; if one object were reused, the point counts
        // above would be compared with themselves.
        Assert.Equal(kicks.Count, kicks.Select(kick => kick.flickData).Distinct().Count());
        // Whether this stroke scores isn't fixed, but it has to be the same for all 24 shots.
        Assert.True(entries.Count == 0 || entries.Count == kicks.Count, $"{entries.Count} of {kicks.Count} went in.");
        Assert.All(entries, entry => Assert.True(Vector3.Distance(entries[0], entry) < 0.1f, $"{entries[0]} became {entry}."));
    }

    /// <summary>The ball used to rise higher when the mouse told its last place far below the line where a stroke begins.</summary>
    [Theory]
    [InlineData(0.5f, 0.06f)]
    [InlineData(0.5f, 0.1f)]
    [InlineData(0.45f, 0.15f)]
    [InlineData(0.55f, 0.2f)]
    public void The_same_stroke_is_the_same_shot_whenever_the_mouse_tells_its_place(float rise, float seconds)
    {
        var shot = Pitch();
        Input.Device = window;
        var targets = new List<Vector3>();
        shot.Get<KickHandler>().OnKickDataReady.Add(kick => targets.Add(kick.worldTarget));
        for (var phase = 0; phase < 16; phase++)
        {
            shot.Begin();
            Wait(60, 2);
            Draw(shot, 60, rise, seconds, phase / 16d);
            for (var i = 0; i < 600 && !shot.IsDecided; i++) Wait(60, 1);
        }
        Assert.Equal(16, targets.Count);
        // Only the height is compared: across the 16 report phases the targets may differ by 0.03
        // at most.
        Assert.InRange(targets.Max(target => target.Y) - targets.Min(target => target.Y), 0, 0.03f);
    }

    /// <summary>Presses on the ball, rests a moment, and draws a bend toward the corner.</summary>
    /// <param name="phase">When the mouse tells its first place on the way, as a part of its interval.</param>
    private void Draw(PracticeShot shot, int rate, float rise, float seconds, double phase = 0)
    {
        var (from, to) = (BallOnScreen(shot), Toward(shot, 2.5f, rise));
        var start = time;
        // Delays the first report: a phase of 0.5 puts it 4 ms after the press, and 0 at the same
        // instant.
        var next = start + phase * MouseInterval;
        Send(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, from, start);
        while (next < start + seconds)
        {
            time += 1d / rate;
            // Sends the reports that fall within this frame, each with its own time. At 15 frames
            // a second that is about eight, at 60 about two, yet the stroke's points and times are
            // the same.
            for (; next < Math.Min(time, start + seconds); next += MouseInterval)
            {
                var share = (float)((next - start) / seconds);
                // The sideways bend is 0.05 at half way and zero at both ends, so the stroke still
                // begins on the ball and ends at its goal.
                Send(SDL_EventType.SDL_EVENT_MOUSE_MOTION, Vector2.Lerp(from, to, share) + new Vector2(0.05f * MathF.Sin(share * MathF.PI), 0), next);
            }
            // Once the next report would fall after the end, the lift goes out with the exact end
            // time. The outer loop then stops after this frame, so it is sent once.
            if (next >= start + seconds) Send(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP, to, start + seconds);
            Run(rate);
        }
    }

    private void Wait(int rate, int frames)
    {
        for (var i = 0; i < frames; i++)
        {
            time += 1d / rate;
            Run(rate);
        }
    }

    private void Run(int rate)
    {
        // The window has to learn the frame's time before the step, in which the game reads the
        // input.
        window.Follow(new PictureFit(0, 0, Screen.Width, Screen.Height), Screen.Height, 1, Screen.Size, time);
        Step(1, 1f / rate);
    }

    private void Send(SDL_EventType type, Vector2 place, double at)
    {
        // Places count upward from the bottom, while the window counts pixels downward: a Y of
        // 0.25 on 720 lines becomes 540.
        var (x, y) = (place.X * Screen.Width, (1 - place.Y) * Screen.Height);
        var e = new SDL_Event { type = (uint)type };
        if (type == SDL_EventType.SDL_EVENT_MOUSE_MOTION) (e.motion.x, e.motion.y) = (x, y);
        else (e.button.button, e.button.down, e.button.x, e.button.y) = (1, type == SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, x, y);
        // SDL timestamps are in nanoseconds.
        e.common.timestamp = (ulong)(at * 1e9);
        window.Take(e);
    }
}
