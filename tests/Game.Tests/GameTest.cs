using System.Runtime.CompilerServices;
using Ostrelle.Engine.Tests;

namespace Ostrelle.Game.Tests;

/// <summary>Gives each test a clean game without a window, steps it by hand and keeps what was logged.</summary>
[Collection("game")]
public abstract class GameTest : IDisposable
{
    protected const float FrameTime = 1f / 60;

    [ModuleInitializer]
    internal static void CaptureFirstState() => CleanEngine.Prepare(typeof(Startup).Assembly, typeof(GameTest).Assembly);

    protected GameTest()
    {
        CleanEngine.Reset();
        Log.ToConsole = false;
        Log.Written.Add((text, _, kind) => Logged.Add((kind, text)));
    }

    protected List<(LogKind Kind, string Text)> Logged { get; } = [];

    public virtual void Dispose()
    {
        ClassState.Reset();
        GC.SuppressFinalize(this);
    }

    protected static void Step(int frames = 1, float delta = FrameTime)
    {
        for (var i = 0; i < frames; i++) FrameLoop.Step(delta);
    }

    protected static void StepSeconds(float seconds) => Step((int)MathF.Ceiling(seconds / FrameTime - 0.001f));

    /// <summary>None, or a few, on which something begins, such as the next song.</summary>
    protected static int FramesThatAllocate(int frames)
    {
        var count = 0;
        for (var i = 0; i < frames; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            Step();
            if (GC.GetAllocatedBytesForCurrentThread() > before) count++;
        }
        return count;
    }
}

/// <summary>Class-level state is shared, so the tests run one after the other.</summary>
[CollectionDefinition("game", DisableParallelization = true)]
public sealed class GameCollection;

[CollectionDefinition(TestQueue.Long, DisableParallelization = true)]
public sealed class LongCollection;
