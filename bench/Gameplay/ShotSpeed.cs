/*
 * Plays batches of 40 practice shots with a scripted finger and divides the game time that passes
 * by the real time. The pitch and the shot's data are made once; each Shoot begins the same shot
 * again, waits until it is open, flicks and steps until it is decided.
 */
namespace Ostrelle.Bench;

/// <summary>Game seconds a second for whole shots past a wall and a keeper, from the run-up to goal or miss.</summary>
internal sealed class ShotSpeed : Figure
{
    private const int Shots = 40;

    public override string Name => "shot-speed";

    public override double Aim => 500;

    public override double Measure()
    {
        var finger = ScriptedInput.Install();
        var players = Bundle.Open(Path.Combine(ShippedData.Files, Footballer.Bundle), out var error) ?? throw new InvalidOperationException(error);
        var shot = PracticePitch.Build(20, 0, players);
        shot.data = PracticeRound.MakeShot(new Vector3(0, 0, -20), difficulty: 8, wall: 4);
        FrameLoop.Step(1f / 60);
        var seconds = 0.0;
        var milliseconds = Best(30, () =>
        {
            // The seconds come from the last run but the milliseconds from the quickest, so runs
            // should take equal game time; the same seed repeats the random draws.
            Chance.Seed(1);
            var start = Clock.PreciseTime;
            for (var i = 0; i < Shots; i++) Shoot(shot, finger);
            seconds = Clock.PreciseTime - start;
        });
        return seconds * 1000 / milliseconds;
    }

    private static void Shoot(PracticeShot shot, ScriptedInput finger)
    {
        shot.Begin();
        while (!shot.IsOpen) FrameLoop.Step(1f / 60);
        var target = new Vector2(Chance.Range(0.3f, 0.7f), Chance.Range(0.55f, 0.9f));
        finger.Press(new Vector2(0.5f, 0.2f) * Screen.Size).Move(target * Screen.Size, Chance.Range(8, 24)).Release();
        // A shot that is still undecided after 400 frames is left, so the loop can't hang.
        for (var frame = 0; frame < 400 && !shot.IsDecided; frame++) FrameLoop.Step(1f / 60);
    }
}
