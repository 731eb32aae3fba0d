namespace Ostrelle.Game.Tests;

/// <summary>A pitch with kicker, keeper and wall as they ship.</summary>
public abstract class PlayersTest : PitchTest
{
    /// <summary>A mouse tells its place 125 times a second.</summary>
    private const float SamplesPerFrame = 125 * FrameTime;

    protected PracticeShot Shot { get; private set; }

    protected PrototypePlayer Kicker => Shot.kicker;

    protected GoalieController Keeper => Shot.keeper;

    protected Defender[] Wall => [.. Scenes.FindAll<Defender>()];

    protected void Prepare(float distance = 20, int difficulty = 0, int wall = 0, KickType kickType = KickType.FreeKick)
    {
        Chance.Seed(1);
        Input.Device = Finger;
        Shot = PracticePitch.Build(distance, 0, Bundle.Open(Path.Combine(ShippedData.Files, Footballer.Bundle), out _));
        Shot.data = PracticeRound.MakeShot(new Vector3(0, 0, -distance), difficulty, wall, kickType);
        Step(2);
        Begin();
    }

    /// <summary>Sets the shot up and plays the run-up.</summary>
    protected void Begin()
    {
        Shot.Begin();
        for (var i = 0; i < 30 && !Shot.IsOpen; i++) Step(1, 0.1f);
        Assert.True(Shot.IsOpen, "The kicker never came.");
    }

    /// <summary>Draws from one place on the screen to another as a hand does, which begins and ends slowly.</summary>
    protected void DrawByHand(Vector2 from, Vector2 to, int frames, Vector2 bend = default)
    {
        Finger.Press(from * Screen.Size);
        for (var i = 1; i <= frames; i++) Follow(i);
        Finger.Release();

        void Follow(int frame) => Finger.Set(state =>
        {
            for (var sample = (int)((frame - 1) * SamplesPerFrame) + 1; sample <= frame * SamplesPerFrame; sample++)
            {
                var share = (1 - MathF.Cos(sample / SamplesPerFrame * MathF.PI / frames)) / 2;
                state.Pointer = (Vector2.Lerp(from, to, share) + bend * MathF.Sin(share * MathF.PI)) * Screen.Size;
                state.Way.Add(new TouchSample(state.Pointer, state.Time - (frame - sample / SamplesPerFrame) * FrameTime));
            }
        });
    }

    /// <summary>An accepted flick without a finger: the ball would cross the goal line there.</summary>
    protected void Flick(float acrossGoal, float height) =>
        Shot.Get<FlickInterpreter>().OnKick.Raise(new KickData { isValid = true, worldTarget = new Vector3(acrossGoal, height, 0) });

    /// <summary>Plays the shot to its end; the stars are 0 for a miss.</summary>
    protected int Play(Action eachFrame = null, float frameTime = FrameTime)
    {
        for (var i = 0; i < 400 && !Shot.IsDecided; i++)
        {
            Step(1, frameTime);
            eachFrame?.Invoke();
        }
        Assert.True(Shot.IsDecided, "The shot never ended.");
        return Shot.Stars;
    }
}
