using System.Numerics;

namespace Ostrelle.Desktop;

/// <summary>The footballer from the front, the side and the back, and his face from near.</summary>
internal static class FigureScene
{
    public static SceneObject Build()
    {
        var scene = SceneObject.Template("figure");
        Showcase.AddStage(scene, new Vector3(0, 1.3f, -7), new Vector3(0, 0.95f, 0));
        scene.Find("Camera")!.Get<Camera>()!.FieldOfView = 22;
        if (Bundle.Open(Path.Combine(ShippedData.Files, "players.gpak"), out var error) is not { } players)
            throw new InvalidOperationException(error);
        var figure = players.Get<SceneObject>("Player")!;
        Place(figure, new Vector3(-1.05f, 0, 0), 170);
        Place(figure, new Vector3(-0.35f, 0, 0), 110);
        Place(figure, new Vector3(0.35f, 0, 0), 0);
        return scene;

        void Place(SceneObject template, Vector3 position, float turn)
        {
            var copy = template.CloneAsleep();
            copy.SetParent(scene, keepWorldPose: false);
            copy.Transform.LocalPosition = position;
            copy.Transform.LocalEuler = new Vector3(0, turn, 0);
        }
    }
}
