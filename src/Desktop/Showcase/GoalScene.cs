using System.Collections;
using System.Numerics;

namespace Ostrelle.Desktop;

/// <summary>
/// Takes the picture on the page against the clock anew and writes it into its drawing:
/// <c>./play --scene goal --seconds 3 --png /tmp/last.png</c>. The goal is photographed apart from the stands, which lie out of focus behind it.
/// </summary>
internal static class GoalScene
{
    public static SceneObject Build()
    {
        var scene = StadiumScene.Build("stadium-international-goal-empty");
        var camera = scene.Find("Camera")!;
        (camera.Transform.LocalPosition, camera.Transform.LocalEuler) = (new Vector3(0, 0.65f, -5.6f), Vector3.Zero);
        new SceneObject("Studio", scene).Add<Studio>(studio => studio.Stadium = scene.Children[0]);
        return scene;
    }

    private sealed class Studio : Component
    {
        private const int Width = 1230;
        private const int Height = 627;

        public SceneObject Stadium { get; set; } = null!;

        protected override void OnBegin() => StartRoutine(TakeBoth());

        private IEnumerator TakeBoth()
        {
            var camera = Camera.Main!;
            var goal = Stadium.Find("GoalPost")!;
            goal.SetActive(false);
            yield return Wait.Seconds(1);
            var far = Photograph.Take(camera, Width / 3, Height / 3);

            goal.SetParent(Object.Parent!, keepWorldPose: true);
            goal.SetActive(true);
            Stadium.SetActive(false);
            new SceneObject("Lamp", Object.Parent) { Transform = { LocalEuler = new Vector3(50, 20, 0) } }.Add<Light>();
            (camera.Clear, camera.Background, camera.HasFog) = (ClearMode.Color, Color.Clear, false);
            yield return Wait.Seconds(0.5f);
            Photograph.PutInto("screens/blitz.gpak/Invitation.svg", ("far", far), ("near", Photograph.Take(camera, Width, Height)));
            Log.Message("The picture against the clock is taken.");
        }
    }
}
