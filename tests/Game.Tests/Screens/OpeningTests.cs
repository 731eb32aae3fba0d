/*
 * Follows screens from the call of GuiManager.Open to their end: loading the bundle, filling,
 * showing, hiding and releasing the bundle again. Most tests put something awkward in the middle
 * of that path, such as a second click, a failed load or a parent that is destroyed. The reference
 * count of the bundle tells whether each load was matched by a release. The later tests deal with
 * the sign that covers the screen during a load, which has its own delays and fades.
 */
namespace Ostrelle.Game.Tests;

public sealed class OpeningTests : ShippedScreenTest
{
    private const string Path = LanguageSelectPanel.TemplatePath;
    private const string Bundle = "languagepanel.gpak";

    /// <summary>
    /// Counts how often a request made through the helper Open was given its panel. xUnit makes a
    /// new instance for each test, so it starts at zero.
    /// </summary>
    private int fills;

    [Fact]
    public void A_double_click_opens_one_screen()
    {
        Open();
        Open();
        var panel = WaitFor<LanguageSelectPanel>();
        // Two requests came while the panel was loading, this one while it is on display. All
        // three get their callback, but they share one panel and one reference to the bundle.
        Open();
        StepSeconds(0.5f);
        Assert.Single(Root.GetAllInChildren<LanguageSelectPanel>());
        Assert.Equal((3, 1), (fills, ResourceManager.GetResource(Bundle).pRefCount));
        panel.Hide(true);
        StepSeconds(0.5f);
        Assert.False(panel);
        // Once the closed panel is destroyed its reference goes too, and with the last one the
        // bundle is unloaded.
        Assert.Null(ResourceManager.GetResource(Bundle));
    }

    /// <summary>A panel that has hidden for good is still there until the frame's end, and must not be taken for an open one.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_screen_opens_again_as_it_closes(bool animates)
    {
        Open();
        WaitFor<LanguageSelectPanel>().Hide(animates);
        // This request comes in the same frame as the hiding. One shown panel and one reference
        // must be left, whichever way the first one closes.
        Open();
        StepSeconds(0.6f);
        Assert.True(Assert.Single(Root.GetAllInChildren<LanguageSelectPanel>()).isShown);
        Assert.Equal(1, ResourceManager.GetResource(Bundle).pRefCount);
    }

    [Fact]
    public void A_failed_load_is_told_and_can_be_tried_again()
    {
        var failures = 0;
        // The second round shows that a failed load leaves nothing behind that would swallow the
        // next request for the same path.
        for (var i = 1; i <= 2; i++)
        {
            GuiManager.Open<LanguageSelectPanel>("nowhere.gpak/Panel", onFailed: () => failures++);
            Step(10);
            Assert.Equal(i, failures);
        }
        // A path without a bundle is looked up in the program itself, and its failure goes to the
        // log.
        GuiManager.Open<CreditsPanel>("Panel - Nothing");
        Assert.Contains("Failed to load : Panel - Nothing", Logged.Select(l => l.Text));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Nothing_opens_where_its_place_has_gone(bool wholeScene)
    {
        var parent = new SceneObject("Settings", Root.Object, widget: true);
        GuiManager.Open<LanguageSelectPanel>(Path, parent: parent);
        // The load is still under way when its parent, or the manager that runs it, is destroyed.
        // It has to end without a panel, even a hidden one, give back the bundle and log nothing.
        if (wholeScene) GuiManager.Instance.Object.DestroyNow();
        else parent.DestroyNow();
        Step(10);
        Assert.False(Root.GetInChildren<LanguageSelectPanel>(includeInactive: true));
        Assert.Null(ResourceManager.GetResource(Bundle));
        Assert.Empty(Logged);
    }

    [Fact]
    public void A_screen_with_a_model_waits_until_that_can_be_drawn()
    {
        Action ready = null;
        // This rehearser keeps the continuation instead of calling it, so the test decides when
        // the model counts as ready. A call with nothing hidden clears it again.
        Rendering.Rehearser = (_, hidden, then) => ready = hidden.Length > 0 ? then : null;
        GuiManager.Open<UiSaleBagOffer>("uibagsaleoffer.gpak/Panel - SaleBag");
        // The limit of 200 frames keeps a load that never finishes from hanging the test.
        for (var i = 0; i < 200 && ready is null; i++) Step();
        var panel = Root.GetInChildren<UiSaleBagOffer>(includeInactive: true);
        Assert.False(panel.isShown);
        ready();
        Assert.True(panel.isShown);
    }

    /// <summary>A cup's tree stood over the stadium until that had faded.</summary>
    [Theory]
    [InlineData("kotreeui.gpak/Panel - KOTreeUI", 0.02f)]
    [InlineData("kotreeui.gpak/Panel - KOTreeUI", 0.3f)] // on a busy machine
    [InlineData(UiOneVsOnePostMatch.Template, 0.02f)]
    public void What_follows_a_film_comes_no_sooner_than_that_goes(string path, float frame)
    {
        GuiManager.Instance.popupPanel = Shared<PopupPanel>("Popup");
        // Loads the panel ahead of its use without showing it, so it has to be searched for among
        // the inactive ones too.
        GuiManager.Expect(path);
        while (GuiManager.IsOpening) Step();
        var panel = Root.GetAllInChildren<GuiPanel>(includeInactive: true).Find(panel => panel.pTemplatePath == path);
        // The tree was there before the match, and left at once.
        panel.Show(true);
        StepSeconds(0.5f);
        panel.Hide(false);
        // The film starts to fade just before the panel is shown again, so that both run at the
        // same time.
        SoftCut.Start();
        panel.Show(true);
        while (!panel.isInteractive)
        {
            FrameLoop.Step(frame);
            // The panel may be only as visible as the film has become transparent. With a share of
            // 0.7 left its alpha can be 0.3 at most; the extra 0.001 is for rounding.
            Assert.InRange(panel.Get<Panel>().Alpha, 0, 1.001f - SoftCut.Share);
        }
    }

    [Fact]
    public void Panels_of_the_program_come_at_once()
    {
        // No frame passes between the calls or before the check, so the first panel must already
        // exist when the second request comes.
        for (var i = 0; i < 2; i++) GuiManager.Open<CreditsPanel>("Panel - Credits", name: "Credits");
        Assert.Equal("Credits", Assert.Single(Root.GetAllInChildren<CreditsPanel>()).Name);
    }

    /// <summary>Every opening used to flash: dim, "Loading…", bright.</summary>
    [Fact]
    public void The_sign_for_a_load_comes_only_when_it_takes_long()
    {
        var busy = Shared<UiTransitionPanel>("Transition");
        GuiManager.Instance._TransitionPanel = busy;
        UiLoadingCursor.Show(true);
        StepSeconds(0.55f);
        // The panel is active from the start of the load, but its sign is still invisible after
        // 0.55 seconds. A load that ends now has shown nothing and needs no fade.
        Assert.Equal((true, 0), (busy.Object.Active, busy._Sign.Alpha));
        UiLoadingCursor.Show(false);
        Assert.False(busy.Object.Active);

        UiLoadingCursor.Show(true);
        StepSeconds(0.9f);
        Assert.Equal(1, busy._Sign.Alpha);
        UiLoadingCursor.Show(false);
        Step(3);
        // Three frames after the end the sign is part of the way through its fade. A new load in
        // that moment brings it back to full at once.
        Assert.InRange(busy._Sign.Alpha, 0.01f, 0.99f);
        UiLoadingCursor.Show(true);
        Assert.Equal(1, busy._Sign.Alpha);
    }

    /// <summary>Two short loads in a row threw the whole sign and its tip on the screen, only to take them away.</summary>
    [Theory]
    [InlineData(0.68f, 0)]
    [InlineData(0.9f, 1)]
    public void Only_a_sign_that_has_stood_stays_for_the_next_load_and_its_tip_waits(float firstLoad, float sign)
    {
        var busy = Shared<UiTransitionPanel>("Transition");
        GuiManager.Instance._TransitionPanel = busy;
        UiLoadingCursor.Show(true);
        StepSeconds(firstLoad);
        UiLoadingCursor.Show(false);
        Step();
        UiLoadingCursor.Show(true);
        // After 0.68 seconds the sign hasn't fully stood yet, so the next load starts again from
        // nothing. After 0.9 seconds it has, and it stays. The tip is gone in both cases.
        Assert.Equal((sign, 0), (busy._Sign.Alpha, busy._Tips.Get<Panel>().Alpha));
        StepSeconds(1);
        Assert.Equal((1, 0), (busy._Sign.Alpha, busy._Tips.Get<Panel>().Alpha));
        // The tip has a longer delay than the sign: still invisible one second into the second
        // load, fully there after two and a half.
        StepSeconds(1.5f);
        Assert.Equal(1, busy._Tips.Get<Panel>().Alpha);
    }

    /// <summary>The back key was dead in the first locker room of each session.</summary>
    [Fact]
    public void A_load_ends_also_when_its_sign_has_been_switched_off()
    {
        var busy = Shared<UiTransitionPanel>("Transition");
        GuiManager.Instance._TransitionPanel = busy;
        UiLoadingCursor.Show(true);
        StepSeconds(1);
        // With the sign switched off there may be nothing left to fade, but the end of the load
        // must still clear pProcessing.
        busy.Hush(true);
        UiLoadingCursor.Show(false);
        StepSeconds(1);
        Assert.False(GuiManager.pProcessing);
    }

    [Fact]
    public void Who_waits_longer_reads_another_tip_each_time()
    {
        var busy = Shared<UiTransitionPanel>("Transition");
        GuiManager.Instance._TransitionPanel = busy;
        HashSet<string> tips = [];
        for (var wait = 0; wait < 20; wait++)
        {
            UiLoadingCursor.Show(true);
            StepSeconds(0.1f);
            tips.Add(busy._Tip.Text);
            UiLoadingCursor.Show(false);
            StepSeconds(0.3f);
        }
        // Twenty waits have to bring at least three tips, and no more than fourteen, so some of
        // them come back.
        Assert.InRange(tips.Count, 3, 14);
        Assert.DoesNotContain("", tips);

        GuiManager.ShowNoInternetPopUp();
        // The message about the missing connection takes the tip off the screen.
        Assert.False(busy._Tip.Object.Active);
    }

    private void Open() => GuiManager.Open<LanguageSelectPanel>(Path, _ => fills++);
}
