/*
 * Checks that registering an assembly a second time waits while the first call is still reading
 * its classes. The two events of SlowAssembly hold the first call inside GetTypes, so the overlap
 * is certain and not left to timing.
 */
using System.Reflection;

namespace Ostrelle.Engine.Tests;

public sealed class ComponentTypesTests : EngineTest
{
    private sealed class SlowAssembly : Assembly
    {
        public ManualResetEventSlim IsAsked { get; } = new();

        public ManualResetEventSlim MayAnswer { get; } = new();

        public override Type[] GetTypes()
        {
            IsAsked.Set();
            MayAnswer.Wait();
            return [];
        }
    }

    /// <summary>Otherwise a screen that is read meanwhile lacks parts.</summary>
    [Fact]
    public async Task Nobody_takes_classes_for_known_that_somebody_else_is_still_entering()
    {
        var assembly = new SlowAssembly();
        var first = Task.Run(() => ComponentTypes.Register(assembly));
        assembly.IsAsked.Wait();
        var second = Task.Run(() => ComponentTypes.Register(assembly));
        var isHeld = await Task.WhenAny(second, Task.Delay(200)) != second;
        // Opened before the assertion, so that both tasks end even if the test fails.
        assembly.MayAnswer.Set();
        await Task.WhenAll(first, second);
        Assert.True(isHeld);
    }
}
