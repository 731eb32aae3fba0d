/*
 * Shows lessons on the shipped tutorial panel, to check that its parts fit the screen without
 * covering each other and that a press ends a lesson without a subject. Both tests create the
 * widget root, put the panel under it with MakePanel, start a lesson built in code and give it 30
 * steps to settle before they look.
 */
namespace Ostrelle.Game.Tests;

public sealed class TutorialPanelTests : GameTest
{
    /// <summary>The first lies right above the words, the others close to an edge of the screen.</summary>
    [Theory]
    [InlineData(864, 1536, 130, 300)]
    [InlineData(864, 1536, 370, 700)]
    [InlineData(864, 1536, -330, -690)]
    [InlineData(1920, 1080, -700, 150)]
    [InlineData(1920, 1080, 1290, -690)]
    public void What_a_lesson_points_with_stays_on_the_screen_and_beside_its_words(int width, int height, int x, int y)
    {
        (Screen.Width, Screen.Height) = (width, height);
        // Created after the screen has its size, so that root and panel are laid out for that
        // size.
        var root = WidgetRoot.Create();
        var panel = MakePanel(root);
        var subject = new SceneObject("Subject", root.Object, widget: true);
        (subject.Transform.LocalPosition, ((WidgetTransform)subject.Transform).Size) = (new(x, y, 0), new(100, 100));
        // On a wide screen the words sit 800 to the left, on an upright one in the middle.
        var lesson = new SceneObject("Lesson").Add<Tutorial>(t => (t.instructions, t.time, t._MiniWindowPosition) = ("lesson_collect", 4, new(width > height ? -800 : 0, -70, 0)));
        lesson.Subject = subject;
        // The lesson is handed over directly, so it need not be among the children of a
        // TutorialManager.
        TutorialManager.StartTutorial("Lesson", runTimeTutorial: lesson);
        Step(30);

        var (screen, words) = (root.Area.WorldBounds, ((WidgetTransform)panel._MiniInstructionsWindow.Transform).WorldBounds);
        var arrow = ((WidgetTransform)panel._ArrowAnim.Transform).WorldBounds;
        Assert.All([arrow, panel._SquareFrame.WorldBounds, words], part => Assert.True(screen.Contains(part.Min) && screen.Contains(part.Max), $"{part} leaves {screen}"));
        // On each axis the distance of the centers less half of both sizes is the gap, negative
        // where they overlap. Centers 300 apart with sizes of 200 and 100 leave 150. One axis
        // without overlap is enough for the boxes to lie apart.
        var apart = Vector3.Abs(arrow.Center - words.Center) - (arrow.Size + words.Size) / 2;
        Assert.True(MathF.Max(apart.X, apart.Y) >= 0, $"{arrow} lies below {words}");
    }
    /// <summary>The press ended in an error, and the lesson stayed.</summary>
    [Fact]
    public void A_press_passes_a_lesson_over_that_has_nothing_to_point_at()
    {
        var root = WidgetRoot.Create();
        MakePanel(root);
        var button = new SceneObject("Button", root.Object, widget: true) { Layer = root.Object.Layer };
        button.Add<BoxCollider>(static c => c.Size = new(200, 100, 1));
        // The lesson has no Subject and the call gives no target, so the panel finds nothing to
        // point at.
        TutorialManager.StartTutorial("Lesson", runTimeTutorial: new SceneObject("Lesson").Add<Tutorial>(static t => (t._IsOpen, t._MiniWindowPosition) = (true, new(0, 700, 0))));
        Step(30);
        // Without this check a lesson that never started would pass the one after the tap.
        Assert.True(TutorialManager.IsTutorialActive);
        ScriptedInput.Install().Tap(new(Screen.Width / 2f, Screen.Height / 2f));
        Step(2);
        Assert.False(TutorialManager.IsTutorialActive);
        Assert.DoesNotContain(Logged, static line => line.Kind == LogKind.Exception);
    }

    private static TutorialPanel MakePanel(WidgetRoot root)
    {
        var panel = Bundle.Open(Path.Combine(ShippedData.Folder, "en-US/Data/main.gpak"), out _)!.Get<SceneObject>("TutorialPanel")!.Clone(root.Object).Get<TutorialPanel>();
        // Called by hand before a lesson is started, so the panel is set up when the first one
        // needs it.
        panel.InitTutorialPanel();
        return panel;
    }
}
