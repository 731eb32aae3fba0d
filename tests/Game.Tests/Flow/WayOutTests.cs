/*
 * Brings the player to a given place in online play, takes his connection away, and checks that he
 * can still get back to the arenas and the menu. The game and the test share one line, so the test
 * can cut it, refuse it or restore it while the game runs. Places are reached by polling
 * conditions with Reach, and buttons are pressed through Press, which waits until they can really
 * be hit.
 */
using Ostrelle.Rooms;

namespace Ostrelle.Game.Tests;

/// <summary>No screen of online play holds a player whose line is down, and the room doesn't call him back later.</summary>
public sealed class WayOutTests : LiveMatchFlowTest
{
    /// <summary>
    /// Conditions by name, so that the theory rows can carry plain strings instead of delegates.
    /// Each is polled until it holds, and has to cope with screens and matches that don't exist
    /// yet.
    /// </summary>
    private static readonly Dictionary<string, Func<bool>> places = new()
    {
        ["search"] = static () => UiOneVsOnePreMatch.HasInstance() && UiOneVsOnePreMatch.Instance.isInteractive && PlayerManager.Count == 1,
        ["opponent found"] = static () => UiOneVsOnePreMatch.HasInstance() && UiOneVsOnePreMatch.Instance._2PlayersMatchInfo._Versus.Object.Active,
        ["way into the stadium"] = static () => Match?.GetStatus() == ZVMatch.Status.BeginningMatch && !UiOneVsOnePreMatch.Instance.isShown,
        ["countdown"] = static () => Match?.GetStatus() == ZVMatch.Status.PlayersReadyToPlay,
        ["match"] = static () => IsPlaying && Shots.AcceptingSwipes,
        ["headline"] = static () => Match?.IsOver == true,
        ["result"] = static () => UiOneVsOnePostMatch.HasInstance() && UiOneVsOnePostMatch.Instance.isInteractive,
        ["tree"] = static () => UIKOTournamentTree.HasInstance() && UIKOTournamentTree.Instance.isInteractive,
        ["tree after a match"] = static () => UIKOTournamentTree.HasInstance() && UIKOTournamentTree.Instance.isInteractive && Match?.IsOver == true,
    };

    /// <summary>
    /// Made anew for each case, since xUnit creates an instance of the class per test case; a cut
    /// line doesn't carry over.
    /// </summary>
    private readonly DirectRoute line;
    private ScriptedInput input;

    public WayOutTests() => line = new DirectRoute(new RoomServer(Wall));

    private static PopupPanel Question => GuiManager.Instance.Popup;

    public static TheoryData<string, string> Places => new()
    {
        { States.OneVsOne, "search" }, { States.OneVsOne, "opponent found" }, { States.OneVsOne, "way into the stadium" }, { States.OneVsOne, "countdown" },
        { States.OneVsOne, "match" }, { States.OneVsOne, "headline" }, { States.OneVsOne, "result" },
        { States.KOTournament, "tree" }, { States.KOTournament, "match" }, { States.KOTournament, "tree after a match" },
    };

    [Theory]
    [MemberData(nameof(Places))]
    public void Whoever_does_not_want_to_wait_for_his_line_can_leave(string state, string place)
    {
        EnterFromTheMenu(state, rooms: line);
        Reach(places[place], 140);
        // Read before the cut, as leaving changes both values. Less than Cash means that the fee
        // is paid, and only with an unfinished match does leaving bring up a question to confirm.
        // No match at all counts as unfinished.
        var hadStake = UserData.pInstance.SoftCurrency < Cash && Match?.IsOver != true;
        line.IsCut = true;
        Press(Scenes.FindFirst<UIPlayerConnectivityIssue>()._ClientNetworkDrop.GetInChildren<Button>(includeInactive: true).Object, 12);
        if (hadStake) Press(Question.btnOkay, 2);
        Reach(static () => Arenas.isShown && Arenas.isInteractive, 4);
        var cash = UserData.pInstance.SoftCurrency;
        line.IsCut = false;
        // With the line back, the room has 40 seconds to pull him in again or change his cash;
        // neither may happen.
        StepSeconds(40);
        Assert.True(Arenas.isInteractive && !ZVMultiplayerManager.pIsInRoom);
        Assert.Equal(cash, UserData.pInstance.SoftCurrency);
        ReturnToTheMenu();
        Assert.True(Errors.Length == 0, Errors);
    }

    /// <summary>He has taken his last shot, and nobody hears of it. The pause with its way out has gone by then.</summary>
    [Theory]
    [InlineData(States.OneVsOne, false)]
    [InlineData(States.OneVsOne, true)]
    [InlineData(States.KOTournament, false)]
    [InlineData(States.KOTournament, true)]
    public void Whoever_waits_for_the_others_end_can_leave_without_a_line(string state, bool byKey)
    {
        EnterFromTheMenu(state, rooms: line);
        // Leaves under five seconds, so the clock runs out after the cut and his end can't be
        // reported.
        Reach(static () => IsPlaying && Match.GetRemainingTime < 5, 140);
        line.IsCut = true;
        Reach(static () => Match.GetRemainingTime == 0 && !ZVMultiplayerManager.pIsConnected, 20);
        // The local player has to be of this type in both modes, or the pattern never matches and
        // the wait fails.
        Reach(static () => Player.GetLocalPlayer() is KOTournamentPlayer { MayReach: Player.Status.Ended }, 10);
        // His own time is over, but the match still runs for him because the others' end hasn't
        // arrived.
        Assert.True(IsPlaying);
        Press(Scenes.FindFirst<UIPlayerConnectivityIssue>()._BackButton.Object, 2, byKey);
        Press(Question.btnOkay, 2);
        Reach(static () => Arenas.isShown && Arenas.isInteractive, 4);
        ReturnToTheMenu();
        Assert.True(Errors.Length == 0, Errors);
    }

    /// <summary>Nobody could tell the room, so nothing happened until it was given up.</summary>
    [Fact]
    public void Quitting_a_match_takes_no_longer_without_a_line()
    {
        EnterFromTheMenu(States.OneVsOne, rooms: line);
        Reach(places["match"], 60);
        // Comes before Disconnect, so that an attempt to connect again already meets the refusal.
        line.IsRefused = true;
        RoomNetwork.Client.Disconnect();
        StepSeconds(0.5f);
        PauseGroup.Instance.OnQuitMatch();
        // The short limit is the point of the test: leaving must not wait for the connection to be
        // given up.
        Reach(static () => Arenas.isShown && Arenas.isInteractive, 3);
        Assert.Equal(Cash - Fee, UserData.pInstance.SoftCurrency);
    }

    /// <summary>The popup in which the player waits for an answer has no button.</summary>
    [Fact]
    public void A_question_for_a_rematch_ends_with_the_line()
    {
        EnterFromTheMenu(States.OneVsOne, rooms: line);
        Reach(places["result"], 140);
        UiOneVsOnePostMatch.Instance.OnRematchRequested();
        line.IsRefused = true;
        // Makes sure that the popup was really there, otherwise the wait for its end would pass
        // without proving anything.
        Reach(static () => Question.Object.Active, 1);
        RoomNetwork.Client.Disconnect();
        Reach(static () => !Question.Object.Active, 3);
        UiOneVsOnePostMatch.Instance.OnBackButtonClicked();
        ReturnToTheMenu();
        Assert.True(Errors.Length == 0, Errors);
    }

    /// <summary>As soon as nothing lies over it.</summary>
    private void Press(SceneObject button, float seconds, bool byKey = false)
    {
        // Being active isn't enough: the topmost object at that place must be the button itself,
        // or the tap would land on what covers it. This is awaited for the key as well.
        Reach(() => button.Active && WidgetCamera.ObjectAt(PlaceOf(button)) == button, seconds);
        input ??= ScriptedInput.Install();
        if (byKey) input.Hit(Key.Escape);
        else input.Tap(PlaceOf(button));
        StepSeconds(0.2f);
    }

    /// <summary>
    /// The var pattern always matches and merely names the screen position, so that its depth can
    /// be dropped within one expression.
    /// </summary>
    private static Vector2 PlaceOf(SceneObject o) => WidgetCamera.Current.Camera.WorldToScreen(o.Transform.Position) is var place ? new(place.X, place.Y) : default;
}
