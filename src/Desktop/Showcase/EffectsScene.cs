/*
 * Builds a demo scene with six particle systems, a text sign and a ball that circles with a trail
 * behind it. Build starts from the "effects" template, adjusts its sky and sun, and then calls Add
 * once per effect. Add makes the object and its material and lets the given lambda set the
 * emitter's values. The ball is moved by Circler, a component that works out its place anew each
 * frame from the clock alone.
 */
using System.Numerics;

namespace Ostrelle.Desktop;

/// <summary>Fire, ice, sparks, confetti and dust, and a ball that draws a trail.</summary>
internal static class EffectsScene
{
    public static SceneObject Build()
    {
        var scene = SceneObject.Template("effects");
        Showcase.AddStage(scene, new Vector3(0, 1.9f, -6), new Vector3(0, 1.4f, 0));
        scene.Find("Atmosphere")!.Get<Atmosphere>()!.Sky = new Material("Sky").Set("_Top", Color.Parse("#0B1430")).Set("_Horizon", Color.Parse("#27406E"));
        scene.Find("Sun")!.Get<Light>()!.Intensity = 0.5f;

        Add(scene, "Fire", new Vector3(-0.8f, 0.1f, 0), "Particle/Fire", p =>
        {
            (p.Rate, p.Life, p.Speed, p.Size, p.Radius, p.Spread) = (55, new(0.4f, 0.8f), new(1.1f, 2.0f), new(0.3f, 0.55f), 0.2f, 7);
            p.Stretch = 0.12f;
            // Grows from half size to full size at 0.3 of the curve and shrinks to 0.35 at its
            // end, so a flame swells quickly and then tapers.
            p.Growth = new Curve(new CurveKey(0, 0.5f), new CurveKey(0.3f, 1), new CurveKey(1, 0.35f));
        });
        Add(scene, "Embers", new Vector3(-0.8f, 0.4f, 0), "Particle/Glow", p =>
        {
            (p.Rate, p.Life, p.Speed, p.Size, p.Radius, p.Turbulence) = (14, new(0.8f, 1.6f), new(0.8f, 1.6f), new(0.03f, 0.06f), 0.2f, 5);
            p.Colors = [Color.Parse("#FFC14D"), Color.Parse("#FF7A1F")];
        });
        Add(scene, "Ice", new Vector3(0.8f, 0.1f, 0), "Particle/Fire", p =>
        {
            // Recolours the flame shader to blue. Add has made a new material for this call, so
            // the orange "Fire" that uses the same shader keeps its colours.
            p.SharedMaterial!.Set("_Core", Color.Parse("#D9F6FF")).Set("_Edge", Color.Parse("#1C6BE0"));
            (p.Rate, p.Life, p.Speed, p.Size, p.Radius, p.Spread) = (45, new(0.5f, 0.9f), new(0.8f, 1.5f), new(0.3f, 0.5f), 0.2f, 10);
            p.Stretch = 0.12f;
        });
        // With a Rate of 0 the sparks come from the Burst of 60 and not from a steady flow, unlike
        // the other systems here.
        Add(scene, "Sparks", new Vector3(0, 0.2f, 0.4f), "Particle/Glow", p =>
        {
            (p.Rate, p.Burst, p.Duration, p.Life, p.Speed, p.Size) = (0, 60, 0.9f, new(0.4f, 0.9f), new(3, 6), new(0.03f, 0.05f));
            (p.Gravity, p.Stretch, p.Spread, p.Drag, p.Floor) = (1, 0.05f, 50, 1, 0.02f);
            p.Colors = [Color.Parse("#FFE08A"), Color.Parse("#FFB03A")];
        });
        Add(scene, "Dust", new Vector3(0, 0.1f, -1.5f), "Particle/Soft", p =>
        {
            (p.Rate, p.Life, p.Speed, p.Size, p.Spread, p.Drag) = (12, new(0.8f, 1.4f), new(0.3f, 0.8f), new(0.3f, 0.6f), 80, 1.5f);
            p.Colors = [Color.Parse("#C9B48A66")];
            // The factor rises from 0.4 to 1.6, four times the start, so a puff spreads out as it
            // gets older.
            p.Growth = Curve.Linear(0, 0.4f, 1, 1.6f);
        });
        Add(scene, "Confetti", new Vector3(0, 3.6f, 0.5f), "Particle/Confetti", p =>
        {
            (p.Shape, p.Box, p.Rate, p.Life, p.Speed, p.Size) = (EmitShape.Box, new Vector3(4, 1, 0.4f), 50, new(3, 4), new(0, 0.3f), new(0.05f, 0.09f));
            (p.Gravity, p.Drag, p.Turbulence, p.Tumbles, p.Spin) = (0.5f, 3, 3, true, new(200, 500));
            p.Colors = [Color.Parse("#F2C230"), Color.Parse("#E5352F"), Color.Parse("#2F7BE5"), Color.Parse("#37B45A"), Color.White];
            p.Fade = [Color.White, Color.White, Color.White.WithAlpha(0)];
        });

        var sign = new SceneObject("Sign", scene);
        sign.Transform.LocalPosition = new Vector3(0, 2.9f, 1.5f);
        sign.Add<TextMesh>(t => (t.Text, t.FontSize, t.Color, t.Outline, t.OutlineColor) = ("GOAL!\n+1,250", 50, Color.Parse("#FFC83A"), 0.06f, Color.Parse("#5A1E00")));

        var ball = new SceneObject("Ball", scene);
        ball.Transform.LocalScale = new Vector3(0.22f);
        ball.Add<MeshRenderer>(r => (r.Mesh, r.SharedMaterial) = (Primitives.Sphere(), new Material("Lit")));
        ball.Add<Trail>(t => (t.SharedMaterial, t.StartColor, t.EndColor, t.Width) =
            (new Material("Trail"), Color.Parse("#FFD85C"), Color.Parse("#FF5A1F00"), 0.22f));
        ball.Add<Circler>();
        return scene;
    }

    private static void Add(SceneObject scene, string name, Vector3 place, string shader, Action<ParticleSystem> author)
    {
        var o = new SceneObject(name, scene);
        o.Transform.LocalPosition = place;
        // A turn of -90 degrees about X points the object's forward axis straight up, so that
        // effects rise from their place.
        o.Transform.LocalEuler = new Vector3(-90, 0, 0);
        o.Add<ParticleSystem>(p =>
        {
            p.SharedMaterial = new Material(shader);
            // Runs after the material is set, because a lambda may change it, as the one for "Ice"
            // does through SharedMaterial.
            author(p);
        });
    }

    private sealed class Circler : Component
    {
        protected override void OnFrame()
        {
            // At 5 radians per unit of time a lap takes 2π / 5, about 1.26. The height stays
            // between 1.95 and 2.65 and shares its sine with the depth, so the ball is highest
            // where it is farthest from the camera. Nothing adds up between frames, so the path
            // doesn't depend on the frame rate.
            var (sin, cos) = MathF.SinCos(Clock.Time * 5);
            Transform.LocalPosition = new Vector3(cos * 1.1f, 2.3f + sin * 0.35f, sin * 0.9f);
        }
    }
}
