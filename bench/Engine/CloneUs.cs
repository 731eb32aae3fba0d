/*
 * Builds a template of a root with 20 labelled children and times batches of 200 clones. Each
 * timed batch also abandons its scenes and steps a frame, so that cost is spread over the copies.
 * A batch of 8 ms comes to 40 microseconds a copy.
 */
namespace Ostrelle.Bench;

/// <summary>Microseconds for one copy of a list row: 20 objects with a component of a dozen fields each.</summary>
internal sealed class CloneUs : Figure
{
    private const int Copies = 200;

    public override string Name => "clone-us";

    public override double Aim => 50;

    public override double Measure()
    {
        var template = SceneObject.Template("Row");
        for (var i = 0; i < 20; i++)
        {
            var child = new SceneObject("Child", template);
            // Target points from the child back to the root, so the template holds references
            // within itself.
            child.Add<Label>(l => l.Target = template);
        }
        return Best(200, () =>
        {
            for (var i = 0; i < Copies; i++) template.Clone();
            Scenes.Abandon();
            FrameLoop.Step(0.01f);
        }) / Copies * 1000;
    }

    private sealed class Label : Component
    {
        public string Text = "Label";
        public float Size = 12;
        public int Depth = 3;
        public Vector3 Offset = Vector3.One;
        public Color Color = Color.White;
        public bool Wraps = true;
        public SceneObject? Target;
        public List<int> Numbers = [1, 2, 3];
        public string Key { get; set; } = "";
        public float Spacing { get; set; }
        public Component? Other { get; set; }
        public string[] Names = ["a", "b"];
    }
}
