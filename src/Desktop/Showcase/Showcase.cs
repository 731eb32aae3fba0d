/*
 * Registers the scenes that can be asked for by name and holds a plain stage that other scenes can
 * share. Define hands Scenes a builder for each name: fixed ones directly, those made of a subject
 * and a part through Show, and those with open endings through the table of families. Blank shows
 * the pattern for a new scene: make a template, call AddStage for light, ground and camera, then
 * add the objects.
 */
using System.Numerics;

namespace Ostrelle.Desktop;

/// <summary>
/// Scenes for looking at things while they are made. Write a method like <see cref="Blank"/>, name it in
/// <see cref="Define"/> and run <c>./play --scene NAME --png out.png</c>.
/// </summary>
internal static class Showcase
{
    /// <summary>Scenes whose names have more words to them, as "map-24-won".</summary>
    private static readonly Dictionary<string, Func<string, bool, SceneObject>> families = new()
    {
        ["stadium"] = static (name, _) => StadiumScene.Build(name),
        ["match"] = static (name, _) => MatchScreensScene.Build(name),
        ["cutscene"] = static (name, _) => CutsceneScene.Build(name),
        ["shots"] = static (name, _) => ShotsScene.Build(name),
        ["map"] = static (name, _) => MapScene.Build(name),
        ["icons"] = static (name, _) => IconScene.Build(name),
    };

    /// <param name="scene">What is asked for.</param>
    /// <param name="clips">What the scene of clips shows.</param>
    /// <param name="isPicture">Nobody is there to play.</param>
    public static void Define(string? scene, string clips, bool isPicture)
    {
        Localization.Source = Startup.ReadTexts;
        Scenes.Define("blank", Blank);
        Scenes.Define("figure", FigureScene.Build);
        Scenes.Define("kits", KitsScene.Build);
        Scenes.Define("backs", KitsScene.BuildBacks);
        Scenes.Define("shoes", KitsScene.BuildShoes);
        Scenes.Define("balls", KitsScene.BuildBalls);
        Scenes.Define("near", FigureScene.BuildNear);
        Scenes.Define("faces", FacesScene.Build);
        // Each pass of the loop has a name of its own, so each builder keeps the one it was
        // defined with.
        foreach (var name in PortraitScene.Names) Scenes.Define(name, () => PortraitScene.Build(name));
        Scenes.Define("heads", HeadsScene.Build);
        Scenes.Define("canvas", CanvasScene.Build);
        Scenes.Define("widgets", WidgetScene.Build);
        Scenes.Define("effects", EffectsScene.Build);
        foreach (var name in PracticeScene.Names) Scenes.Define(name, () => PracticeScene.Build(name, isPicture));
        foreach (var name in PowerupScene.Names) Scenes.Define(name, () => PowerupScene.Build(name, isPicture));
        foreach (var name in BenchScene.Names) Scenes.Define(name, () => BenchScene.Build(name));
        // One scene for each word: "bag-free", "bag-ftue" and so on. A new word here also needs a
        // case in the class that reads Part.
        Show<BagScene>("bag", "free ftue common rare premium national");
        Show<ShopScene>("shop", "store balls bags boosters short offer ball booster sale bought pick");
        Show<LockerScene>("locker", "own");
        Show<LeagueScene>("league", "up stay late climb ladder rise prize table begin friends alone world career winners");
        // A part may hold a hyphen itself: "cup-later" becomes "duel-cup-later", and the class
        // gets "cup-later" whole.
        Show<DuelScene>("duel", "arenas choice search found won lost search4 found4 won4 tie cup cup-later cup-final cup-won cup-second cup4");
        Show<GiftScene>("gifts", "cash energy few none alone send invite reward");
        Show<FriendsScene>("friends", "list edit world add me player stranger none asked one");
        Show<SocialScene>("social", "inbox news quiet challenges none reply won lost draw toasts");
        // The endings of these names are open, so only the one asked for is defined. "map-24-won"
        // finds its family by "map", is registered under the full name and passes that on, for the
        // builder to read the other words. Without a name, or with one of no family, nothing is
        // added.
        if (scene is not null && families.TryGetValue(scene.Split('-')[0], out var build)) Scenes.Define(scene, () => build(scene, isPicture));
        Scenes.Define("clips", () => ClipScene.Build(clips));
        Scenes.Define("teams", TeamsScene.Build);
        Scenes.Define("cover", CoverScene.Build);
        Scenes.Define("bagstage", BagStageScene.Build);
        Scenes.Define("strangers", StrangersScene.Build);
        Scenes.Define("goal", GoalScene.Build);
        // Show puts a hyphen and a part behind each subject, so the name without a part is defined
        // by hand, with an empty one.
        Scenes.Define("passports", () => ScreenShow.Build<PassportScene>("", isPicture));
        Show<PassportScene>("passports", "hosts");

        void Show<T>(string subject, string parts) where T : ScreenShow, new()
        {
            foreach (var part in parts.Split(' ')) Scenes.Define($"{subject}-{part}", () => ScreenShow.Build<T>(part, isPicture));
        }
    }

    /// <summary>For whoever has asked for one that isn't there.</summary>
    public static string ListNames() => string.Join(", ", Scenes.Names.Concat(families.Keys).Order());

    /// <summary>Ground, sun and a camera at eye level that looks at the origin from 4 m away.</summary>
    public static SceneObject Blank()
    {
        var scene = SceneObject.Template("blank");
        // The camera stands 1.4 high and aims at 0.95 above the origin, so it looks down by about
        // 6 degrees.
        AddStage(scene, new Vector3(0, 1.4f, -4), new Vector3(0, 0.95f, 0));

        var ball = new SceneObject("Ball", scene);
        // The height is half of the ball's scale of 0.22, which sets it on the ground. Change both
        // together.
        ball.Transform.LocalPosition = new Vector3(0.6f, 0.11f, 0.2f);
        ball.Transform.LocalScale = new Vector3(0.22f);
        ball.Add<MeshRenderer>(r => (r.Mesh, r.SharedMaterial) = (Primitives.Sphere(), new Material("Lit")));

        var pole = new SceneObject("Pole", scene);
        // The middle lies as high as the pole's scale in Y, 0.9, which keeps its foot at the
        // ground.
        pole.Transform.LocalPosition = new Vector3(-0.6f, 0.9f, 0);
        pole.Transform.LocalScale = new Vector3(0.4f, 0.9f, 0.4f);
        pole.Add<MeshRenderer>(r => (r.Mesh, r.SharedMaterial) = (Primitives.Capsule(), new Material("Lit").Set("_Color", Color.Parse("#E0312F"))));
        return scene;
    }

    /// <summary>What every figure needs to be seen: light, ground and a camera.</summary>
    public static void AddStage(SceneObject scene, Vector3 eye, Vector3 target)
    {
        // The tag marks it as the main camera; a scene that calls this should not tag a second
        // one.
        var camera = new SceneObject("Camera", scene) { Tag = Camera.MainTag };
        camera.Transform.LocalPosition = eye;
        // Turning comes after placing, because the direction is worked out from where the camera
        // stands.
        camera.Transform.LookAt(target);
        camera.Add<Camera>(c => c.FieldOfView = 40);

        var sun = new SceneObject("Sun", scene);
        sun.Transform.LocalEuler = new Vector3(48, 32, 0);
        sun.Add<Light>(l => (l.Color, l.Intensity) = (Color.Parse("#FFF1D6"), 1.05f));

        var ground = new SceneObject("Ground", scene);
        ground.Transform.LocalScale = new Vector3(60, 1, 60);
        ground.Add<MeshRenderer>(r => (r.Mesh, r.SharedMaterial) = (Primitives.Plane(), new Material("Lit").Set("_Color", Color.Parse("#5FA544")).Set("_Rim", 0)));

        new SceneObject("Atmosphere", scene).Add<Atmosphere>();
    }
}
