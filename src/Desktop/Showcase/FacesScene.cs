/*
 * Sets up one player for each blend shape of the skin mesh in a grid of four columns, each with
 * just that shape raised to 100, so that the shapes can be compared side by side.
 */
using System.Numerics;

namespace Ostrelle.Desktop;

/// <summary>Every blend shape of the face at its full strength.</summary>
internal static class FacesScene
{
    private const int Columns = 4;

    public static SceneObject Build()
    {
        var scene = SceneObject.Template("faces");
        Showcase.AddStage(scene, new Vector3(0, 1.60f, -6), new Vector3(0, 1.42f, 0));
        scene.Find("Camera")!.Get<Camera>()!.FieldOfView = 9.5f;
        var players = FigureScene.Open(Footballer.Bundle);
        var shapes = players.Get<Mesh>(Footballer.Skin)!.Shapes;
        for (var i = 0; i < shapes.Length; i++)
        {
            // Shape 5 is in column 1 of row 1: x = (1 - 1.5) * 0.33 = -0.165, y = 0.10 - 0.29 =
            // -0.19, z = -0.25. Lower rows stand nearer the camera, so bodies above don't cover
            // their faces.
            var place = new Vector3((i % Columns - 1.5f) * 0.33f, 0.10f - i / Columns * 0.29f, -i / Columns * 0.25f);
            var player = FigureScene.Place(scene, players, place, i / Columns == 0 ? 180 : 155, 1);
            Footballer.Shape(player, shapes[i].Name, 100);
            Footballer.Wear(player, FigureScene.Open("hair.gpak").Get<SceneObject>("Buzz")!);
        }
        return scene;
    }
}
