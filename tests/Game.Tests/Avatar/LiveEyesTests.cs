/*
 * Runs LiveEyes on a head with three empty shapes and watches their weights frame by frame. Its
 * timing varies, so the first test accepts ranges, while the second checks exactly that blinking
 * respects a lid weight set by others.
 */
namespace Ostrelle.Game.Tests;

public class LiveEyesTests : GameTest
{
    private readonly SkinnedRenderer head;

    public LiveEyesTests()
    {
        new SceneObject("Camera") { Tag = Camera.MainTag }.Add<Camera>();
        var face = new SceneObject("Head");
        // The tests read shapes by their place in this list: Blink is 1 and LookRight is 2.
        head = face.Add<SkinnedRenderer>(r => r.Mesh = new Mesh { Shapes = [new BlendShape("Joy", []), new BlendShape("Blink", []), new BlendShape("LookRight", [])] });
        face.Add<LiveEyes>();
    }

    [Fact]
    public void He_blinks_now_and_then_and_looks_about()
    {
        var (blinks, wasShut, aside) = (0, false, 0);
        for (var i = 0; i < 20 * 60; i++)
        {
            Step();
            var isShut = head.GetShape(1) > 50;
            // Counts only the moment of closing, so a blink lasting several frames counts once.
            if (isShut && !wasShut) blinks++;
            wasShut = isShut;
            if (MathF.Abs(head.GetShape(2)) > 10) aside++;
        }
        Assert.InRange(blinks, 3, 12);
        Assert.InRange(aside, 30, 700);
    }

    /// <summary>A clip that ends with half-shut eyes leaves them so, and a face that is reset opens them again.</summary>
    [Fact]
    public void What_others_do_with_the_lids_stays()
    {
        Step(60);
        head.SetShape(1, 30);
        var least = 100f;
        for (var i = 0; i < 600; i++)
        {
            Step();
            least = MathF.Min(least, head.GetShape(1));
        }
        // Blinks may close the lids further, but must never open them beyond the 30 set here.
        Assert.Equal(30, least);
        head.SetShape(1, 0);
        for (var i = 0; i < 60; i++)
        {
            Step();
            least = MathF.Min(least, head.GetShape(1));
        }
        Assert.Equal(0, least);
    }
}
