/*
 * Checks routines, which are iterators that a component runs in segments between waits. The
 * iterator Wait writes its label and a number into the log after each wait, and an end mark when
 * it finishes or is stopped, so the log shows what ran and in what order. Tests start such
 * iterators on one host probe, let frames pass with Step and compare the log. They cover kinds of
 * wait, nesting, stopping and failure.
 */
using System.Collections;

namespace Ostrelle.Engine.Tests;

public sealed class RoutineTests : EngineTest
{
    private readonly List<string> log = [];
    private readonly Probe host;

    public RoutineTests() => host = Probe.Make("host");

    /// <summary>
    /// Logs 0 at the start, n after the nth wait and the end mark in finally, which also runs when
    /// a routine is stopped. A single empty wait must be passed as [null], because a bare null
    /// would be taken for the array itself.
    /// </summary>
    private IEnumerator Wait(string label, params object?[] waits)
    {
        try
        {
            log.Add(label + 0);
            for (var i = 0; i < waits.Length; i++)
            {
                yield return waits[i];
                log.Add(label + (i + 1));
            }
        }
        finally
        {
            log.Add(label + " end");
        }
    }

    [Fact]
    public void The_first_segment_runs_inside_the_start_call()
    {
        host.StartRoutine(Wait("a", null, null));
        Assert.Equal(["a0"], log);
        Step();
        Assert.Equal(["a0", "a1"], log);
        Step();
        Assert.Equal(["a0", "a1", "a2", "a end"], log);
    }

    [Theory]
    [InlineData("frame", true, 1)]
    [InlineData("game 0", true, 1)]
    [InlineData("game 0.1", false, 6)]
    [InlineData("real 0.1", true, 6)]
    [InlineData("condition", true, 1)]
    public void Waits_take_their_frames_and_some_go_on_while_the_game_stands_still(string kind, bool alsoAtScale0, int frames)
    {
        // The engine's type is written as Engine.Wait, since plain Wait before a dot would mean
        // the method above.
        Wait wait = kind switch
        {
            "frame" => Engine.Wait.Frame,
            "game 0" => Engine.Wait.Seconds(0),
            "game 0.1" => Engine.Wait.Seconds(0.1f),
            "real 0.1" => Engine.Wait.RealSeconds(0.1f),
            _ => Engine.Wait.Until(() => true),
        };
        host.StartRoutine(Wait("a", wait, wait));
        // Stops one frame short of the expected length, so that a wait which ends too early fails
        // as well.
        Step(frames - 1);
        Assert.Equal("a0", log[^1]);
        Step();
        Assert.Equal("a1", log[^1]);
        // The second, equal wait is still pending. At scale 0 it must end in the same number of
        // frames, except for the one that counts game time.
        Clock.Scale = 0;
        Step(frames);
        Assert.Equal(alsoAtScale0, log.Contains("a2"));
    }

    [Fact]
    public void One_wait_serves_many_routines()
    {
        // Both routines share one wait object, so the elapsed time must belong to the routine.
        // After six frames a is through, while b has had three.
        var wait = Engine.Wait.Seconds(0.1f);
        host.StartRoutine(Wait("a", wait));
        Step(3);
        host.StartRoutine(Wait("b", wait));
        Step(3);
        Assert.Contains("a1", log);
        Assert.DoesNotContain("b1", log);
    }

    [Fact]
    public void End_of_frame_comes_in_order_after_the_late_callbacks()
    {
        host.HearsFrames = true;
        host.When("late", _ => log.Add("late"));
        host.StartRoutine(Wait("a", Engine.Wait.EndOfFrame, Engine.Wait.EndOfFrame));
        host.StartRoutine(Wait("b", Engine.Wait.EndOfFrame));
        // Drops the entries of the first segments, which already ran inside StartRoutine.
        log.Clear();
        Step();
        Assert.Equal(["late", "a1", "b1", "b end"], log);
        Step();
        // The last entry is a's end mark, so a2 is the one before it.
        Assert.Equal("a2", log[^2]);
    }

    [Fact]
    public void A_physics_step_is_waited_for_to_its_end()
    {
        host.HearsFrames = true;
        host.When("step", _ => log.Add("step"));
        Step();
        host.StartRoutine(Wait("a", Engine.Wait.PhysicsStep, Engine.Wait.PhysicsStep));
        log.Clear();
        // This one frame is long enough for two physics steps. The routine must go on after each
        // of them, not once after both.
        Step(delta: 0.04f);
        Assert.Equal(["step", "a1", "step", "a2", "a end"], log);
    }

    [Fact]
    public void A_routine_waits_for_others_and_runs_what_it_yields()
    {
        var inner = host.StartRoutine(Wait("in", [null]));
        host.StartRoutine(Wait("a", inner, Wait("nested", [null]), "anything else"));
        host.StartRoutine(Wait("b", inner));
        Step();
        // When the inner routine ends, a resumes and starts its nested iterator within the same
        // frame, and b follows in the order of starting.
        Assert.Equal(["in0", "a0", "b0", "in1", "in end", "a1", "nested0", "b1", "b end"], log);
        Step();
        // The end of the nested iterator resumes a at once. The unknown value yielded next doesn't
        // let it run on in this frame, or a3 would be last.
        Assert.Equal(["nested1", "nested end", "a2"], log[^3..]);
    }

    [Fact]
    public void All_can_be_stopped_from_inside_one()
    {
        host.StartRoutine(Wait("a", null, null));
        host.StartRoutine(Stopper());
        Step(3);
        // The stopped a still runs its finally. The stopper finishes its current segment up to the
        // next yield and is never resumed.
        Assert.Equal(["a0", "a1", "a end", "still here"], log);

        IEnumerator Stopper()
        {
            yield return null;
            host.StopAllRoutines();
            log.Add("still here");
            yield return null;
            log.Add("never");
        }
    }

    [Fact]
    public void Routines_stop_by_handle_together_and_with_their_object()
    {
        var one = host.StartRoutine(Wait("a", [null]));
        host.StopRoutine(one);
        Step();
        Assert.Equal(["a0", "a end"], log);
        host.StartRoutine(Wait("b", [null]));
        host.StopAllRoutines();
        host.StartRoutine(Wait("c", null, null));
        // Disabling the component doesn't stop c, which still reaches c1. Switching off the object
        // ends it, and switching on again doesn't revive it.
        host.Enabled = false;
        Step();
        host.Object.SetActive(false);
        host.Object.SetActive(true);
        Step(2);
        Assert.Equal(["a0", "a end", "b0", "b end", "c0", "c1", "c end"], log);
    }

    [Fact]
    public void An_inactive_object_starts_none_and_a_failing_one_ends_alone()
    {
        var errors = new List<LogKind>();
        Log.Written.Add((_, _, kind) => errors.Add(kind));
        // The condition throws when it is checked, which ends a without a1 but with its finally,
        // and leaves b running.
        host.StartRoutine(Wait("a", Engine.Wait.Until(() => throw new InvalidOperationException()), null));
        host.StartRoutine(Wait("b", [null]));
        Step();
        Assert.Equal(["a0", "b0", "a end", "b1", "b end"], log);
        host.Object.SetActive(false);
        Assert.Null(host.StartRoutine(Wait("c")));
        // The exception belongs to the failing condition, the plain error to the start on an
        // inactive object, which returned null.
        Assert.Equal([LogKind.Exception, LogKind.Error], errors);
    }
}
