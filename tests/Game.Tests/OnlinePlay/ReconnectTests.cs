/*
 * Breaks the line of a game in one of two ways and checks what the game and its neighbours make of
 * it. A refused line lets no new connection through, while a cut one merely goes silent, so that
 * both ends must find out by waiting. Time passes only in Step and Until, so the seconds in these
 * tests are exact bounds on the timeouts of the game and the server, and changing such a timeout
 * can require changing them. Each game's state is read inside its own Do.
 */
namespace Ostrelle.Game.Tests;

/// <summary>What becomes of a match when a line breaks.</summary>
public sealed class ReconnectTests : OnlineTest
{
    [Fact]
    public void After_five_attempts_the_game_gives_up_until_it_is_asked_again()
    {
        var client = Start();
        Step(6);
        var events = Listen(client);
        client.Line.IsRefused = true;
        client.Do(static () => ZVMultiplayerManager.ReInit());
        Step(19.5f);
        // Together with the next step this encloses the moment of giving up: later than 19.5
        // seconds after the start, at the latest after 21.
        Assert.Empty(events);
        Step(1.5f);
        Assert.Equal([nameof(ZVNetworkEventCode.ConnectionLost)], events);
        client.Line.IsRefused = false;
        Step(10);
        // The line has worked for ten seconds by now, so a game still trying would be connected.
        Assert.False(client.Do(static () => ZVMultiplayerManager.pIsConnected));
        client.Do(static () => ZVMultiplayerManager.Init(connectToServerOnInit: true));
        Until(() => client.Do(static () => ZVMultiplayerManager.mIsInLobby));
    }

    /// <summary>Nobody had rooms any more until his next start.</summary>
    [Fact]
    public void A_game_that_has_given_up_begins_anew_by_itself()
    {
        var client = Start();
        client.Line.IsRefused = true;
        client.Do(static () =>
        {
            // Forces the verifier's status, so the result doesn't depend on the network of the
            // machine that runs the test.
            ReachabilityVerifier.ForcedStatus = ReachabilityStatus.NetVerified;
            new SceneObject("Internet").Add<ConnectivityMonitor>().Object.Add<ReachabilityVerifier>();
            ZVMultiplayerManager.ReInit();
        });
        // Far longer than the 21 seconds within which the test above sees a game give up, so it is
        // no longer in its first attempts when the line returns.
        Step(200);
        client.Line.IsRefused = false;
        // Nobody calls Init here. The default limit of 10 seconds would be too tight for a retry
        // that may come only about once a minute.
        Until(() => client.Do(static () => ZVMultiplayerManager.mIsInLobby), 61);
    }

    /// <summary>It counted from then on, however long the line held, and the next short loss was one too many.</summary>
    [Fact]
    public void Who_only_seemed_to_be_without_the_internet_was_never_away()
    {
        var client = Enter();
        client.Do(static () =>
        {
            // Lost and regained without a step between them, while the line itself holds
            // throughout.
            ConnectivityMonitor.OnInternetStateChange.Raise(false);
            ConnectivityMonitor.OnInternetStateChange.Raise(true);
        });
        Step(30);
        client.Line.IsCut = true;
        Step(8);
        client.Line.IsCut = false;
        // pWasRejoined tells a return to the old room from entering a fresh one.
        Until(() => client.Do(static () => ZVMultiplayerManager.pIsInRoom && ZVMultiplayerManager.pWasRejoined), 12);
    }

    /// <summary>Also for the second time, long after the first, and though the game had been paused then.</summary>
    [Fact]
    public void A_short_loss_leads_back_into_the_room_each_time()
    {
        var (first, second) = (Enter(), Enter());
        for (var round = 1; round <= 2; round++)
        {
            first.Do(static () =>
            {
                Application.FollowWindow(focused: false, minimised: true);
                Application.FollowWindow(focused: true, minimised: false);
            });
            first.Line.IsCut = true;
            Step(8);
            Assert.False(first.Do(static () => ZVMultiplayerManager.pIsInRoom));
            // Written while the first is away, so he can know the value only if he is given the
            // room's present state on his return. It differs in each round, so a leftover from the
            // first can't pass in the second.
            second.Do(() => ZVMultiplayerManager.SetRoomProperty("round", round));
            first.Line.IsCut = false;
            Until(() => first.Do(static () => ZVMultiplayerManager.pIsInRoom && ZVMultiplayerManager.pWasRejoined), 12);
            Step(0.1f);
            Assert.Equal(round, first.Do(static () => ZVMultiplayerManager.GetRoomProperty("round", 0)));
            // The returning game must not take the master's place back: the room names 2 in both
            // rounds, and 0 would mean that the property is missing.
            Assert.Equal(2, first.Do(static () => ZVMultiplayerManager.GetRoomProperty("MasterID", 0)));
            Step(30);
        }
    }

    /// <summary>He still knows what the others had written there before he came: their names, for example.</summary>
    [Fact]
    public void Who_was_away_for_too_long_hears_that_his_room_is_lost()
    {
        var host = Enter();
        // Written before the guest enters, so he gets it with the room and not as a later change.
        host.Do(static () => ZVMultiplayerManager.SetRoomProperty("name", "Host"));
        Step(0.1f);
        var guest = Enter();
        // Listening begins after he has entered; his first JoinedRoom would otherwise spoil the
        // last check.
        var events = Listen(guest);
        guest.Line.IsCut = true;
        Step(32);
        // Read while the line is still cut, so it comes from what his own game has kept.
        Assert.Equal("Host", guest.Do(static () => ZVMultiplayerManager.GetRoomProperty("name", "")));
        guest.Line.IsCut = false;
        Until(() => guest.Do(static () => ZVMultiplayerManager.mIsInLobby), 20);
        // Passes only if this is the sole event: one failure, not one for each attempt.
        Assert.Single(events, nameof(ZVNetworkEventCode.JoinRoomFailed));
        Assert.DoesNotContain(nameof(ZVNetworkEventCode.JoinedRoom), events);
    }

    /// <summary>Or anybody could say that he has heard nothing.</summary>
    [Fact]
    public void A_silent_masters_neighbour_takes_over_only_when_the_server_misses_him_too()
    {
        var (first, second) = (Enter(), Enter());
        first.Do(static () => Scenes.FindFirst<ZVPhotonHeartBeat>().Run(master: true));
        second.Do(static () => Scenes.FindFirst<ZVPhotonHeartBeat>().Run(master: false));
        Step(35);
        Assert.True(first.Do(static () => ZVMultiplayerManager.pIsMaster));
        // Only the heartbeat stops; the line still works. Ten seconds of that must not cost him
        // his place, whereas six seconds of a cut line do.
        first.Do(static () => Scenes.FindFirst<ZVPhotonHeartBeat>().Stop());
        Step(10);
        Assert.True(first.Do(static () => ZVMultiplayerManager.pIsMaster));
        first.Line.IsCut = true;
        Step(6);
        Assert.True(second.Do(static () => ZVMultiplayerManager.pIsMaster));
    }

    private static List<string> Listen(GameClient client)
    {
        var events = new List<string>();
        // Kept as names, to be compared with nameof. Only events after this call are in the list,
        // which goes on growing while the test steps.
        client.Do(() => ZVMultiplayerManager.OnNetworkEventCall.Add((code, _) => events.Add(code.ToString())));
        return events;
    }
}
