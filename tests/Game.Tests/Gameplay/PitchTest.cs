namespace Ostrelle.Game.Tests;

/// <summary>A pitch with a finger that draws flicks.</summary>
public abstract class PitchTest : GameTest
{
    protected readonly ScriptedInput Finger = new();

    protected PracticeShot Pitch(float distance = 20, float side = 0)
    {
        Input.Device = Finger;
        var shot = PracticePitch.Build(distance, side);
        Step(2);
        shot.Begin();
        return shot;
    }

    /// <summary>Presses at the first place, moves through the others until the given seconds, and lets go.</summary>
    protected void Draw(params ReadOnlySpan<(float Time, Vector2 Place)> points)
    {
        Finger.Press(points[0].Place * Screen.Size);
        for (var i = 1; i < points.Length; i++)
        {
            var seconds = points[i].Time - points[i - 1].Time;
            Finger.Move(points[i].Place * Screen.Size, Math.Max(1, (int)MathF.Round(seconds / FrameTime)));
        }
        Finger.Release();
    }

    /// <summary>Draws from the ball straight to a place on the screen and plays the shot to its end.</summary>
    protected int Shoot(PracticeShot shot, Vector2 to, float seconds, params ReadOnlySpan<(float, Vector2)> after)
    {
        Draw([(0, BallOnScreen(shot)), (seconds, to), .. after]);
        for (var frame = 0; frame < 400 && !(shot.IsDecided && Finger.Remaining == 0); frame++) Step();
        Assert.True(shot.IsDecided, "The shot never ended.");
        return shot.Stars;
    }

    protected static Vector2 BallOnScreen(PracticeShot shot) => OnScreen(shot.ballPlace);

    /// <summary>A place on the screen that lies a rise above the ball, on the way to a point of the goal line.</summary>
    protected static Vector2 Toward(PracticeShot shot, float acrossGoal, float rise)
    {
        var ball = BallOnScreen(shot);
        var way = OnScreen(new Vector3(acrossGoal, 1, 0)) - ball;
        return ball + way * (rise / way.Y);
    }

    /// <summary>Where a point of the world lies, in fractions of the screen.</summary>
    protected static Vector2 OnScreen(Vector3 world)
    {
        var place = Camera.Main.WorldToViewport(world);
        return new Vector2(place.X, place.Y);
    }
}
