using System.Collections;
using System.Numerics;

namespace Ostrelle.Desktop;

/// <summary>
/// Takes the loading screen's picture anew and writes it into its drawing: <c>./play --scene cover --seconds 3 --png /tmp/last.png</c>.
/// Winners and stadium are photographed apart, so that the drawing can put light and haze between them.
/// </summary>
internal static class CoverScene
{
    private const float Heading = 8;

    public static SceneObject Build()
    {
        var scene = StadiumScene.Build("stadium-national-evening-kick-empty");
        var stadium = scene.Children[0];
        var camera = scene.Find("Camera")!;
        (camera.Transform.LocalPosition, camera.Transform.LocalEuler) = (new Vector3(-3, 0.95f, -23), new Vector3(-7, Heading, -4));
        // Logo and bar stand at the right on a monitor.
        (camera.Get<Camera>()!.FieldOfView, camera.Get<Camera>()!.Shift) = (50, new Vector2(-0.306f, 0));

        var winners = new SceneObject("Winners", scene);
        (winners.Transform.LocalPosition, winners.Transform.LocalEuler) = (camera.Transform.LocalPosition with { Y = 0 }, new Vector3(0, Heading, 0));
        AddLights(winners);
        var kit = StadiumScene.Kit("Ember_{0}_01");
        var hero = Add("Enzo", "Quiff", 10, "Photo_Ball", new(0.025f, -0.05f, 2.05f), 180);
        OpenHands(hero);
        Footballer.Shape(hero, "Shout", 35);
        Footballer.Shape(hero, "Anger", 8);
        StadiumScene.AddBall(hero.FindDeep("Ball_root")!, Vector3.Zero);
        Add("Kofi", "Curls", 7, "Photo_Fist", new(-0.37f, -0.05f, 3), 172);
        Add("Callum", "SidePart", 8, "Photo_Leap", new(0.49f, -0.16f, 2.9f), 186);
        new SceneObject("Studio", scene).Add<Studio>(studio => (studio.Stadium, studio.Winners) = (stadium, winners));
        return scene;

        SceneObject Add(string face, string hair, int number, string clip, Vector3 place, float turn)
        {
            var player = StadiumScene.AddPlayer(winners, face, hair, kit, number, clip, place, turn);
            Footballer.Shape(player, "Joy", 100);
            // Joy alone lifts the brows as if he were worried.
            Footballer.Shape(player, "Anger", 22);
            return player;
        }
    }

    /// <summary>Joy clenches the hands as well, but this one's hold a ball.</summary>
    private static void OpenHands(SceneObject player)
    {
        var skin = Footballer.RendererOf(player, Footballer.Skin);
        var mesh = skin.Mesh!;
        skin.Mesh = new Mesh
        {
            Vertices = mesh.Vertices, Normals = mesh.Normals, Uvs = mesh.Uvs, Colors = mesh.Colors, Triangles = mesh.Triangles,
            Weights = mesh.Weights, BoneNames = mesh.BoneNames, BindPoses = mesh.BindPoses,
            Shapes = [.. mesh.Shapes.Select(shape => shape with { Offsets = [.. shape.Offsets.Select((way, i) => mesh.Vertices[i].Y > 1.3f ? way : Vector3.Zero)] })],
        };
    }

    /// <summary>
    /// The evening glows round their edges, and whoever takes the picture brings a lamp for their faces. A sun behind them
    /// would come past an arm or into a fold, and lie on a shirt like a patch.
    /// </summary>
    private static void AddLights(SceneObject winners)
    {
        Add("Lamp", "#FFF0E0", 2.3f, new(-1.1f, 2.2f, 0.3f));
        Add("Glow at the left", "#FF8A3C", 16, new(-1.5f, 2.2f, 3.6f));
        Add("Glow at the right", "#FFC060", 16, new(1.5f, 2.2f, 3.4f));
        new SceneObject("Air", winners).Add<Atmosphere>(static a => (a.AmbientSky, a.AmbientGround) = (Color.Parse("#B4A6CC"), Color.Parse("#9C7868")));

        void Add(string name, string color, float power, Vector3 place)
        {
            var light = new SceneObject(name, winners) { Transform = { LocalPosition = place } };
            light.Add<Light>(l => (l.Kind, l.Color, l.Intensity, l.Range) = (LightKind.Point, Color.Parse(color), power, 5));
        }
    }

    private sealed class Studio : Component
    {
        private const int Width = 2467;
        private const int Height = 1280;

        public SceneObject Stadium { get; set; } = null!;
        public SceneObject Winners { get; set; } = null!;

        protected override void OnBegin() => StartRoutine(TakeBoth());

        private IEnumerator TakeBoth()
        {
            var camera = Camera.Main!;
            Winners.SetActive(false);
            yield return Wait.Seconds(1);
            var far = Photograph.Take(camera, Width / 2, Height / 2);

            Winners.SetActive(true);
            Stadium.SetActive(false);
            (camera.Clear, camera.Background, camera.HasFog) = (ClearMode.Color, Color.Clear, false);
            yield return Wait.Seconds(0.5f);
            Photograph.PutInto("screens/common.gpak/cheers.svg", ("far", far), ("near", Photograph.Take(camera, Width, Height)));
            Log.Message("The loading screen's picture is taken.");
        }
    }
}
