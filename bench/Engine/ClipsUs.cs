/*
 * Builds 24 figures from one skeleton, gives them clips to play and times bare frames of the
 * engine. Best returns milliseconds, so the result is multiplied by 1000.
 */
namespace Ostrelle.Bench;

/// <summary>Microseconds a frame for two dozen footballers whose clips play: half on clip players, half on machines.</summary>
internal sealed class ClipsUs : Figure
{
    public override string Name => "clips-us";

    public override double Aim => 300;

    public override double Measure()
    {
        var players = Bundle.Open(Path.Combine(ShippedData.Files, "players.gpak"), out var error) ?? throw new InvalidOperationException(error);
        var skeleton = Skeleton.Parse(players.Get<TextAsset>("skeleton")!.Text);
        for (var i = 0; i < 24; i++)
        {
            var figure = new SceneObject();
            skeleton.Build(figure);
            // Even numbers get a machine: 0, 4, 8 and so on a Keeper, 2, 6, 10 a Defender, six of
            // each.
            if (i % 2 == 0) figure.Add<ClipMachine>(m => m.Graph = players.Get<ClipGraph>(i % 4 == 0 ? "Keeper" : "Defender"));
            else figure.Add<ClipPlayer>(p => p.Add(players.Get<Clip>("Run")!)).Play("Run");
        }
        return Best(3000, static () => FrameLoop.Step(1f / 60)) * 1000;
    }
}
