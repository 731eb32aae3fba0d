/*
 * Checks how TutorialManager starts, ends, skips, chains and remembers lessons. Lesson puts
 * lessons under one object and Open then adds the manager to that same object, so a test makes its
 * lessons first. The constructor writes the manager's events into heard, with + for started, - for
 * finished and ~ for skipped, and most tests compare that list. What has been learnt is kept in
 * the user data, loaded before any lesson runs.
 */
namespace Ostrelle.Game.Tests;

public sealed class TutorialTests : GameTest
{
    private readonly SceneObject lessons;
    private readonly List<string> heard = [];

    public TutorialTests()
    {
        lessons = new SceneObject("Tutorials");
        UserData.Load();
        TutorialManager.OnTutorialStarted.Add(t => heard.Add("+" + t.Name));
        TutorialManager.OnTutorialFinsihed.Add(t => heard.Add("-" + t.Name));
        TutorialManager.OnTutorialSkipped.Add(t => heard.Add("~" + t.Name));
    }

    [Fact]
    public void One_lesson_runs_at_a_time_and_is_learnt_once()
    {
        Lesson("First");
        Lesson("Second");
        Open();
        TutorialManager.StartTutorial("First");
        TutorialManager.StartTutorial("First");
        // First still runs, so Second has to wait and starts by itself when First is finished. The
        // repeated start of First leaves no trace in the list.
        TutorialManager.StartTutorial("Second");
        TutorialManager.FinishTutorial("First", sentEvent: true);
        TutorialManager.DelayedFinishActiveTutorial();
        // The second call finds its lesson already ending and must not add another finish.
        TutorialManager.DelayedFinishActiveTutorial();
        Step(2);
        // First has been learnt by now, so this start does nothing. With forcePlay it runs again,
        // yet the history still names it only once.
        TutorialManager.StartTutorial("First");
        Assert.Equal(["+First", "-First", "+Second", "-Second"], heard);
        Assert.False(TutorialManager.IsTutorialActive);

        TutorialManager.StartTutorial("First", forcePlay: true);
        TutorialManager.FinishTutorial();
        Assert.Equal(["First", "Second"], UserData.pInstance.tutorialHistory);
    }

    [Fact]
    public void A_chain_goes_on_until_a_lesson_that_has_been_learnt()
    {
        // Made from last to first, because each lesson needs the one it leads to.
        var third = Lesson("Third");
        var second = Lesson("Second", t => t.nextTutorial = third);
        Lesson("First", t => t.nextTutorial = second);
        Open();
        Data.Persistent.MarkTutorialComplete("Third");
        TutorialManager.StartTutorial("First");
        // Ending First starts Second through nextTutorial. Ending Second would start Third, but
        // that one is marked as learnt, so the chain stops there.
        TutorialManager.FinishTutorial();
        Assert.Equal("Second", TutorialManager.GetActiveTutorialName());
        TutorialManager.FinishTutorial();
        Assert.Equal(["+First", "-First", "+Second", "-Second"], heard);
    }

    [Fact]
    public void Skipped_and_repeatable_lessons_are_not_learnt()
    {
        Lesson("Kick", t => t.isRepeatable = true);
        Lesson("Menu", t => t._Skippable = true);
        Open();
        TutorialManager.StartTutorial("Kick");
        // Kick isn't skippable, so this call changes nothing and the list shows an ordinary
        // finish.
        TutorialManager.OnSkipTutorial();
        TutorialManager.FinishTutorial();
        TutorialManager.StartTutorial("Menu");
        TutorialManager.OnSkipTutorial();
        Assert.Equal(["+Kick", "-Kick", "+Menu", "~Menu"], heard);
        Assert.Empty(UserData.pInstance.tutorialHistory);
        // A skipped lesson counts as played although it isn't in the history of learnt ones, so
        // the two answers must not be taken for each other.
        Assert.True(TutorialManager.DidTutorialPlay("Menu"));
    }

    [Fact]
    public void Who_answers_the_host_later_is_not_asked_at_every_visit()
    {
        Lesson("TutorialReplyHostChallenge", t => t._Skippable = true);
        Open();
        Data.Persistent.MarkTutorialComplete("TutorialHighlightvsFriends");
        var reply = new SceneObject("Reply", null, widget: true).Add<Button>();
        reply.Object.Add<BoxCollider>();
        // The first visit shows the lesson and skips it. On the other two ShowReply must start
        // nothing, and the skip then has nothing to act on.
        for (var visit = 0; visit < 3; visit++)
        {
            HostLessons.ShowReply(reply);
            TutorialManager.OnSkipTutorial();
        }
        Assert.Equal(["+TutorialReplyHostChallenge", "~TutorialReplyHostChallenge"], heard);
    }

    /// <summary>Who starts the next lesson when one ends must not end that one again.</summary>
    [Fact]
    public void A_lesson_started_while_one_ends_runs()
    {
        Lesson("First");
        Lesson("Second");
        Open();
        // Runs while First is still being finished, so Second becomes active before FinishTutorial
        // returns. The rest of that call must leave the new lesson alone.
        TutorialManager.OnTutorialFinsihed.Add(t =>
        {
            if (t.Name == "First") TutorialManager.StartTutorial("Second");
        });
        TutorialManager.StartTutorial("First");
        TutorialManager.FinishTutorial();
        Assert.Equal(["+First", "-First", "+Second"], heard);
        Assert.Equal("Second", TutorialManager.GetActiveTutorialName());
    }

    [Fact]
    public void The_press_on_its_target_ends_a_lesson()
    {
        var button = new SceneObject("Button").Add<BoxCollider>();
        Lesson("Press");
        Open();
        TutorialManager.StartTutorial("Press", target: button, inText: "press_here");
        Assert.True(TutorialManager.IsBlockingInput);
        // The text given at the start takes the place of the lesson's own instructions.
        Assert.Equal("press_here", TutorialManager.GetTutorial("Press").Instructions);
        button.Object.Send("OnClick");
        Assert.False(TutorialManager.IsTutorialActive);
        // The lesson is over, so a further click on the same button must not report a second
        // finish.
        button.Object.Send("OnClick");
        Assert.Equal(["+Press", "-Press"], heard);
    }

    [Fact]
    public void First_opponents_have_names_of_their_own()
    {
        string[] names = ["Ada", "Ben", "Cleo"];
        new SceneObject("Flow").Add<BasicsTutorialFlowManager>(flow => flow._BotInfo = [.. names.Select(static name => new BotInfo { _BotName = name })]);
        // Four draws from three names: each name comes once and a fourth one fills the gap.
        // Sorting makes the result independent of the order in which they were drawn.
        Assert.Equal([.. names, "Halvek"], Enumerable.Range(0, 4).Select(static _ => BasicsTutorialFlowManager.GetRandomBotName()).Order());
    }

    /// <summary>
    /// Without an author the lesson keeps its defaults: it can't be skipped, isn't repeatable and
    /// leads to no other.
    /// </summary>
    private Tutorial Lesson(string name, Action<Tutorial> author = null) => new SceneObject(name, lessons).Add<Tutorial>(author ?? (static _ => { }));

    private void Open() => lessons.Add<TutorialManager>();
}
