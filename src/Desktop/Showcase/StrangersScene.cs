using System.Collections;
using System.Numerics;

namespace Ostrelle.Desktop;

/// <summary>
/// Takes the pictures of opponents who haven't come yet and writes them into their drawings:
/// <c>./play --scene strangers --seconds 2 --png /tmp/last.png</c>. Nobody can tell yet who they are: dark shapes with a rim of light.
/// </summary>
internal static class StrangersScene
{
    private static readonly (string Face, string Hair, string Kit, string Clip)[] strangers =
        [("Ida", "Knot", "Meadow", "IdleCrossedMirrored"), ("Rui", "Curls", "Ember", "IdleBehind"), ("Enzo", "Quiff", "Domino", "IdleCrossed")];

    public static SceneObject Build()
    {
        var scene = SceneObject.Template("strangers");
        var camera = new SceneObject("Camera", scene) { Tag = Camera.MainTag };
        // Two metres from top to bottom, as a StandingView shows them.
        (camera.Transform.LocalPosition, camera.Transform.LocalEuler) = (new Vector3(0, 0.92f, 8), new Vector3(0, 180, 0));
        camera.Add<Camera>(static c => (c.FieldOfView, c.Clear, c.Background) = (14.25f, ClearMode.Color, Color.Clear));
        // From straight behind their outline shines, on both sides.
        var lamp = new SceneObject("Lamp", scene);
        lamp.Add<Light>(static l => (l.Color, l.Intensity, l.CastsShadows) = (Color.White, 50, true));
        // Two nearer ones give arms and clothes some form, and end below the face.
        foreach (var side in new[] { -1, 1 })
        {
            var edge = new SceneObject("Edge", scene) { Transform = { LocalPosition = new Vector3(side, 1, -0.7f) } };
            edge.Add<Light>(static l => (l.Kind, l.Color, l.Intensity, l.Range) = (LightKind.Point, Color.White, 600, 1.4f));
        }
        // The haze leaves a hint of the kit and nothing of the face.
        new SceneObject("Atmosphere", scene).Add<Atmosphere>(static a =>
        {
            (a.AmbientSky, a.AmbientGround) = (Color.Parse("#484848"), Color.Parse("#1C1C1C"));
            (a.FogColor, a.FogStart, a.FogEnd) = (Color.Parse("#363636"), 0, 11);
            (a.Saturation, a.Shade, a.Shine) = (0, Color.Parse("#3474F0"), Color.Parse("#98C4FF"));
        });
        new SceneObject("Studio", scene).Add<Studio>(studio => studio.Strangers =
            [.. strangers.Select(s => StadiumScene.AddPlayer(scene, s.Face, s.Hair, StadiumScene.Kit(s.Kit + "_{0}_01"), 10, s.Clip, Vector3.Zero, 0))]);
        return scene;
    }

    private sealed class Studio : Component
    {
        private const int Width = 512;
        private const int Height = 1024;

        public SceneObject[] Strangers { get; set; } = [];

        protected override void OnBegin()
        {
            // The lamp draws out the shadows before their boots. Those of the lights among which they will stand lie right below.
            foreach (var shadow in Strangers.SelectMany(static stranger => stranger.GetAllInChildren<BlobShadow>())) shadow.Transform.LocalScale *= new Vector3(1, 1, 0.5f);
            StartRoutine(Take());
        }

        private IEnumerator Take()
        {
            yield return Wait.Seconds(1);
            foreach (var (index, stranger) in Strangers.Index())
            {
                foreach (var other in Strangers) other.SetActive(other == stranger);
                yield return Wait.Seconds(0.1f);
                Photograph.PutInto($"screens/onevsoneui.gpak/Stranger{index + 1}.svg", ("figure", Photograph.Take(Camera.Main!, Width, Height)));
            }
            Log.Message("The pictures of strangers are taken.");
        }
    }
}
