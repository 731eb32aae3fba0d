/*
 * Poses a free kick from bundled templates, steered by the words of a hyphenated name. Build takes
 * them in order: numbers set the quality, then the city's stadium is cloned under a new scene, a
 * mood and a camera view are picked, and ball and players are added. AddPlayers keeps one running
 * count, from which each figure's face, hair, shirt number and clip offset follow. Shot and
 * LateStart do their work later, in OnBegin. StrangersScene borrows AddPlayer and Kit for its own
 * figures.
 */
using System.Numerics;

namespace Ostrelle.Desktop;

/// <summary>
/// A free kick in a stadium: kicker, wall, keeper and everybody else. More words of the scene's name, in any order, say in
/// which city, from where, in which light and at which quality: "stadium-indoor", "stadium-corner-day-2". With "shot" a
/// ball flies into the net, with "empty" nobody is there.
/// </summary>
internal static class StadiumScene
{
    /// <summary>
    /// The height of 0.11 is half of the scale of 0.22 in AddBall, so a sphere one unit across just
    /// touches the ground at y = 0.
    /// </summary>
    private static readonly Vector3 ballPlace = new(0, 0.11f, -20);

    /// <summary>
    /// Turn holds Euler angles in degrees. Keys have to be lower case and free of hyphens, because
    /// Build compares them with the split words as they are.
    /// </summary>
    private static readonly Dictionary<string, (Vector3 Eye, Vector3 Turn)> views = new()
    {
        ["kick"] = (new(0, 2.5f, -26), new(8.3f, 0, 0)),
        ["corner"] = (new(-14, 2.4f, -23), new(11, 32, 0)),
        ["net"] = (new(1.8f, 1.5f, -4.5f), new(2, -27, 0)),
        ["goal"] = (new(2.5f, 1.2f, -6), new(-4, -20, 0)),
        ["spot"] = (new(0, 0.4f, -10.6f), new(-0.55f, 0, 0)),
        ["fans"] = (new(3, 3, -4), new(-3, 6, 0)),
        ["beside"] = (new(1.5f, 1.6f, -4.5f), new(6, 31, 0)),
        ["keeper"] = (new(0.4f, 1.7f, 0.9f), new(3, 180, 0)),
        ["side"] = (new(14, 4, -14), new(-2, -80, 0)),
        ["bench"] = (new(-22, 2.2f, -58), new(2, -60, 0)),
        ["menu"] = (new(0, 1.5f, -34), new(-7, 0, 0)),
        ["portrait"] = (new(0, 1.5f, -34), new(-3.5f, 0, 0)),
        ["high"] = (new(60, 45, -80), new(28, -35, 0)),
    };

    public static SceneObject Build(string name)
    {
        var words = name.Split('-');
        var scene = SceneObject.Template(name);
        foreach (var word in words)
            if (int.TryParse(word, out var level)) Quality.Set(level);
        // Cloned only after the loop above, so the quality is already set when the stadium is
        // made.
        var stadium = Stadium(words);
        stadium.SetParent(scene, keepWorldPose: false);
        // Without a matching word no child is touched, and the moods stay as the template has
        // them. With one, its siblings are switched off.
        if (stadium.Find("Moods")!.Children.FirstOrDefault(m => words.Contains(m.Name.ToLowerInvariant())) is { } mood)
            foreach (var other in stadium.Find("Moods")!.Children) other.SetActive(other == mood);
        // The first word that names a view wins: "stadium-net-corner" gives "net". Without one it
        // is "kick".
        var (eye, turn) = views[words.FirstOrDefault(views.ContainsKey) ?? "kick"];
        var camera = new SceneObject("Camera", scene) { Tag = Camera.MainTag };
        (camera.Transform.LocalPosition, camera.Transform.LocalEuler) = (eye, turn);
        // The pattern with var matches whatever the keyframe is, so "intro" alone decides. The
        // city's enum value is the index, which means that StageFlights.All must keep the order of
        // Stage. This comes after the view's pose and replaces it.
        if (words.Contains("intro") && StageFlights.All[(int)City(words)].matchIntroKeyframes[0] is var start)
            camera.Transform.SetWorldPose(start.position, start.rotation);
        camera.Add<Camera>(c => (c.FieldOfView, c.Far) = (43.5f, 900));

        if (words.Contains("empty")) return scene;
        var shadow = FigureScene.Open("stadium.gpak").Get<SceneObject>("BlobShadow")!;
        // With "shot" no ball lies on the spot and none gets a shadow here; Shot makes its own
        // when it begins.
        if (words.Contains("shot")) new SceneObject("Shot", scene).Add<Shot>();
        else AddShadow(scene, shadow, AddBall(scene, ballPlace).Transform, 0.6f);
        AddPlayers(scene, shadow);
        return scene;
    }

    /// <summary>That of the city among the words, or the national one.</summary>
    private static SceneObject Stadium(string[] words)
    {
        // One name serves twice: in lower case for the bundle's file, and with its capitals for
        // the object inside.
        var city = City(words).ToString();
        return FigureScene.Open(city.ToLowerInvariant() + ".gpak").Get<SceneObject>(city)!.CloneAsleep();
    }

    /// <summary>
    /// Goes through the enum and not the words, so of two cities named the one with the lower value
    /// is taken, whichever was written first.
    /// </summary>
    private static Stage City(string[] words) =>
        Enum.GetValues<Stage>().Where(s => words.Contains(s.ToString().ToLowerInvariant())).DefaultIfEmpty(Stage.National).First();

    /// <summary>
    /// The place is relative to the parent: a spot on the pitch for Build, zero for Shot, whose
    /// flying ball carries this look along.
    /// </summary>
    public static SceneObject AddBall(SceneObject parent, Vector3 place)
    {
        var ball = new SceneObject("Look", parent);
        ball.Transform.LocalPosition = place;
        ball.Transform.LocalEuler = new Vector3(20, 35, 10);
        ball.Transform.LocalScale = new Vector3(0.22f);
        ball.Add<MeshRenderer>(r => (r.Mesh, r.SharedMaterial) = (Primitives.Sphere(), FigureScene.Open("stadium.gpak").Get<Material>("Ball")));
        return ball;
    }

    /// <summary>Softens the place where something stands on the grass.</summary>
    public static void AddShadow(SceneObject scene, SceneObject template, Transform target, float size)
    {
        // The shadow hangs under the scene and knows its target only by reference, so it doesn't
        // inherit the target's turn or scale. The template must carry a BlobShadow.
        var shadow = template.CloneAsleep();
        shadow.SetParent(scene, keepWorldPose: false);
        shadow.Transform.LocalScale = new Vector3(size);
        shadow.Get<BlobShadow>()!.target = target;
    }

    private static void AddPlayers(SceneObject scene, SceneObject shadow)
    {
        var players = FigureScene.Open(Footballer.Bundle);
        // The prefix is five characters long, which is what Add cuts off to get the face. At least
        // one skin must be found, since Add takes a remainder by their number.
        var skins = players.GetAll<Material>().Where(m => m.Name.StartsWith("Skin_", StringComparison.Ordinal)).ToArray();
        // As in a match: hats are for who has won one, and each shirt has its number.
        string[] cuts = ["Quiff", "Buzz", "Crop", "SidePart", "Curls"];
        int[] numbers = [10, 1, 4, 5, 2, 8, 3, 6, 11, 7, 9];
        var (home, away, keeper) = (Kit("Ember_{0}_01"), Kit("Royal_{0}_01"), Kit("Domino_{0}_01"));
        var count = 0;
        Add(home, "Idle1", new(-0.75f, 0, -20.9f), 12);
        Add(keeper, "KeeperIdle0", new(0.2f, 0, -0.6f), 180);
        // Four men, 0.56 apart from x = 0.85 to 2.53, each 0.04 further along z, with the clips 0,
        // 1, 2 and 0 again.
        for (var i = 0; i < 4; i++) Add(away, $"WallIdle{i % 3}", new(0.85f + i * 0.56f, 0, -10.9f + i * 0.04f), 184);
        // The arguments are worked out before Add raises the count, so they see this player's own
        // index. The first here has 6: even, so home, and divisible by three, so "WallIdle1",
        // turned by -6.1 * 9 + 20 = -34.9 degrees.
        foreach (var (x, z) in new[] { (-6.1f, -8f), (-5f, -7.2f), (6.2f, -6.4f), (6.6f, -8.4f), (-1.3f, -9.4f), (-6.6f, -10.5f), (7.4f, -10f), (4.5f, -8.8f), (-8.2f, -13f), (10f, -14f) })
            Add(count % 2 == 0 ? home : away, count % 3 == 0 ? "WallIdle1" : "Idle1", new(x, 0, z), x * 9 + (count % 2 == 0 ? 20 : 180));
        foreach (var (x, z) in new[] { (-16f, -24f), (15f, -26f), (-3f, -34f), (9f, -38f), (-12f, -44f), (20f, -40f), (0f, -52f), (-22f, -33f) })
            Add(count % 2 == 0 ? home : away, "Idle1", new(x, 0, z), x * 5);

        // Steps of 3 through five cuts give five players in a row five different ones. The second
        // player, i = 1, gets "SidePart", number 1 and a clip that starts at 0.37.
        void Add(Material[] kit, string clip, Vector3 place, float turn)
        {
            var i = count++;
            var player = AddPlayer(scene, skins[i * 5 % skins.Length].Name[5..], cuts[i * 3 % cuts.Length], kit, numbers[i % numbers.Length], clip, place, turn);
            player.Add<LateStart>(l => l.Time = i * 0.37f);
            // The shadow follows the child "ROOT" and not the player's own object, so that child
            // has to exist in the template.
            AddShadow(scene, shadow, player.Find("ROOT")!.Transform, 1.2f);
        }
    }

    /// <summary>One who is dressed and goes on with a clip.</summary>
    public static SceneObject AddPlayer(SceneObject scene, string face, string hair, Material[] kit, int number, string clip, Vector3 place, float turn)
    {
        var players = FigureScene.Open(Footballer.Bundle);
        var player = players.Get<SceneObject>(Footballer.Template)!.CloneAsleep();
        player.SetParent(scene, keepWorldPose: false);
        (player.Transform.LocalPosition, player.Transform.LocalEuler) = (place, new Vector3(0, turn, 0));
        // A face is a name shared by two materials: "Ida" needs both "Skin_Ida" and "Eyes_Ida" in
        // the bundle.
        Footballer.Dress(player, Footballer.Skin, players.Get<Material>("Skin_" + face)!, players.Get<Material>("Eyes_" + face)!);
        Footballer.Shape(player, face, 100);
        // The indices 0, 1 and 2 rely on the order in which Kit lists its garments.
        Footballer.Dress(player, Footballer.Shirt, kit[0]);
        Footballer.Dress(player, Footballer.Shorts, kit[1]);
        Footballer.Dress(player, Footballer.Socks, kit[2]);
        Footballer.Wear(player, FigureScene.Open("hair.gpak").Get<SceneObject>(hair)!);
        player.Add<ShirtNumber>(n => n.Digits = players.Get<Material>("ShirtNumber")!).Show(number);
        player.Add<ClipPlayer>(p => (p.Clips, p.DefaultClip, p.PlaysOnWake) = ([players.Get<Clip>(clip)!], players.Get<Clip>(clip), true));
        return player;
    }

    /// <summary>Shirt, shorts and socks.</summary>
    public static Material[] Kit(string set) =>
        [.. new[] { "Shirt", "Shorts", "Socks" }.Select(garment => FigureScene.Open("defaultavataritems.gpak").Get<Material>(string.Format(set, garment))!)];

    /// <summary>A ball on its way into the net.</summary>
    private sealed class Shot : Component
    {
        protected override void OnBegin()
        {
            PitchLayers.Apply();
            StageManager.currentStage = Stage.National;
            // Two high and centred at y = -1, so its upper side lies at y = 0.
            new SceneObject("Ground") { Transform = { Position = new Vector3(0, -1, 0) } }.Add<BoxCollider>(c => c.Size = new Vector3(200, 2, 200));
            PracticeGoal.Build().Initialize();
            var ball = PracticeBall.Build(new Vector3(-1.5f, 1.2f, -4));
            AddBall(ball.Object, Vector3.Zero);
            ball.IsKinematic = false;
            // At 24 along z the ball covers the 4 from its start to z = 0 in about 0.17 seconds.
            ball.Velocity = new Vector3(0, 3.5f, 24);
        }
    }

    /// <summary>Nobody moves in step with his neighbour.</summary>
    private sealed class LateStart : Component
    {
        public float Time;

        /// <summary>
        /// Needs a ClipPlayer with at least one state, which AddPlayer's single clip is there to
        /// provide.
        /// </summary>
        protected override void OnBegin() => Get<ClipPlayer>()!.States[0].Time = Time;
    }
}
