/*
 * Checks how the avatar is placed, animated, filmed and turned for the purpose a screen gives him.
 * The constructor clones him from the shipped bundle and points his three reference places at one
 * object, so a distance tells whether he was moved there. Most tests then set a position mode, let
 * time pass and read the playing clip through Plays. Clips are chosen by chance, so seeds,
 * prefixes and ranges take the place of exact names where the choice is open.
 */
namespace Ostrelle.Game.Tests;

/// <summary>The player's own footballer as the game ships him.</summary>
public sealed class PlayerModelAlignerTests : UiTest
{
    private readonly PlayerModelAligner avatar;
    private readonly SceneObject place;

    public PlayerModelAlignerTests()
    {
        // Lies away from the origin, so that standing there can't be mistaken for never having
        // been moved.
        place = new SceneObject("Place") { Transform = { LocalPosition = new Vector3(3, 0, 2) } };
        var players = Bundle.Open(Path.Combine(ShippedData.Files, Footballer.Bundle), out _);
        avatar = players.Get<SceneObject>("Avatar").Clone().Get<PlayerModelAligner>();
        avatar.playerModelPosRef = avatar.playerModelFTUERef = avatar.playerModelPosRefLockerRoom = place.Transform;
        // With this seed he goes on waiting when he has waited.
        Chance.Seed(1);
        Mannequin.Instance.face = new Face { ID = "Enzo", _BlendNames = ["Enzo"], _BlendWeights = [100] };
    }

    /// <summary>
    /// The first enabled state, or null when nothing plays. During a fade more than one may be
    /// enabled, and the order of the states decides.
    /// </summary>
    private string Plays => avatar._Animation.States.FirstOrDefault(s => s.Enabled)?.Name;

    /// <summary>
    /// Gives for each mode whether he is moved, the clip he starts with and the one that follows. A
    /// question mark stands for whatever lies between the beginning and the end of a name.
    /// </summary>
    [Theory]
    [InlineData(PositionMode.SinglePlayer, false, null, null)]
    [InlineData(PositionMode.LockerRoom, true, "LeftIn", "Warmup")]
    [InlineData(PositionMode.Home, true, "LeftIn", "Idle")]
    [InlineData(PositionMode.PostMatch, false, "Win", "Win?_Loop")]
    [InlineData(PositionMode.FailMatch, false, "Loss", "Loss?_Loop")]
    [InlineData(PositionMode.PostChallenge, false, "Win", "Win?_Loop")]
    [InlineData(PositionMode.FailChallenge, false, "Loss", "Loss?_Loop")]
    [InlineData(PositionMode.ChallengeAcceptedFromLeft, false, "LeftIn", "Warmup")]
    [InlineData(PositionMode.ChallengeAcceptedFromRight, false, null, null)]
    [InlineData(PositionMode.FTUE, true, null, null)]
    public void Each_purpose_has_its_place_and_its_movements(PositionMode mode, bool isPlaced, string first, string later)
    {
        var heard = new List<PositionMode>();
        PlayerModelAligner.OnPositionModeChanges.Add(heard.Add);
        avatar.SetPositionMode(mode);
        Assert.Equal(isPlaced, Vector3.Distance(avatar.Transform.Position, place.Transform.Position) < 0.01f);
        // Passes for any clip when none is expected, since every name starts with an empty text;
        // the next check covers that case.
        Assert.StartsWith(first ?? "", Plays ?? "");
        Assert.Equal(first is null, Plays is null);
        StepSeconds(7.6f);
        // "Win?_Loop" is split into "Win" and "_Loop", which must begin and end the name. "Idle"
        // has no second half, so only its beginning counts.
        Assert.True(later is null ? Plays is null : later.Split('?') is [var start, .. var end] && Plays.StartsWith(start) && Plays.EndsWith(end.LastOrDefault("")), Plays);
        // The listener must have heard the mode exactly once, even after the later clip has begun.
        Assert.Equal([mode], heard);
    }

    /// <summary>Ginger brows used to stand under black hair.</summary>
    [Fact]
    public void Brows_have_the_colour_of_the_haircut_whatever_face_comes_after_it()
    {
        SceneObject Cut(string name) => Bundle.Open(Path.Combine(ShippedData.Files, "hair.gpak"), out _).Get<SceneObject>(name);
        var skin = Footballer.RendererOf(avatar.Object, Footballer.Skin);
        // Wearing the haircut must colour the brows at once, so its own colour is what the skin is
        // compared with.
        var fair = Footballer.Wear(avatar.Object, Cut("Mohawk")).Get<SkinnedRenderer>().SharedMaterial.GetColor("_Color");
        Assert.Equal(fair, skin.SharedMaterial.GetColor("_Hair"));
        // Fresh skin materials know nothing of the hair; the colour has to be carried over when
        // they are put on.
        Footballer.Dress(avatar.Object, Footballer.Skin, new Material("Skin"), new Material("Lit"));
        Assert.Equal(fair, skin.SharedMaterial.GetColor("_Hair"));
    }

    /// <summary>He goes on as the new screen wants it, and not as the old one had planned.</summary>
    [Fact]
    public void Who_leaves_a_result_early_stops_cheering()
    {
        avatar.SetPositionMode(PositionMode.PostChallenge);
        // He is still in the midst of cheering here. The seven seconds below outlast the cheer, so
        // a loop planned after it would show.
        StepSeconds(0.5f);
        avatar.SetPositionMode(PositionMode.Home);
        StepSeconds(7);
        Assert.StartsWith("Idle", Plays);
    }

    /// <summary>The screen after the film showed another way to cheer or to grieve, in the midst of a fade.</summary>
    [Theory]
    [InlineData(PositionMode.PostChallenge)]
    [InlineData(PositionMode.FailChallenge)]
    public void From_a_film_to_its_result_he_goes_on_as_he_was(PositionMode mode)
    {
        // Several seeds, because a single one could pick the same clip twice by luck.
        for (var seed = 0; seed < 8; seed++)
        {
            // Ends the last round's clip, so that this seed makes a fresh choice.
            avatar.StopAnimation();
            Chance.Seed(seed);
            avatar.SetPositionMode(mode);
            StepSeconds(3);
            var seen = Plays;
            // Stands for the film between the two screens. No time passes, so he must be in the
            // same clip immediately and not after a fade.
            avatar.SetPositionMode(PositionMode.SinglePlayer);
            avatar.SetPositionMode(mode);
            Assert.Equal(seen, Plays);
        }
    }

    /// <summary>He used to repeat one clip for as long as the menu was open.</summary>
    [Fact]
    public void In_the_menu_he_mostly_waits_and_sometimes_warms_up_or_juggles_a_ball_that_is_there()
    {
        avatar.SetPositionMode(PositionMode.Home);
        var seen = new Dictionary<string, int>();
        for (var i = 0; i < 2000; i++)
        {
            avatar.PlayAnim();
            seen[Plays] = seen.GetValueOrDefault(Plays) + 1;
        }
        int Count(string start) => seen.Where(s => s.Key.StartsWith(start)).Sum(s => s.Value);
        // Of 2000 choices about 80 percent should be waiting and 10 percent each warming up and
        // juggling. The limits leave room for chance around 1600, 200 and 200.
        Assert.InRange(Count("Idle"), 1500, 1700);
        Assert.InRange(Count("Warmup"), 130, 270);
        Assert.InRange(Count("Juggle"), 130, 270);
        Assert.True(seen.Count > 4);

        var ball = Mannequin.Instance.ballRenderer;
        foreach (var (clip, isShown) in (ReadOnlySpan<(string, bool)>)[("Juggle", true), ("Idle1", false)])
        {
            avatar.PlayAnimation(clip);
            Step(2);
            // The ball may be seen only while he juggles it; two frames let the renderer follow
            // the clip.
            Assert.Equal(isShown, ball.Enabled);
        }
    }

    /// <summary>On every screen he stood about in the same way.</summary>
    [Fact]
    public void A_screen_s_pastimes_follow_each_other_until_he_is_wanted_elsewhere()
    {
        avatar.SetPositionMode(PositionMode.ChallengeAcceptedFromLeft);
        avatar.PassTimeWith("Welcome", "Wave");
        var seen = new List<string> { Plays };
        // Looks ten times a second and notes changes only, so the list shows the order and not how
        // long each clip lasts.
        for (var time = 0f; time < 12; time += 0.1f)
        {
            StepSeconds(0.1f);
            if (Plays != seen[^1]) seen.Add(Plays);
        }
        Assert.Equal(["Welcome", "Wave", "Welcome"], seen);
        // A new mode must drop the pastimes, or they would go on in the menu.
        avatar.SetPositionMode(PositionMode.Home);
        StepSeconds(5);
        Assert.StartsWith("Idle", Plays);
    }

    [Fact]
    public void His_face_goes_with_what_he_does_and_smiles_otherwise()
    {
        var head = Mannequin.Instance.skinRenderer;
        // Finds the shape by its name, as its index depends on the mesh.
        float Of(string shape) => head.GetShape(Array.FindIndex(head.Mesh.Shapes, s => s.Name == shape));
        // Leaves a single clip to choose from, so that the expression checked below is certain.
        avatar._WinAnims = ["Win"];
        avatar.SetPositionMode(PositionMode.PostMatch);
        StepSeconds(1.5f);
        // The face's own shape keeps its full weight while the expression is laid over it.
        Assert.Equal((100, true), (Of("Enzo"), Of("Joy") > 50));
        avatar.PlayIdleAnimation();
        Step(2);
        Assert.Equal((100, 0, true), (Of("Enzo"), Of("Joy"), Of("Smile") > 50));
        avatar.SetPositionMode(PositionMode.SinglePlayer);
        Assert.Equal(0, Of("Smile"));
        // The name stays without a weight. He must then lose the shape instead of failing on the
        // missing entry.
        Mannequin.Instance.face._BlendWeights.Clear();
        avatar.PlayAnimation("Warmup");
        Assert.Equal(0, Of("Enzo"));
    }

    /// <summary>It backed away from him and stood still, and from the second win on it didn't move at all.</summary>
    [Fact]
    public void The_camera_comes_closer_to_each_winner_until_it_shows_his_face()
    {
        var winner = Bundle.Open(Path.Combine(ShippedData.Files, "match.gpak"), out _).Get<SceneObject>("Winner").Clone();
        winner.SetActive(false);
        // The scene has just been switched off, so inactive objects have to be searched too.
        var lens = winner.GetInChildren<Camera>(includeInactive: true);
        // The second round uses the same scene again and must see the camera start from afar once
        // more.
        for (var win = 0; win < 2; win++)
        {
            avatar.SitFor(winner, PositionMode.PostMatch);
            Assert.True(SoftCut.Share > 0, "What was seen before stays until his camera sees him.");
            var heights = new List<float>();
            for (var second = 0; second < 12; second++)
            {
                StepSeconds(1);
                heights.Add(Height());
            }
            Assert.InRange(heights[0], 3, 4.2f);
            Assert.InRange(heights[^1], 1, 2);
            Assert.Equal(heights.OrderDescending(), heights);
            // Sorted order alone would allow standing still; twelve different values prove that it
            // comes closer every second.
            Assert.Equal(12, heights.Distinct().Count());
            winner.SetActive(false);
        }

        // The height that the picture covers at his head, 1.6 above his place. With a field of
        // view of 60 degrees and a distance of 3 it would be about 3.5.
        float Height() => 2 * MathF.Tan(lens.FieldOfView / 2 * Maths.DegreesToRadians) * Vector3.Distance(lens.Transform.Position, winner.Find("Place").Transform.Position + new Vector3(0, 1.6f, 0));
    }

    /// <summary>A flick used to be measured from where the last touch had ended, and to spin him several times.</summary>
    [Fact]
    public void A_swipe_turns_him_and_a_short_one_only_a_little()
    {
        Make<UserInput>();
        avatar.SetSwipingOnPlayer(true);
        // Switching it on twice must not make a swipe count twice.
        avatar.SetSwipingOnPlayer(true);
        Pointer.Press(new Vector2(100, 300)).Move(new Vector2(130, 300)).Move(new Vector2(160, 300)).Wait(2).Release();
        Step(60);
        var first = Turned();
        Assert.InRange(first, -90, -10);
        // Begins 640 to the right of where the last touch ended but moves by only 12, so the turn
        // shows which of the two was measured.
        Pointer.Press(new Vector2(800, 300)).Move(new Vector2(812, 300)).Release();
        Step(120);
        Assert.InRange(Turned() - first, -25, -1);
        Assert.Equal(SwipeRotator.SwipeState.None, avatar.Get<SwipeRotator>().State);

        avatar.SetSwipingOnPlayer(false);
        var last = Turned();
        Pointer.Press(new Vector2(100, 300)).Move(new Vector2(200, 300)).Release();
        Step(30);
        Assert.Equal(last, Turned());

        // Brings the angle from 0 to 360 into a signed one, so that 350 becomes -10 and a small
        // turn to either side stays small.
        float Turned() => avatar.Transform.LocalEuler.Y is > 180 and var y ? y - 360 : avatar.Transform.LocalEuler.Y;
    }
}
