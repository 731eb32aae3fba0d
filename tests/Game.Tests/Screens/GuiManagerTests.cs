/*
 * GuiManager keeps one transition panel, which serves both as the loading cursor and as the
 * message that the network is gone. The constructor reads the three texts and builds that panel
 * with fades of 0.1 seconds, so most tests step 0.2 seconds before they look. Shows and hides are
 * counted, and the panel goes only when nobody holds it any more. The tests mix these holds with
 * network changes, destroyed owners and late answers.
 */
namespace Ostrelle.Game.Tests;

public sealed class GuiManagerTests : UiTest
{
    private readonly UiTransitionPanel transition;

    public GuiManagerTests()
    {
        Localization.Read("KEY,English\nloading,Loading\nsaving,Saving\nno_internet,Offline");
        transition = Read<UiTransitionPanel>("""
            <screen is="UiTransitionPanel">
              <fade group="1" from="0" to="1" time="0.1"/><fade group="2" from="1" to="0" time="0.1"/>
              <label id="_TransitionText"/>
              <panel id="_Sign"><box id="_NoInternetObject"><label id="_TransitionMsgTitle"/><label id="_TransitionMsgDescp"/><button id="_BackButton" click="OnContinueClicked"/></box></panel>
            </screen>
            """);
        // The static calls of UiLoadingCursor reach this panel through the manager, so it has to
        // exist before any test begins.
        Make<GuiManager>(m => m._TransitionPanel = transition);
    }

    [Fact]
    public void The_loading_cursor_stays_until_the_last_load_is_done()
    {
        UiLoadingCursor.Show(true);
        UiLoadingCursor.Show(true);
        // Two loads less one leaves one, so the cursor has to stay.
        UiLoadingCursor.Show(false);
        Assert.True(transition.isShown);
        Assert.True(GuiManager.pProcessing);
        UiLoadingCursor.Show(false);
        StepSeconds(0.2f);
        Assert.False(GuiManager.pProcessing);
    }

    /// <summary>Each asks as often as it likes, and is gone in the middle of it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_hold_ends_with_whoever_has_it(bool isDestroyed)
    {
        var (one, other) = (Make<GuiPanelControl>(), Make<GuiPanelControl>());
        // A hide without a show before it must not count, or it would eat up the first of the
        // shows that follow.
        UiLoadingCursor.Show(false, one);
        foreach (var holder in new[] { one, one, other }) UiLoadingCursor.Show(true, holder);
        if (isDestroyed) one.Object.Destroy();
        else one.Object.SetActive(false);
        StepSeconds(0.2f);
        Assert.True(GuiManager.pProcessing);
        // This owner is gone and its two holds went with it. Its late hide must not take the hold
        // of the other one.
        UiLoadingCursor.Show(false, one);
        UiLoadingCursor.Show(false, other);
        StepSeconds(0.2f);
        Assert.False(GuiManager.pProcessing);
        // If the hides above had brought the count below zero, this show would only bring it back
        // to zero and nothing would be seen.
        UiLoadingCursor.Show(true);
        StepSeconds(0.2f);
        Assert.True(GuiManager.pProcessing);
    }

    /// <summary>Loads follow each other closely: the hide of the first must not take away the cursor of the second.</summary>
    [Fact]
    public void A_load_may_begin_while_the_cursor_hides()
    {
        UiLoadingCursor.Show(true);
        Step(10);
        UiLoadingCursor.Show(false);
        // Two frames are less than the 0.1 seconds of the fade, so the next show comes in the
        // middle of the hide.
        Step(2);
        UiLoadingCursor.Show(true);
        StepSeconds(0.5f);
        Assert.True(transition.Object.Active);
    }

    [Fact]
    public void An_important_text_stays_until_the_panel_hides()
    {
        GuiManager.ShowTransitionPanel("saving", UiTransitionPanel.TextPriority.NonOverridable);
        UiLoadingCursor.Show(true);
        Assert.Equal("Saving", transition._TransitionText._Label.Text);
        GuiManager.HideTransitionPanel();
        // There were two shows, the text and the cursor, so it takes two hides. Only then may
        // "Loading" replace "Saving".
        GuiManager.HideTransitionPanel();
        UiLoadingCursor.Show(true);
        Assert.Equal("Loading", transition._TransitionText._Label.Text);
    }

    /// <summary>After a match, if it was lost there.</summary>
    [Fact]
    public void Losing_the_network_covers_the_screen_until_it_is_back()
    {
        ResourceManager.pCurrentLevel = "Main";
        Make<GuiManager>(m => m._TransitionPanel = transition);
        Step();
        // While the message is forbidden, going offline shows nothing. The status has to be
        // remembered, because once the message is allowed and a load has come and gone, it must be
        // there without a second Offline.
        GuiManager.AllowNoInternetPopUp(false);
        ReachabilityVerifier.OnStatusChanged.Raise(ReachabilityStatus.Offline);
        Assert.False(transition.isShown);
        GuiManager.AllowNoInternetPopUp(true);
        UiLoadingCursor.Show(true);
        UiLoadingCursor.Show(false);
        StepSeconds(0.2f);
        Assert.Equal((true, "Offline"), (transition._NoInternetObject.Active, transition._TransitionMsgTitle.Text));
        ReachabilityVerifier.OnStatusChanged.Raise(ReachabilityStatus.NetVerified);
        StepSeconds(0.2f);
        Assert.False(transition.Object.Active);
    }

    /// <summary>A load goes on behind the message, and covers the screen until it is done.</summary>
    [Fact]
    public void Who_plays_on_without_the_network_is_not_told_of_it_again_after_each_load()
    {
        ResourceManager.pCurrentLevel = "Main";
        Step();
        ReachabilityVerifier.OnStatusChanged.Raise(ReachabilityStatus.Offline);
        Assert.True(transition._NoInternetObject.Active);
        UiLoadingCursor.Show(true);
        // The load is still running, so only the message goes and the panel stays.
        transition.OnContinueClicked();
        Assert.Equal((true, false), (transition.isShown, transition._NoInternetObject.Active));
        // Each round ends the load begun before it and begins the next. The network stays away all
        // the time, yet the end of a load must not bring the message back.
        for (var load = 0; load < 2; load++)
        {
            UiLoadingCursor.Show(false);
            StepSeconds(0.2f);
            Assert.False(transition.Object.Active);
            UiLoadingCursor.Show(true);
        }
    }

    /// <summary>His screen used to go on loading for half a minute, and the back key did nothing.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_plays_on_without_the_network_waits_for_no_answer(bool usesBackKey)
    {
        ResourceManager.pCurrentLevel = "Main";
        Step();
        var heard = new List<string>();
        // Each Await holds the panel and gives back the function that takes the answer. One answer
        // of two therefore leaves it shown.
        var (first, second) = (GuiManager.Await<string>(heard.Add), GuiManager.Await<string>(heard.Add));
        second("profile");
        Assert.True(transition.isShown);
        ReachabilityVerifier.OnStatusChanged.Raise(ReachabilityStatus.Offline);
        StepSeconds(0.2f);
        if (usesBackKey) ScriptedInput.Install().Hit(Key.Escape);
        else transition.OnContinueClicked();
        StepSeconds(0.2f);
        // The stroke after "profile" shows that a second answer came: going on ended the first
        // request with one that has no text.
        Assert.Equal((false, "profile|"), (transition.Object.Active, string.Join('|', heard)));

        // It comes too late, and must not end what others wait for now.
        UiLoadingCursor.Show(true);
        first("late");
        StepSeconds(0.2f);
        // The late answer is neither passed on nor counted as a hide, so the new load keeps its
        // panel.
        Assert.Equal((true, 2), (transition.isShown, heard.Count));
    }

    [Fact]
    public void Without_a_manager_nothing_happens()
    {
        // The calls must do nothing without a manager, and must not make a new one either.
        GuiManager.Instance.Object.DestroyNow();
        UiLoadingCursor.Show(true);
        GuiManager.ShowNoInternetPopUp();
        Assert.False(GuiManager.HasInstance());
    }

    [Fact]
    public void The_loading_screen_waits_for_its_scene()
    {
        var isDone = false;
        var screen = Make<UiLoadingScreen>(s => s._ProgressBar = new SceneObject("Bar", s.Object, widget: true).Add<ProgressBar>());
        screen._OnLoadingComplete.Add(() => isDone = true);
        StepSeconds(0.55f);
        Assert.Equal(0.1f, screen._ProgressBar.Value);
        StepSeconds(6);
        // After more than six seconds the bar is still at 0.9: it waits there until the scene is
        // ready, which the call of Destroy below stands for.
        Assert.Equal(0.9f, screen._ProgressBar.Value, 1e-5f);
        // Destroy doesn't take the screen away at once; it completes the loading first, and both
        // are over within a quarter of a second.
        screen.Destroy();
        StepSeconds(0.25f);
        Assert.True(isDone);
        Assert.False(screen);
    }
}
