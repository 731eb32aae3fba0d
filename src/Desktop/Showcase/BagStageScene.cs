using System.Collections;
using System.Numerics;

namespace Ostrelle.Desktop;

/// <summary>
/// Takes the picture before which loot bags are opened, the locker room in the evening, and writes it into its drawing:
/// <c>./play --scene bagstage --seconds 2 --png /tmp/last.png</c>.
/// </summary>
internal static class BagStageScene
{
    private static readonly string[] shirts = ["Harbour_Shirt_01", "Ember_Shirt_01", "Samba_Shirt", "Vale_Shirt_01", "Royal_Shirt_01", "Copper_Shirt_01", "Meadow_Shirt_01"];

    public static SceneObject Build()
    {
        var scene = SceneObject.Template("bagstage");
        var camera = new SceneObject("Camera", scene) { Tag = Camera.MainTag };
        (camera.Transform.LocalPosition, camera.Transform.LocalEuler) = (new Vector3(0, 1.5f, 3.1f), new Vector3(4, 180, 0));
        camera.Add<Camera>(static c => (c.FieldOfView, c.HasFog) = (36, false));
        new SceneObject("Atmosphere", scene).Add<Atmosphere>();

        var room = FigureScene.Open("lockerroom.gpak").Get<SceneObject>("LockerRoom")!.Find("Room")!.Clone(scene);
        (room.Transform.LocalPosition, room.Transform.LocalEuler) = (Vector3.Zero, Vector3.Zero);
        room.Find("Name")!.DestroyNow();
        // By night wood has little colour left, so the bags have all of it.
        room.Find("Walls")!.Get<MeshRenderer>()!.Material!.Set("_Color", Color.Parse("#7F8FDC"));
        var hooks = room.Find("Shirts")!;
        hooks.Get<HungShirts>()!.Enabled = false;
        var pictures = FigureScene.Open("shirticons.gpak");
        foreach (var (i, hook) in hooks.Children.Index())
        {
            hook.Get<Flare>()!.Material!.MainTexture = pictures.Get<Texture>(shirts[i]);
            hook.SetActive(true);
        }
        new SceneObject("Studio", scene).Add<Studio>();
        return scene;
    }

    private sealed class Studio : Component
    {
        private const int Width = 925;
        private const int Height = 580;

        protected override void OnBegin() => StartRoutine(Take());

        private static IEnumerator Take()
        {
            yield return Wait.Seconds(0.5f);
            Photograph.PutInto("screens/uiopenbag.gpak/Stage.svg", ("lockers", Photograph.Take(Camera.Main!, Width, Height)));
            Log.Message("The picture behind the loot bags is taken.");
        }
    }
}
