/*
 * Sets up a free kick with kicker, keeper and wall, to be played or to be seen in a picture. Build
 * passes name and mode to the director, whose OnWake makes the pitch and the shadows. In play a
 * PracticeRound then takes over; for a picture OnBegin starts a prepared shot and OnFrame kicks
 * once. The table of views holds camera and target for the close pictures.
 */
using System.Numerics;

namespace Ostrelle.Desktop;

/// <summary>
/// Free kicks in the stadium with kicker, keeper and wall: "practice" to play. Pictures show a scripted shot; the others
/// look at one of the players from near, and the foot meets the ball after 1.5 seconds.
/// </summary>
internal static class PracticeScene
{
    /// <summary>Where the camera stands, what it looks at, how wide; where the ball would cross the goal line.</summary>
    private static readonly Dictionary<string, (Vector3 Eye, Vector3 LookAt, float Width, Vector2 Target)> views = new()
    {
        ["practice"] = default,
        ["practice-kicker"] = (new(4.4f, 1.3f, -20.2f), new(-0.2f, 0.9f, -19.8f), 50, new(1, 1)),
        ["practice-dive"] = (new(1, 1.5f, -7), new(1.2f, 1, -1), 32, new(2.4f, 1.3f)),
        ["practice-hands"] = (new(0.3f, 1.5f, -7), new(0.2f, 1, -1), 28, new(0.7f, 1.4f)),
        ["practice-wall"] = (new(-1, 1.6f, -17), new(-1.3f, 1.1f, -11), 35, new(-2.8f, 2.9f)),
        ["practice-hit"] = (new(-1, 1.6f, -17), new(-1.3f, 1.1f, -11), 35, new(-2.8f, 1.4f)),
    };

    public static IEnumerable<string> Names => views.Keys;

    public static SceneObject Build(string name, bool isPicture)
    {
        var scene = SceneObject.Template(name);
        FigureScene.Open("national.gpak").Get<SceneObject>("National")!.CloneAsleep().SetParent(scene, keepWorldPose: false);
        // Both values are set while the component is added, because OnWake already reads them.
        new SceneObject("Director", scene).Add<Director>(d => (d.View, d.IsPicture) = (name, isPicture));
        return scene;
    }

    /// <summary>Makes a ball visible.</summary>
    public static void AddLeather(SceneObject ball) =>
        new SceneObject("Leather", ball) { Transform = { LocalScale = new Vector3(PracticeBall.Radius * 2) } }
            .Add<MeshRenderer>(r => (r.Mesh, r.SharedMaterial) = (Primitives.Sphere(), FigureScene.Open("stadium.gpak").Get<Material>("Ball")));

    private sealed class Director : Component
    {
        private const float ImpactTime = 1.5f;

        private PracticeShot shot = null!;
        /// <summary>
        /// Keeps the picture to a single kick, as OnFrame goes on running while the shot is open.
        /// </summary>
        private bool hasFlicked;

        public string View { get; set; } = "";

        public bool IsPicture { get; set; }

        protected override void OnWake()
        {
            // The shadows need the ball and the players of this shot, so it is built first, in
            // play and for pictures alike.
            shot = PracticePitch.Build(20, 0, FigureScene.Open(Footballer.Bundle));
            AddShadows();
            if (!IsPicture)
            {
                Object.Add<PracticeRound>(r => r.shot = shot);
                return;
            }
            // Seeded before the shot is made, so that each run of a picture draws the same random
            // numbers.
            Chance.Seed(1);
            shot.data = PracticeRound.MakeShot(new Vector3(0, 0, -20), 9, 3);
            // The plain "practice" picture keeps the pitch's own view; its entry in the table is
            // empty.
            if (View != "practice") AddCamera();
        }

        protected override void OnBegin()
        {
            if (IsPicture) shot.Begin();
        }

        protected override void OnFrame()
        {
            // In play the flick comes from the player, so nothing is scripted here.
            if (!IsPicture || hasFlicked || !shot.IsOpen) return;
            // This picture swipes over the screen, from the bottom centre up and to the right, and
            // so goes through the real input. The other views skip the swipe and raise the kick
            // with an exact target on the goal line, z = 0.
            if (View == "practice")
                ScriptedInput.Install().Press(new Vector2(0.5f, 0.17f) * Screen.Size).Move(new Vector2(0.6f, 0.68f) * Screen.Size, 14).Release();
            else if (Clock.Time < ImpactTime - shot.kicker.KickClip.Length) return;
            else shot.Get<FlickInterpreter>()!.OnKick.Raise(new KickData { isValid = true, worldTarget = new Vector3(views[View].Target, 0) });
            hasFlicked = true;
        }

        private void AddShadows()
        {
            ContentLoader.Instance.contentParent = Object;
            var manager = new SceneObject("Shadows", Object)
                .Add<BlobShadowManager>(m => m.BlobShadowTemplate = FigureScene.Open("stadium.gpak").Get<SceneObject>("BlobShadow")!);
            manager.RequestShadow(BlobShadowType.Ball, shot.ball.Transform, useInitialPosition: false);
            manager.RequestShadow(BlobShadowType.Player, shot.kicker.SpineCenter, useInitialPosition: false);
            manager.RequestShadow(BlobShadowType.Player, shot.keeper.Transform, useInitialPosition: false);
        }

        /// <summary>
        /// Must not run for a name outside the table, since the lookup would throw.
        /// </summary>
        private void AddCamera()
        {
            var (eye, lookAt, width, _) = views[View];
            var camera = new SceneObject("View") { Transform = { Position = eye } };
            camera.Transform.LookAt(lookAt);
            camera.Add<Camera>(c => (c.FieldOfView, c.Depth) = (width, 1));
        }
    }
}
