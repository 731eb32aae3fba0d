/*
 * Measures how many bytes single parts of the engine's frame allocate on this thread, after 60
 * frames of warming up. M gives one "name=bytes" entry for each, and Assert.Fail shows them all as
 * its message.
 */
namespace Ostrelle.Engine.Tests;
public sealed class TmpAlloc : EngineTest
{
    /// <summary>
    /// The two runs before the count keep what is allocated only at first use out of the result.
    /// </summary>
    static string M(string n, Action a) { a(); a(); var b = GC.GetAllocatedBytesForCurrentThread(); a(); return n + "=" + (GC.GetAllocatedBytesForCurrentThread() - b) + " "; }
    [Fact] public void A() { Step(60); 
      var s = M("log", Log.Deliver) + M("input", Input.BeginFrame) + M("begins", CallbackLists.RunBegins)+ M("focus", Application.AnnounceFocus)+ M("pointer", PointerEvents.Run)+ M("frames", CallbackLists.RunFrames)+ M("routines", RoutineScheduler.RunFrame)+ M("delayed", DelayedCalls.Run)+ M("anim", ()=>AnimationSystem.Evaluate(Clock.Delta))+ M("late", CallbackLists.RunLateFrames)+ M("layout", WidgetSystem.Layout)+ M("end", RoutineScheduler.RunFrameEnd)+ M("destr", Destruction.Run)+ M("sound", ()=>SoundSystem.Update(0.016f)) + M("phys", ()=>Physics.Simulate(0.02f)) + M("steps", CallbackLists.RunPhysicsSteps);
      Assert.Fail(s); }
}
