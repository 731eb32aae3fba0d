/*
 * Lays out copies of one player template as a grid in front of the camera, on the stage that
 * Showcase provides.
 */
using System.Numerics;

namespace Ostrelle.Desktop;

/// <summary>Two dozen footballers on a pitch, with people behind: what a match asks of the drawing.</summary>
internal static class TeamsScene
{
    public static SceneObject Build()
    {
        var scene = SceneObject.Template("teams");
        Showcase.AddStage(scene, new Vector3(0, 2.2f, -9), new Vector3(0, 1.2f, 6));
        scene.Find("Camera")!.Get<Camera>()!.FieldOfView = 50;
        if (Bundle.Open(Path.Combine(ShippedData.Files, "players.gpak"), out var error) is not { } players)
            throw new InvalidOperationException(error);
        var figure = players.Get<SceneObject>("Player")!;
        for (var i = 0; i < 24; i++)
        {
            var copy = figure.CloneAsleep();
            copy.SetParent(scene, keepWorldPose: false);
            // Six to a row, from x = -3.125 to 3.125; the whole-number division i / 6 gives four
            // rows, at z = -1, 1.6, 4.2 and 6.8.
            copy.Transform.LocalPosition = new Vector3((i % 6 - 2.5f) * 1.25f, 0, i / 6 * 2.6f - 1);
            // Scatters the turns between 150 and 209 degrees, the same on each run: i = 1 gives
            // 187.
            copy.Transform.LocalEuler = new Vector3(0, 180 + i * 37 % 60 - 30, 0);
        }
        return scene;
    }
}
