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
        var root = WidgetRoot.Create();
        var panel = Bundle.Open(Path.Combine(ShippedData.Folder, "en-US/Data/main.gpak"), out _)!.Get<SceneObject>("TutorialPanel")!.Clone(root.Object).Get<TutorialPanel>();
        panel.InitTutorialPanel();
        var subject = new SceneObject("Subject", root.Object, widget: true);
        (subject.Transform.LocalPosition, ((WidgetTransform)subject.Transform).Size) = (new(x, y, 0), new(100, 100));
        var lesson = new SceneObject("Lesson").Add<Tutorial>(t => (t.instructions, t.time, t._MiniWindowPosition) = ("lesson_collect", 4, new(width > height ? -800 : 0, -70, 0)));
        lesson.Subject = subject;
        TutorialManager.StartTutorial("Lesson", runTimeTutorial: lesson);
        Step(30);

        var (screen, words) = (root.Area.WorldBounds, ((WidgetTransform)panel._MiniInstructionsWindow.Transform).WorldBounds);
        var arrow = ((WidgetTransform)panel._ArrowAnim.Transform).WorldBounds;
        Assert.All([arrow, panel._SquareFrame.WorldBounds, words], part => Assert.True(screen.Contains(part.Min) && screen.Contains(part.Max), $"{part} leaves {screen}"));
        var apart = Vector3.Abs(arrow.Center - words.Center) - (arrow.Size + words.Size) / 2;
        Assert.True(MathF.Max(apart.X, apart.Y) >= 0, $"{arrow} lies below {words}");
    }
}
