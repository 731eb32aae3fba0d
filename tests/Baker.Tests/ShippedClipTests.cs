/*
 * Checks the shipped clips by posing a ClipOnFigure at chosen times and measuring where its bones
 * are. A figure shows one moment at a time, so tests that compare two moments use two figures or
 * note a place before moving on. AssertSame is the common check that two poses meet. The
 * collection keeps these tests from running at the same time as others in "live figures", such as
 * those of the graphs.
 */
namespace Ostrelle.Baker.Tests;

/// <summary>What the game relies on in the footballers' clips.</summary>
[Collection("live figures")]
public sealed class ShippedClipTests
{
    public static TheoryData<string> Names => [.. ShippedClips.All.Keys];

    [Theory]
    [InlineData("Volley", "Bip001_R_Toe0", 0.11)]
    [InlineData("Header", "Center_brow", 1.9)]
    [InlineData("Low_Volley", "Bip001_L_Toe0", 0.4)]
    [InlineData("High_Volley", "Bip001_L_Toe0", 0.8)]
    [InlineData("Scissor_Kick", "Bip001_R_Toe0", 0.95)]
    [InlineData("Bicycle_Kick", "Bip001_R_Toe0", 1.85)]
    public void A_kick_ends_with_the_contact_and_its_parts_join(string kind, string strikes, float height)
    {
        var (approach, kick, follow) = (ShippedClips.All[kind + "Approach"], ShippedClips.All[kind + "Kick"], ShippedClips.All[kind + "Followthrough"]);
        Assert.InRange(approach.Length, 0.8f, 1.2f);
        Assert.InRange(kick.Length, 0.35f, 0.4f);
        Assert.InRange(follow.Length, 0.6f, 2);
        Assert.All([approach, kick, follow], c => Assert.Equal(WrapMode.Once, c.Wrap));

        var (run, shot, after) = (new ClipOnFigure(approach), new ClipOnFigure(kick), new ClipOnFigure(follow));
        // The end of each part is held against the start of the next. The kick's figure serves
        // twice, first at its start and then at its end.
        run.At(approach.Length);
        shot.At(0);
        AssertSame(run, shot);
        shot.At(kick.Length);
        after.At(0);
        AssertSame(shot, after);
        // Read while the kick still stands at its last moment, which is the contact.
        var ball = shot.Place("Ball_root");
        // The 2 is a number of decimals, so both heights are rounded to centimetres.
        Assert.Equal(height, ball.Y, 2);
        Assert.InRange(ball.Z, 0.5f, 0.9f);
        Assert.InRange(Vector3.Distance(ball, shot.Place(strikes)), 0.08f, 0.22f);
        // After the contact the ball's bone has to stay where it was struck.
        after.At(follow.Length / 2);
        Assert.True(Vector3.Distance(ball, after.Place("Ball_root")) < 0.001f);
    }

    /// <summary>He used to stand upright and still before the ball had passed the wall.</summary>
    [Theory]
    [InlineData("Volley", "R L R", 2)]
    [InlineData("Low_Volley", "L R L", 2)]
    [InlineData("High_Volley", "L R L", 2)]
    [InlineData("Header", "L R L", 1)]
    [InlineData("Scissor_Kick", "L R L", 1)]
    public void A_kicker_lands_after_his_shot_and_two_steps_slow_him_down(string kind, string steps, float pace)
    {
        var figure = new ClipOnFigure(ShippedClips.All[kind + "Followthrough"]);
        Assert.Equal(steps.Split(' '), Landings());
        float[] speeds = [SpeedAt(0.35f), SpeedAt(0.65f), SpeedAt(0.95f), SpeedAt(1.4f)];
        Assert.True(speeds[0] > pace, $"He lands at {speeds[0]:0.0} m/s.");
        // Equal to its own sorted copy, the list has no speed greater than the one before it.
        Assert.Equal(speeds.OrderDescending(), speeds);
        Assert.InRange(speeds[^1], -0.2f, 0.2f);

        List<string> Landings()
        {
            var landings = new List<string>();
            // Both feet start as down, so a foot that stands on the ground at time 0 is no
            // landing.
            var wasUp = new Dictionary<string, bool> { ["L"] = false, ["R"] = false };
            for (var time = 0f; time < 1.5f; time += 1 / 60f)
            {
                figure.At(time);
                foreach (var side in (string[])["L", "R"])
                {
                    var height = figure.Place($"Bip001_{side}_Toe0").Y;
                    // A foot counts as up above 0.08 and stays so until it is below 0.05. Heights
                    // of 0.09, 0.06, 0.04 give one landing at the last, and a wobble back to 0.06
                    // gives no second one. This must be asked before wasUp is renewed in the next
                    // line.
                    if (wasUp[side] && height < 0.05f) landings.Add(side);
                    wasUp[side] = height > 0.08f || (wasUp[side] && height >= 0.05f);
                }
            }
            return landings;
        }

        // The mean speed along Z over the 0.1 s around the given time. The figure clamps its clip,
        // so past the end the speed is 0.
        float SpeedAt(float time)
        {
            figure.At(time - 0.05f);
            var before = figure.Place("Bip001_Pelvis").Z;
            figure.At(time + 0.05f);
            return (figure.Place("Bip001_Pelvis").Z - before) / 0.1f;
        }
    }

    [Fact]
    public void After_a_bicycle_kick_he_falls_on_his_back_and_sits_up()
    {
        var figure = new ClipOnFigure(ShippedClips.All["Bicycle_KickFollowthrough"]);
        figure.At(0.4f);
        Assert.InRange(figure.Place("Center_brow").Y, 0.1f, 0.6f);
        figure.At(1.5f);
        // Height above the pelvis, not the ground, tells sitting up from lying.
        Assert.InRange(figure.Place("Center_brow").Y - figure.Place("Bip001_Pelvis").Y, 0.5f, 0.8f);
    }

    [Theory]
    [InlineData("KeeperDiveLeft", 0.54, -1.85, -1.6)]
    [InlineData("KeeperDiveRight", 0.54, 1.6, 1.85)]
    [InlineData("KeeperDiveLeft", 1.3, -2.1, -1.8)]
    [InlineData("KeeperSideStepLeft", 0.7, -0.41, -0.39)]
    [InlineData("KeeperStrafeRight", 0.42, 0.91, 0.94)]
    [InlineData("WallStrafeRight", 0.72, 0.72, 1.08)]
    public void A_figure_travels_as_far_as_its_rules_expect(string name, float time, float from, float to)
    {
        var figure = new ClipOnFigure(ShippedClips.All[name]);
        figure.At(time);
        // Left is negative X and right is positive.
        Assert.InRange(figure.Place("ROOT").X, from, to);
    }

    [Theory]
    [MemberData(nameof(Names))]
    public void Joints_bend_the_right_way_and_nobody_sinks_in(string name)
    {
        var clip = ShippedClips.All[name];
        var figure = new ClipOnFigure(clip);
        for (var time = 0f; time <= clip.Length; time += 1 / 30f)
        {
            figure.At(time);
            foreach (var side in "LR")
            {
                // Knees and elbows bend in opposite directions about x, hence the opposite signs.
                // Two degrees the wrong way are let pass.
                Assert.True(figure.Bend($"Bip001_{side}_Calf") > -2, $"The {side} knee breaks at {time:0.00} s.");
                Assert.True(figure.Bend($"Bip001_{side}_Forearm") < 2, $"The {side} elbow breaks at {time:0.00} s.");
                foreach (var bone in (string[])["Toe0", "Foot", "Calf", "Hand", "Forearm"])
                    Assert.True(figure.Place($"Bip001_{side}_{bone}").Y > -0.02f, $"{side} {bone} is {figure.Place($"Bip001_{side}_{bone}").Y:0.00} m high at {time:0.00} s.");
            }
        }
    }

    [Fact]
    public void The_hand_on_his_hip_lies_on_the_shirt_and_neither_sinks_in()
    {
        var skeleton = ShippedClips.Skeleton;
        var shirt = new ShirtShape(new Stance(skeleton));
        // The shirt's shape is known only at rest. Gap therefore takes a place from the posed
        // spine into its local space and out again through this rest matrix, as if the shirt moved
        // stiffly with the spine.
        var hips = skeleton.RestMatrices()[skeleton.Number("Bip001_Spine")];
        // The tips of the thumb, the index and the middle finger of a right hand.
        Vector3[] tips = [new(-0.02f, -0.1f, 0.066f), new(-0.038f, -0.152f, 0.036f), new(-0.046f, -0.156f, 0.012f)];
        var clip = ShippedClips.All["Idle1"];
        var figure = new ClipOnFigure(clip);
        for (var time = 0f; time <= clip.Length; time += 0.1f)
        {
            figure.At(time);
            foreach (var (side, sign) in (ReadOnlySpan<(string, int)>)[("R", 1), ("L", -1)])
            {
                // The tips are those of a right hand; the left one is mirrored by the sign of X.
                // The nearest of the three decides.
                var nearest = tips.Min(tip => Gap(figure.Bone($"Bip001_{side}_Hand").ToWorld(tip with { X = tip.X * sign } * FigureTemplate.Emphasis)));
                // A negative gap lies inside the shirt, and up to 10 mm is allowed for both hands.
                // Only the left must also stay within 50 mm, as it is the one on the hip.
                Assert.True(nearest > -0.01f && (side == "R" || nearest < 0.05f), $"At {time:0.0} s hand {side} is {nearest * 1000:0} mm from the shirt.");
            }
        }

        float Gap(Vector3 place) => shirt.Distance(Vector3.Transform(figure.Bone("Bip001_Spine").ToLocal(place), hips));
    }

    [Theory]
    [MemberData(nameof(Names))]
    public void Loops_have_no_seam(string name)
    {
        var clip = ShippedClips.All[name];
        // Clips that don't loop pass without a check.
        if (clip.Wrap != WrapMode.Loop) return;
        var (first, last) = (new ClipOnFigure(clip), new ClipOnFigure(clip));
        first.At(0);
        last.At(clip.Length);
        // A loop may carry the figure along, so the way of its root is taken out before the poses
        // are compared.
        AssertSame(first, last, last.Place("ROOT") - first.Place("ROOT"));
    }

    [Theory]
    [InlineData("Keeper")]
    [InlineData("Defender")]
    public void Graphs_find_their_clips(string name)
    {
        // A clip that doesn't exist reaches the reader as null instead of an exception.
        var reader = new ClipGraphReader(name, clip => ShippedClips.All.GetValueOrDefault(clip));
        Assert.NotNull(reader.Read(File.ReadAllText(Path.Combine(ShippedClips.Folder, name + ".graph"))));
        Assert.Empty(reader.Messages);
    }

    /// <summary>
    /// Expects each bone of b within 0.02 of its place in a, moved by way. The ball's bone is left
    /// out, so the ball may jump where two clips meet.
    /// </summary>
    private static void AssertSame(ClipOnFigure a, ClipOnFigure b, Vector3 way = default)
    {
        foreach (var bone in ShippedClips.Skeleton.Bones)
            if (bone.Name != "Ball_root")
                Assert.True(Vector3.Distance(a.Place(bone.Name) + way, b.Place(bone.Name)) < 0.02f, $"{bone.Name} jumps by {Vector3.Distance(a.Place(bone.Name) + way, b.Place(bone.Name)):0.00} m.");
    }
}
