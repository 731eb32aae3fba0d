/*
 * Lines up every face of the footballer pack in a grid, a column for each face and a row for each
 * expression, before an orthographic camera. Build finds the faces by their materials, then
 * dresses, shapes and places one figure for each cell. AddRoom supplies camera, lamp and ambient
 * light, and can be used for other scenes as well.
 */
using System.Numerics;

namespace Ostrelle.Desktop;

/// <summary>
/// All faces in the warm light of a room, a column each: calm, glad, angry and disappointed. By the scene's name they
/// are seen from the front, from an angle or from the side.
/// </summary>
internal static class PortraitScene
{
    private static readonly Dictionary<string, float> turns = new() { ["portraits"] = 180, ["portraits-angle"] = 142, ["portraits-side"] = 90 };

    private static readonly string[] expressions = ["", "Joy", "Anger", "Sad"];

    private static readonly string[] cuts = ["Crop", "Quiff", "Buzz", "SidePart", "Curls", "Spikes", "Buzz", "Crop"];

    public static IEnumerable<string> Names => turns.Keys;

    public static SceneObject Build(string name)
    {
        var scene = SceneObject.Template(name);
        AddRoom(scene);
        var players = FigureScene.Open(Footballer.Bundle);
        var hair = FigureScene.Open("hair.gpak");
        // The faces are whatever follows "Eyes_" in the names of the materials; each needs a
        // "Skin_" material of the same name too.
        var faces = players.GetAll<Material>().Where(m => m.Name.StartsWith("Eyes_", StringComparison.Ordinal)).Select(m => m.Name[5..]).ToArray();
        for (var i = 0; i < faces.Length * expressions.Length; i++)
        {
            var (column, row) = (i % faces.Length, i / faces.Length);
            // Columns are centred on zero: with eight faces they run from -3.5 * 0.305 = -1.07 to
            // 1.07. Each lower row also stands 0.55 nearer to the camera, in front of the row
            // above; without perspective this does not change its size.
            var place = new Vector3((column - (faces.Length - 1) / 2f) * 0.305f, -row * 0.365f, -row * 0.55f);
            var player = FigureScene.Place(scene, players, place, turns[name], 1);
            var face = faces[column];
            Footballer.Dress(player, Footballer.Skin, players.Get<Material>("Skin_" + face)!, players.Get<Material>("Eyes_" + face)!);
            Footballer.Shape(player, face, 100);
            Footballer.Shape(player, expressions[row], 100);
            // Cuts repeat after eight columns, and a cut that the pack lacks is replaced by its
            // first hair.
            Footballer.Wear(player, hair.Get<SceneObject>(cuts[column % cuts.Length]) ?? hair.GetAll<SceneObject>()[0]);
        }
        return scene;
    }

    public static void AddRoom(SceneObject scene)
    {
        var camera = new SceneObject("Camera", scene) { Tag = Camera.MainTag };
        camera.Transform.LocalPosition = new Vector3(0, 1.16f, -12);
        // Half the height is 0.76, so the picture reaches from 0.40 to 1.92 around the camera's
        // height of 1.16.
        camera.Add<Camera>(c => (c.IsOrthographic, c.OrthographicSize, c.Clear, c.Background) = (true, 0.76f, ClearMode.Color, Color.Parse("#5A4232")));

        AddLight("Lamp", new Vector3(38, 28, 0), "#FFE2B8", 0.95f);
        new SceneObject("Atmosphere", scene).Add<Atmosphere>(a =>
            (a.AmbientSky, a.AmbientGround) = (new Color(0.56f, 0.50f, 0.46f), new Color(0.34f, 0.26f, 0.20f)));

        void AddLight(string name, Vector3 turn, string color, float intensity)
        {
            var lamp = new SceneObject(name, scene);
            lamp.Transform.LocalEuler = turn;
            lamp.Add<Light>(l => (l.Color, l.Intensity) = (Color.Parse(color), intensity));
        }
    }
}
