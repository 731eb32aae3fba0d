/*
 * Checks that frames allocate no memory once the scene has settled. Twenty Busy components keep
 * routines, a repeated call, a signal and transforms going while a press is held, and
 * Allocations.Of measures 200 frames of that.
 */
using System.Collections;

namespace Ostrelle.Engine.Tests;

public sealed class SteadyFrameTests : EngineTest
{
    private sealed class Busy : Component
    {
        /// <summary>
        /// One Wait serves every round, as a new one each time would itself allocate.
        /// </summary>
        private readonly Wait pause = Wait.Seconds(0.05f);

        protected override void OnBegin()
        {
            StartRoutine(Frames());
            StartRoutine(Seconds());
            Repeat(Tick, 0, 0.03f);
        }

        protected override void OnFrame() => Transform.Position += Vector3.UnitX * Clock.Delta;

        protected override void OnLateFrame() => OnMove.Raise(Transform.Position);

        private static readonly Signal<Vector3> OnMove = new();

        private void Tick() => Transform.Turn(Vector3.UnitY, 1);

        private IEnumerator Frames()
        {
            while (true) yield return null;
        }

        private IEnumerator Seconds()
        {
            while (true) yield return pause;
        }
    }

    [Fact]
    public void A_steady_frame_allocates_nothing()
    {
        var input = ScriptedInput.Install();
        for (var i = 0; i < 20; i++) new SceneObject("Busy", new SceneObject()).Add<Busy>();
        input.Press(Vector2.One);
        // These frames take the allocations of starting up, such as routines and growing lists,
        // out of the measurement.
        Step(200);
        Assert.Equal(0, Allocations.Of(static () => Step(200)));
    }
}
