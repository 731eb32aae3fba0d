/*
 * Starts a developers' bench by name. Build makes a scene with nothing but a Director, which looks
 * its name up in the table and runs the routine found there once it begins. The routine then makes
 * light, figures and bench components itself, and those which need the game's data first yield
 * ReadData. Setup that a component relies on, such as the clothes catalogue, is done before the
 * component is added.
 */
using System.Collections;
using System.Numerics;

namespace Ostrelle.Desktop;

/// <summary>
/// The developers' test benches: "bench-powerup" kicks a ball with a powerup's effect on it, "bench-dresser" puts clothes on the
/// player's figure, "bench-camera" tries the camera of the game's pictures, "bench-catalogue" lists all clothes, "bench-walk" has keys
/// walk a figure about, "bench-opponent" poses one, "bench-gesture" has patterns traced and drawn. "quick-play" is
/// the whole game, in which the key P plays the first level at once.
/// </summary>
internal static partial class BenchScene
{
    /// <summary>
    /// A bench is added by an entry here alone: Names lists the keys, and the Director calls the
    /// value. The functions are iterators, so calling one runs none of its body until the routine
    /// is stepped.
    /// </summary>
    private static readonly Dictionary<string, Func<IEnumerator>> benches = new()
    {
        ["bench-powerup"] = TryPowerups,
        ["bench-dresser"] = Dress,
        ["bench-camera"] = TryCamera,
        ["bench-catalogue"] = ListClothes,
        ["bench-walk"] = Walk,
        ["bench-opponent"] = PoseOpponent,
        ["bench-gesture"] = DrawGestures,
        ["quick-play"] = PlayQuickly,
    };

    public static IEnumerable<string> Names => benches.Keys;

    /// <summary>
    /// The name isn't checked here. One that is no key of the table throws only when the Director
    /// begins.
    /// </summary>
    public static SceneObject Build(string name)
    {
        var scene = SceneObject.Template(name);
        new SceneObject("Director", scene).Add<Director>(d => d.Bench = name);
        return scene;
    }

    private static IEnumerator TryPowerups()
    {
        FigureScene.Open("national.gpak").Get<SceneObject>("National")!.Clone();
        var shot = PracticePitch.Build(16);
        PracticeScene.AddLeather(shot.ball.Object);
        var effects = FigureScene.Open("powerups.gpak");
        // Position is a value, so the spot keeps the place where the ball lay at the start,
        // however far the ball is kicked later. Its turn towards (0.8, 2.2, 0) gives the kick a
        // direction.
        var spot = new SceneObject("Spot") { Transform = { Position = shot.ball.Transform.Position } }.Transform;
        spot.LookAt(new Vector3(0.8f, 2.2f, 0));
        var near = new SceneObject("GoalCamera") { Transform = { Position = new Vector3(4, 1.6f, -5) } };
        near.Transform.LookAt(new Vector3(0, 1.2f, 0));
        new SceneObject("Bench").Add<PowerUpDevController>(bench =>
        {
            bench.powerupTemplates = [.. new[] { "FireBall", "MagnetBall", "GoldenBall", "FreezeBall", "MultiBall" }.Select(effects.Get<SceneObject>)!];
            (bench.ball, bench.goal, bench.ballKickPosition) = (shot.ball.Object.GetOrAdd<CollisionAnnouncer>(), shot.goal, spot);
            (bench.kickCam, bench.goalCam) = (Camera.Main, near.Add<Camera>(static c => c.FieldOfView = 40));
            bench.guiBox = new Rect(8, 8, 168, 0);
        });
        yield break;
    }

    private static IEnumerator Dress()
    {
        yield return ReadData();
        Light(new Vector3(0, 1.67f, 0));
        // A static field that the clothes screens share, so it is set before the bench that shows
        // them exists.
        LockerRoomLogic.articleCat = Catalogue;
        var figure = FigureScene.Open(Footballer.Bundle).Get<SceneObject>("Avatar")!.Clone();
        figure.Name = "Player";
        figure.Transform.LocalEuler = new Vector3(0, 180, 0);
        new SceneObject("Bench").Add<MannequinUI>(bench => bench.mann = figure.GetInChildren<Mannequin>()!);
    }

    private static IEnumerator TryCamera()
    {
        yield return ReadData();
        ScreenStage.AddPopup(ScreenStage.AddRoot(new SceneObject("Screens")));
        Light(new Vector3(-0.45f, 0.95f, 0));
        var figure = FigureScene.Open(Footballer.Bundle).Get<SceneObject>(Footballer.Template)!.Clone();
        var eye = new SceneObject("Eye") { Transform = { Position = new Vector3(0, 1.5f, -2) } };
        eye.Transform.LookAt(new Vector3(0, 1.4f, 0));
        var camera = eye.Add<Camera>(static c => c.FieldOfView = 30);
        // Switched off, so that it draws nothing by itself beside the stage's camera. The bench
        // gets it as its custom camera.
        camera.Enabled = false;
        ImageCameraManager.InitializeCameraRig();
        new SceneObject("Bench").Add<ImageCameraTest>(bench => (bench.customCamera, bench.animatedObject) = (camera, figure));
    }

    private static IEnumerator ListClothes()
    {
        LockerRoomLogic.articleCat = Catalogue;
        new SceneObject("Bench").Add<SerObjGUI>();
        yield break;
    }

    private static IEnumerator PlayQuickly()
    {
        Startup.Begin("");
        TutorialManager.Teaches = false;
        // The state machine may not exist yet while the game starts, so its instance is tested
        // before its state is read.
        yield return Wait.Until(static () => GraskFSM.pInstance && GraskFSM.pInstance.current.name == States.MainMenu);
        new SceneObject("QuickPlay").Add<QuickPlay>(static play => play._MatchData = StageManager.GetMatches(Stage.Street)[0]);
    }

    /// <summary>
    /// Starts the reading and returns the wait without waiting: the caller has to yield it, or it
    /// goes on with data that isn't there.
    /// </summary>
    private static Wait ReadData()
    {
        ResourceManager.Init();
        return Wait.Until(static () => ResourceManager.pIsReady);
    }

    private static ArticleCatalogue Catalogue => FigureScene.Open("catalogue.gpak").Get<ArticleCatalogue>("ArticleCatalogue")!;

    /// <param name="middle">Of the picture, so that the figure stands beside the buttons.</param>
    private static void Light(Vector3 middle)
    {
        var scene = SceneObject.Template("Stage");
        // The camera stands 0.35 above the middle and 5 in front of it, and looks at it. A middle
        // of (0, 0.95, 0) puts it at (0, 1.3, -5).
        Showcase.AddStage(scene, middle + new Vector3(0, 0.35f, -5), middle);
        scene.Clone();
    }

    private sealed class Director : Component
    {
        public string Bench { get; set; } = "";

        protected override void OnBegin()
        {
            // The bench's routine runs on this object. "quick-play" starts the whole game, and a
            // scene loaded on the way to the main menu would otherwise take the Director and its
            // waiting routine along.
            Object.SurvivesSceneLoads = true;
            Transfer.ReadsInPlace = true;
            StartRoutine(benches[Bench]());
        }
    }
}
