using System.Numerics;

namespace Ostrelle.Desktop;

/// <summary>The national stadium as a free kick shows it.</summary>
internal static class StadiumScene
{
    public static SceneObject Build(string view)
    {
        var scene = SceneObject.Template("stadium");
        var stadium = FigureScene.Open("national.gpak").Get<SceneObject>("National")!.CloneAsleep();
        stadium.SetParent(scene, keepWorldPose: false);
        var camera = new SceneObject("Camera", scene) { Tag = Camera.MainTag };
        var (eye, euler) = view switch
        {
            "goal" => (new Vector3(2.5f, 1.2f, -6), new Vector3(-4, -20, 0)),
            "stands" => (new Vector3(0, 9, -45), new Vector3(8, 0, 0)),
            "side" => (new Vector3(-12, 2.4f, -23), new Vector3(11, 30, 0)),
            "back" => (new Vector3(0, 1.7f, 1.2f), new Vector3(0, 180, 0)),
            "high" => (new Vector3(60, 45, -80), new Vector3(28, -35, 0)),
            _ => (new Vector3(0, 2.4f, -25), new Vector3(11, 0, 0)),
        };
        camera.Transform.LocalPosition = eye;
        camera.Transform.LocalEuler = euler;
        camera.Add<Camera>(c => (c.FieldOfView, c.Far) = (43.5f, 900));
        return scene;
    }
}
