/*
 * Lays out clips as a grid of still figures for comparison. Build splits the text into clips and
 * adds two rows for each, seen from the side and from the front, under an orthographic camera
 * fitted to their number. AddRow reads the clip's range and gives every figure its own time.
 * StillPose then samples that time once and stops the clip, so that the figure stays as it is.
 */
using System.Numerics;

namespace Ostrelle.Desktop;

/// <summary>
/// Clips as rows of poses, each from the side and from the front: <c>--clip "VolleyKick Walk"</c>, or a part of a
/// clip as <c>VolleyKick:0.1-0.3</c>.
/// </summary>
internal static class ClipScene
{
    private const int Poses = 9;
    private const float CellWidth = 1.7f;
    private const float CellHeight = 2.5f;

    public static SceneObject Build(string clips)
    {
        if (Bundle.Open(Path.Combine(ShippedData.Files, "players.gpak"), out var error) is not { } players)
            throw new InvalidOperationException(error);
        var scene = SceneObject.Template("clips");
        var names = clips.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        // Two clips make rows at heights 7.5, 5, 2.5 and 0. The camera's middle is then 4.8 and
        // its half height 5, so the view goes from -0.2 to 9.8, with a little room under the
        // lowest floor. Sideways it aims at the middle of the nine cells, 6.8.
        Showcase.AddStage(scene, new Vector3((Poses - 1) * CellWidth / 2, names.Length * CellHeight - 0.2f, -20), new Vector3((Poses - 1) * CellWidth / 2, names.Length * CellHeight - 0.2f, 0));
        scene.Find("Ground")!.SetActive(false);
        scene.Find("Camera")!.Get<Camera>()!.IsOrthographic = true;
        scene.Find("Camera")!.Get<Camera>()!.OrthographicSize = names.Length * CellHeight;
        for (var i = 0; i < names.Length; i++)
        {
            // Heights count down from the top, so that the clips appear in the order in which they
            // were typed. A turn of 180 faces the camera.
            AddRow(scene, players, names[i], (2 * (names.Length - i) - 1) * CellHeight, 90);
            AddRow(scene, players, names[i], (2 * (names.Length - i) - 2) * CellHeight, 180);
        }
        return scene;
    }

    private static void AddRow(SceneObject scene, Bundle players, string part, float height, float turn)
    {
        // Only a text that splits into exactly three is taken as a range: "VolleyKick:0.1-0.3"
        // gives 0.1 to 0.3. Anything else is a clip's name as a whole, played from 0 to its end.
        var (name, from, to) = part.Split(':', '-') is [var n, var a, var b] ? (n, float.Parse(a), float.Parse(b)) : (part, 0, float.MaxValue);
        // An unknown clip leaves its rows empty while the others are still drawn.
        if (players.Get<Clip>(name) is not { } clip)
        {
            Log.Error($"There is no clip '{name}'.");
            return;
        }
        var floor = new SceneObject("Floor", scene);
        floor.Transform.LocalPosition = new Vector3((Poses - 1) * CellWidth / 2, height, 0);
        floor.Transform.LocalScale = new Vector3(Poses * CellWidth, 1, 3);
        floor.Add<MeshRenderer>(r => (r.Mesh, r.CastsShadows, r.SharedMaterial) = (Primitives.Plane(), false, new Material("Lit").Set("_Color", Color.Parse("#5FA544"))));
        for (var i = 0; i < Poses; i++)
        {
            var figure = players.Get<SceneObject>("Player")!.CloneAsleep();
            figure.SetParent(scene, keepWorldPose: false);
            figure.Transform.LocalPosition = new Vector3(i * CellWidth, height, 0);
            figure.Transform.LocalEuler = new Vector3(0, turn, 0);
            figure.Add<ClipPlayer>(p => p.Add(clip));
            // The first pose shows the start and the last one the end, which is never later than
            // the clip's length. For 0.1 to 0.3 the steps are 0.025, so the third figure stands at
            // 0.15. Multiplying by i before dividing keeps the sum in floats.
            var time = from + (Math.Min(to, clip.Length) - from) * i / (Poses - 1);
            figure.Add<StillPose>(p => p.Time = time);
        }
    }

    /// <summary>Shows one moment of the player's first clip, with the figure in the middle of its cell.</summary>
    private sealed class StillPose : Component
    {
        public float Time;

        protected override void OnBegin()
        {
            // AddRow gives the player one clip, so that is its first state. Clamping matters for
            // the last pose, whose time may be the clip's very end and would start over in a loop.
            var state = Get<ClipPlayer>()!.States[0];
            (state.Wrap, state.Time, state.Enabled, state.Weight) = (WrapMode.Clamp, Time, true, 1);
            Get<ClipPlayer>()!.Sample();
            state.Enabled = false;
            // Only after sampling, which may have moved the root: a clip that runs forward would
            // carry the figure out of its cell.
            var root = Object.Find("ROOT")!.Transform;
            (root.LocalPosition, root.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
            var ball = new SceneObject("Ball", Object.FindDeep("Ball_root"));
            ball.Transform.LocalScale = new Vector3(0.22f);
            ball.Add<MeshRenderer>(r => (r.Mesh, r.SharedMaterial) = (Primitives.Sphere(), new Material("Lit")));
        }
    }
}
