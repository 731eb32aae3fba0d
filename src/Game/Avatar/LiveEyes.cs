namespace Ostrelle.Game;

/// <summary>
/// Keeps a face alive whatever else plays: he blinks every few seconds and now and then looks aside. It comes on top of
/// what clips and expressions do with the same blend shapes, and rests while he is too far away for it to be seen.
/// </summary>
public sealed class LiveEyes : Component
{
    private const float SeenFrom = 9;
    private const float BlinkTime = 0.17f;

    /// <summary>Expressions that lower the lids a little by themselves, and the part of a blink that they save.</summary>
    private static readonly string[] narrowing = ["Sad", "Anger", "Joy"];
    private const float Narrowed = 0.3f;

    /// <summary>A blend shape that others set as well: what they want is kept and given back before the next frame's clips.</summary>
    private struct Layer
    {
        private int shape;
        private float others, shown;

        public static Layer Of(SkinnedRenderer head, string name) => new() { shape = Array.FindIndex(head.Mesh.Shapes, s => s.Name == name) };

        public void TakeBack(SkinnedRenderer head)
        {
            if (shape >= 0 && shown != others && head.GetShape(shape) == shown) head.SetShape(shape, others);
            shown = others;
        }

        public void Add(SkinnedRenderer head, float weight, float most = 100)
        {
            if (shape < 0) return;
            others = head.GetShape(shape);
            shown = Math.Clamp(others + weight, -100, MathF.Max(most, others));
            if (shown != others) head.SetShape(shape, shown);
        }
    }

    private SkinnedRenderer head;
    private Layer blink, right, up;
    private int[] narrowingShapes;

    /// <summary>His own, so that nothing in the game turns out differently for a glance.</summary>
    private Random chance;

    private float sinceBlink, nextBlink, nextGlance;
    private Vector2 glance, gaze;

    /// <summary>Where he looks when he doesn't glance aside: to his right and up, from -100 to 100.</summary>
    [Runtime] public Vector2 Aim { get; set; }

    protected override void OnBegin()
    {
        head = Get<SkinnedRenderer>();
        chance = new Random(HashCode.Combine((int)(Transform.Position.X * 100), (int)(Transform.Position.Z * 100)));
        if (!head || !head.Mesh) return;
        (blink, right, up) = (Layer.Of(head, "Blink"), Layer.Of(head, "LookRight"), Layer.Of(head, "LookUp"));
        narrowingShapes = [.. narrowing.Select(name => Array.FindIndex(head.Mesh.Shapes, s => s.Name == name)).Where(static shape => shape >= 0)];
        (nextBlink, nextGlance) = (Between(0.4f, 3), Between(0.5f, 3));
    }

    protected override void OnFrame()
    {
        if (!head || !head.Mesh) return;
        blink.TakeBack(head);
        right.TakeBack(head);
        up.TakeBack(head);
    }

    protected override void OnLateFrame()
    {
        if (!head || !head.Mesh || !IsSeen()) return;
        if ((sinceBlink += Clock.Delta) > nextBlink) (sinceBlink, nextBlink) = (0, Between(1.8f, 5));
        if ((nextGlance -= Clock.Delta) < 0) LookElsewhere();
        gaze = Vector2.Lerp(gaze, glance, MathF.Min(1, Clock.Delta * 28));
        // Lids shut faster than they open.
        var lid = sinceBlink < BlinkTime * 0.35f ? sinceBlink / (BlinkTime * 0.35f) : 1 - (sinceBlink / BlinkTime - 0.35f) / 0.65f;
        blink.Add(head, 100 * Math.Clamp(lid, 0, 1), WayToShut());
        right.Add(head, gaze.X + Aim.X);
        up.Add(head, gaze.Y + Aim.Y);
    }

    /// <summary>Lids that went on from where an expression holds them would let the eyeball through.</summary>
    private float WayToShut()
    {
        var narrowed = 0f;
        foreach (var shape in narrowingShapes) narrowed += head.GetShape(shape);
        return 100 - Narrowed * Math.Clamp(narrowed, 0, 100);
    }

    /// <summary>Most of the time he looks ahead.</summary>
    private void LookElsewhere()
    {
        var isAside = glance == Vector2.Zero && chance.NextSingle() < 0.6f;
        glance = isAside ? new Vector2(Between(-70, 70), Between(-25, 25)) : Vector2.Zero;
        nextGlance = isAside ? Between(0.5f, 1.4f) : Between(1.2f, 3.5f);
    }

    private bool IsSeen() =>
        Camera.Main is not { } camera || Vector3.DistanceSquared(camera.Transform.Position, Transform.Position) < SeenFrom * SeenFrom;

    private float Between(float from, float to) => from + (to - from) * chance.NextSingle();
}
