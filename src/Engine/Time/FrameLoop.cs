using System.Diagnostics;

namespace Ostrelle.Engine;

/// <summary>
/// One frame of the whole engine, with or without a window. The order of the steps is a promise to the game.
/// </summary>
public static class FrameLoop
{
    private static long began;

    /// <summary>Draws the frame; set by the window, empty without one.</summary>
    public static Action? Draw { get; set; }

    /// <summary>How long the frame has taken so far.</summary>
    internal static TimeSpan Taken => Stopwatch.GetElapsedTime(began);

    /// <param name="realDelta">Real seconds since the last frame.</param>
    public static void Step(float realDelta)
    {
        began = Stopwatch.GetTimestamp();
        Clock.Advance(realDelta);
        SoftCut.Advance(realDelta);
        Log.Deliver();
        Screen.FollowShape();
        Input.BeginFrame();
        while (Clock.EnterStep()) RunPhysicsStep();
        CallbackLists.RunBegins();
        Application.AnnounceFocus();
        Notices.Run();
        PointerEvents.Run();
        CallbackLists.RunFrames();
        RoutineScheduler.RunFrame();
        DelayedCalls.Run();
        AnimationSystem.Evaluate(Clock.Delta);
        Physics.ShowBetweenSteps();
        CallbackLists.RunLateFrames();
        RenderWorld.AdvanceEffects();
        WidgetSystem.Layout();
        Draw?.Invoke();
        Visibility.Notify();
        Physics.ShowTruePoses();
        ScreenCapture.TakeRequested();
        RoutineScheduler.RunFrameEnd();
        Destruction.Run();
        Scenes.ApplyRequest();
        SoundSystem.Update(realDelta);
        Preferences.WriteIfWanted();
    }

    private static void RunPhysicsStep()
    {
        CallbackLists.RunPhysicsSteps();
        Physics.Simulate(Clock.StepLength);
        RoutineScheduler.RunStep();
        Clock.LeaveStep();
    }
}
