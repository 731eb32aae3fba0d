/*
 * Checks that actions given to Notices, from the main thread or another, run in the order they
 * were added and ahead of OnFrame.
 */
namespace Ostrelle.Engine.Tests;

public sealed class NoticesTests : EngineTest
{
    private static readonly List<string> calls = [];

    private sealed class Listener : Component
    {
        protected override void OnBegin() => calls.Add("begin");

        protected override void OnFrame() => calls.Add("frame");
    }

    [Fact]
    public void News_from_any_thread_come_in_order_before_all_frame_callbacks()
    {
        Log.ToConsole = false;
        new SceneObject().Add<Listener>();
        var worker = new Thread(() =>
        {
            // A notice that throws must not keep those after it from running.
            Notices.Add(() => throw new InvalidOperationException());
            Notices.Add(() =>
            {
                calls.Add("first");
                // Added while notices are running, it waits for the next frame.
                Notices.Add(() => calls.Add("later"));
            });
        });
        worker.Start();
        // The join puts the worker's notices before "second".
        worker.Join();
        Notices.Add(() => calls.Add("second"));
        Step(2);
        Assert.Equal(["begin", "first", "second", "frame", "later", "frame"], calls);
    }
}
