namespace Ostrelle.Bench;

/// <summary>What the largest stadium costs the frame that receives it; its meshes and textures were read beside the frames before.</summary>
internal sealed class StadiumLoadMs : Figure
{
    public override string Name => "stadium-load-ms";

    public override double Aim => 16;

    public override double Measure() => Enumerable.Range(0, 10).Min(static _ => Load("international.gpak", "International"));

    private static double Load(string file, string name)
    {
        var bundle = Bundle.Open(Path.Combine(ShippedData.Files, file), out var error) ?? throw new InvalidOperationException(error);
        bundle.ReadAhead(name);
        var time = Best(1, () => bundle.Get<SceneObject>(name)!.Clone().Destroy());
        FrameLoop.Step(1 / 60f);
        bundle.Unload(withAssets: true);
        return time;
    }
}
