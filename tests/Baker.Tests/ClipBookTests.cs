/*
 * Checks the text language for animation clips, from parsing to the movement of a figure. Build
 * turns a text into clips and messages, and the tests for movement put a clip on a figure, set a
 * time and measure where bones are or how far they have turned. The texts share one standing pose
 * and one skeleton.
 */
namespace Ostrelle.Baker.Tests;

/// <summary>
/// xUnit does not run classes of the same collection side by side.
/// </summary>
[Collection("live figures")]
public sealed class ClipBookTests
{
    /// <summary>
    /// Ends with a line break so that a test can put more text after it.
    /// </summary>
    private const string Stand = "pose Stand\n  footL -0.1 0 0; footR 0.1 0 0; hips 0 -0.02 0; elbowL 10\n";

    private static readonly Skeleton skeleton = ShippedClips.Skeleton;

    private static List<Clip> Build(string text, out List<TemplateMessage> messages)
    {
        var book = new ClipBook();
        book.Add(text, "a.txt");
        var clips = book.Build(skeleton);
        // Read after Build, because a name that is used before it is defined can only be judged
        // once the whole text is known.
        messages = book.Messages;
        return clips;
    }

    [Theory]
    [InlineData("walk fast", "a.txt(1)")]
    [InlineData("clip A 0\n", "a.txt(1)")]
    [InlineData("clip A 1\n  0.5 elbow 20\n", "a.txt(2)")]
    [InlineData("clip A 1\n\n  1.5 elbowL 20\n", "a.txt(3)")]
    [InlineData("clip A 1\n  0.5 elbowL many\n", "a.txt(2)")]
    [InlineData("clip A 1\n  from Nowhere\n", "a.txt(2)")]
    [InlineData("clip A 1\nclip A 1\n", "a.txt(2)")]
    [InlineData("mirror B A\n", "a.txt(1)")]
    public void What_is_wrong_is_reported_with_its_place(string text, string place)
    {
        Assert.Empty(Build(text, out var messages));
        Assert.Equal(place, Assert.Single(messages).ToString().Split(':')[0]);
    }

    /// <summary>
    /// Each name is used before it is defined: Left needs Right, Right needs Bow and Bow needs
    /// Stand. The clips come out in the order of the text.
    /// </summary>
    [Fact]
    public void Poses_and_clips_may_stand_in_any_order() =>
        Assert.Equal(["Left", "Right"], Build("mirror Left Right\nclip Right 1\n  from Bow\npose Bow from Stand\n" + Stand, out _).Select(c => c.Name));

    [Fact]
    public void A_walker_neither_slides_nor_sinks_in()
    {
        var clip = Assert.Single(Build(Stand + "clip Walk 1 loop\n  from Stand\n  0> root 0 0 0\n  1> root 0 1.4 0\n  steps L 0 0.5\n", out _));
        var figure = new ClipOnFigure(clip);
        figure.At(0.05f);
        var toe = figure.Place("Bip001_L_Toe0");
        // Stays inside the left foot's step from 0 to 0.5 s. The root goes 1.4 forward in a
        // second, about 0.07 between two samples, so a foot carried along would soon exceed 0.03.
        for (var t = 0.1f; t < 0.4f; t += 0.05f)
        {
            figure.At(t);
            Assert.True(Vector3.Distance(toe, figure.Place("Bip001_L_Toe0")) < 0.03f, $"The left foot slides at {t:0.00} s.");
        }
        figure.At(0);
        var first = figure.Place("Bip001_R_Foot");
        figure.At(1);
        // The end of the loop must be its start moved by the 1.4 that the root has gone.
        Assert.True(Vector3.Distance(first + new Vector3(0, 0, 1.4f), figure.Place("Bip001_R_Foot")) < 0.001f, "The loop has a jump.");
    }

    [Fact]
    public void A_clip_carries_another_one_on_at_speed()
    {
        var clips = Build(Stand + "clip A 1\n  from Stand\n  1> elbowL 90\nclip B 1\n  from A\n  0.5 elbowL 120\n", out _);
        var (a, b) = (new ClipOnFigure(clips[0]), new ClipOnFigure(clips[1]));
        Assert.Equal(a.Turn("Bip001_L_Forearm", 1), b.Turn("Bip001_L_Forearm", 0), 1);
        var (before, after) = (a.Turn("Bip001_L_Forearm", 1) - a.Turn("Bip001_L_Forearm", 0.95f), b.Turn("Bip001_L_Forearm", 0.05f) - b.Turn("Bip001_L_Forearm", 0));
        // Compares the turn in A's last 0.05 s with that in B's first 0.05 s. If B started from
        // rest, the ratio would be near 0.
        Assert.InRange(after / before, 0.7f, 1.3f);
    }

    [Fact]
    public void A_mirrored_clip_does_the_same_on_the_other_side()
    {
        var clips = Build(Stand + "clip A 1\n  from Stand\n  1 armL 60 30 10; spine 5 20 10; root 1 2 30\nmirror B A\n", out _);
        var (a, b) = (new ClipOnFigure(clips[0]), new ClipOnFigure(clips[1]));
        a.At(1);
        b.At(1);
        // Flipping x turns the right hand's place into the left one's. Arm, spine and root are all
        // moved, so each of them has to be mirrored.
        Assert.True(Vector3.Distance(a.Place("Bip001_L_Hand"), b.Place("Bip001_R_Hand") * new Vector3(-1, 1, 1)) < 0.001f);
    }

    [Fact]
    public void Named_objects_and_blend_shapes_move_too()
    {
        var clip = Assert.Single(Build("clip Wave 1 loop\n  0 Star.size 1 1 1; Smile.shape 0\n  0.5 Star.size 2 2 2; Smile.shape 80\n", out _));
        Assert.Equal(2, clip.Bones[0].Sizes.Max(s => s.X), 2);
        Assert.Equal(("", "Smile", 80), (clip.Shapes[0].Target, clip.Shapes[0].Shape, (int)MathF.Round(clip.Shapes[0].Weights.Max())));
    }
}
