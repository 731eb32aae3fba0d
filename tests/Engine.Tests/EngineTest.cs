using System.Runtime.CompilerServices;

namespace Ostrelle.Engine.Tests;

/// <summary>Gives each test a clean engine and steps it by hand.</summary>
[Collection("engine")]
public abstract class EngineTest : IDisposable
{
    protected const float FrameTime = 1f / 60;

    [ModuleInitializer]
    internal static void CaptureFirstState() => CleanEngine.Prepare(typeof(EngineTest).Assembly);

    protected EngineTest() => CleanEngine.Reset();

    public virtual void Dispose() => ClassState.Reset();

    protected static void Step(int frames = 1, float delta = FrameTime)
    {
        for (var i = 0; i < frames; i++) FrameLoop.Step(delta);
    }

    protected static void StepSeconds(float seconds) => Step((int)MathF.Ceiling(seconds / FrameTime - 0.001f));
}

/// <summary>Class-level state is shared, so the tests of one assembly run one after the other.</summary>
[CollectionDefinition("engine", DisableParallelization = true)]
public sealed class EngineCollection;
