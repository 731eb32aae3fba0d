/*
 * Lines up each haircut twice, first from the front and then from behind, and deals the available
 * skins out in turn. Dress, Shape and Wear then give every player matching skin, eyes, head and
 * hair.
 */
using System.Numerics;

namespace Ostrelle.Desktop;

/// <summary>All haircuts on all faces in rows, as for a team photo: from the front, then from behind.</summary>
internal static class HeadsScene
{
    private const int Columns = 8;

    public static SceneObject Build()
    {
        var scene = SceneObject.Template("heads");
        Showcase.AddStage(scene, new Vector3(0, 0.95f, -9), new Vector3(0, 0.95f, 0));
        var camera = scene.Find("Camera")!.Get<Camera>()!;
        (camera.IsOrthographic, camera.OrthographicSize) = (true, 1.1f);
        scene.Find("Ground")!.SetActive(false);
        var players = FigureScene.Open(Footballer.Bundle);
        var skins = players.GetAll<Material>().Where(m => m.Name.StartsWith("Skin_", StringComparison.Ordinal)).ToArray();
        var cuts = FigureScene.Open("hair.gpak").GetAll<SceneObject>();
        for (var i = 0; i < cuts.Count * 2; i++)
        {
            var (cut, turn) = (i % cuts.Count, i < cuts.Count ? 158 : 30);
            var (column, row) = (i % Columns, i / Columns);
            // Chosen by haircut and not by i, so a haircut has the same face from behind as from
            // the front. At least one "Skin_" material must exist, or the remainder fails.
            var skin = skins[cut % skins.Length];
            var player = FigureScene.Place(scene, players, new Vector3((column - 3.5f) * 0.56f, -row * 0.52f, -row * 0.6f), turn, 1);
            Footballer.Dress(player, Footballer.Skin, skin, players.Get<Material>(skin.Name.Replace("Skin_", "Eyes_"))!);
            // Cuts off the five letters of "Skin_": "Skin_Ida" gives the shape "Ida", just as it
            // gave the eyes "Eyes_Ida".
            Footballer.Shape(player, skin.Name[5..], 100);
            Footballer.Wear(player, cuts[cut]);
        }
        return scene;
    }
}
