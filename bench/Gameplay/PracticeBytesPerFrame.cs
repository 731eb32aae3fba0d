namespace Ostrelle.Bench;

/// <summary>Bytes that nine of ten frames of a shot stay below, from the first wait for the flick until goal or miss.</summary>
internal sealed class PracticeBytesPerFrame : Figure
{
    private const int Shots = 8;

    public override string Name => "practice-bytes-per-frame";

    public override double Aim => 0;

    public override double Measure()
    {
        var finger = ScriptedInput.Install();
        var players = Bundle.Open(Path.Combine(ShippedData.Files, Footballer.Bundle), out var error) ?? throw new InvalidOperationException(error);
        var shot = PracticePitch.Build(20, 0, players);
        var bytes = new List<long>();
        for (var i = 0; i < Shots * 2; i++)
        {
            Chance.Seed(i % Shots);
            shot.data = PracticeRound.MakeShot(new Vector3(0, 0, -20), difficulty: 8, wall: 3);
            FrameLoop.Step(1f / 60);
            shot.Begin();
            while (!shot.IsOpen) FrameLoop.Step(1f / 60);
            finger.Press(new Vector2(0.5f, 0.2f) * Screen.Size).Move(new Vector2(Chance.Range(0.3f, 0.7f), 0.7f) * Screen.Size, 16).Release();

            // The first round only warms up.
            if (i == Shots) bytes.Clear();
            while (!shot.IsDecided) bytes.Add(StepForBytes(1f / 60));
        }
        return NineOfTen(bytes);
    }
}
