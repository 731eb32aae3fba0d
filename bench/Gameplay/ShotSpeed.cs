namespace Ostrelle.Bench;

/// <summary>Game seconds a second for whole shots, from the finger on the screen to goal or miss.</summary>
internal sealed class ShotSpeed : Figure
{
    private const int Shots = 40;

    private readonly ScriptedFlick finger = new();

    public override string Name => "shot-speed";

    public override double Aim => 500;

    public override double Measure()
    {
        Input.Device = finger;
        var shot = PracticePitch.Build();
        FrameLoop.Step(1f / 60);
        var seconds = 0.0;
        var milliseconds = Best(30, () =>
        {
            Chance.Seed(1);
            var start = Clock.PreciseTime;
            for (var i = 0; i < Shots; i++) Shoot(shot);
            seconds = Clock.PreciseTime - start;
        });
        return seconds * 1000 / milliseconds;
    }

    private void Shoot(PracticeShot shot)
    {
        shot.Begin();
        finger.Draw((0, new Vector2(0.5f, 0.2f)), (Chance.Range(0.12f, 0.4f), new Vector2(Chance.Range(0.3f, 0.7f), Chance.Range(0.55f, 0.9f))));
        for (var frame = 0; frame < 400 && !shot.IsDecided; frame++) FrameLoop.Step(1f / 60);
    }
}
