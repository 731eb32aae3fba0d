/*
 * Puts two game clients into one room and checks what each learns of the other: properties,
 * messages, the closing of the room and shared objects. Code passed to Do runs inside that
 * client's game, so the same static ZVMultiplayerManager answers differently for each. What one
 * client does reaches the other only as time passes, so the tests call Step or Until before they
 * ask the other side. The last test needs no client and checks how a property key is taken apart.
 */
namespace Ostrelle.Game.Tests;

public sealed class RoomTests : OnlineTest
{
    [Fact]
    public void Two_games_meet_in_a_room_write_to_it_and_call_each_other()
    {
        var (first, second) = (Enter(), Enter());
        // Two players fill the room, and the one who entered first is its master.
        Assert.True(first.Do(static () => ZVMultiplayerManager.pIsRoomFull && ZVMultiplayerManager.pIsMaster));
        Assert.False(second.Do(static () => ZVMultiplayerManager.pIsMaster));

        var said = new List<string>();
        second.Do(() =>
        {
            // Added inside the second client's Do, so it hears that game's events and not those of
            // the sender.
            ZVMultiplayerManager.OnNetworkEventCall.Add((code, arguments) =>
            {
                if (code == ZVNetworkEventCode.OnRecievingDataFromOthers) said.Add($"{((Dictionary<string, object>)arguments[0])["hello"]}");
            });
        });
        first.Do(static () =>
        {
            ZVMultiplayerManager.SetRoomProperty("score", 5);
            ZVMultiplayerManager.SendDataToOthers("hello", 7L);
        });
        // Whoever sets a property reads it back before any Step; the other client is asked only
        // after one.
        Assert.Equal(5, first.Do(static () => ZVMultiplayerManager.GetRoomProperty("score", 0)));
        Step(0.1f);
        Assert.Equal(5, second.Do(static () => ZVMultiplayerManager.GetRoomProperty("score", 0)));
        Assert.Equal(["7"], said);
        Assert.Equal(first.Do(static () => ZVMultiplayerManager.pRoomTime), second.Do(static () => ZVMultiplayerManager.pRoomTime), TimeSpan.FromSeconds(0.05));
    }

    [Fact]
    public void Only_the_master_can_send_everybody_away()
    {
        var (master, other) = (Enter(), Enter());
        other.Do(static () =>
        {
            // Tries both ways, the manager's method and the bare call behind it, addressed to all.
            // Neither may move anybody when it comes from someone who isn't master.
            ZVMultiplayerManager.CloseRoom();
            Scenes.FindFirst<ZVPhotonNetworkManager>().Get<NetworkView>().Call("RPCForceLeaveRoom", Rooms.CallTarget.All, isBuffered: false);
        });
        Step(0.2f);
        Assert.All(Clients, static client => Assert.True(client.Do(static () => ZVMultiplayerManager.pIsInRoom)));
        master.Do(static () =>
        {
            // Written directly before the room closes: the value must still arrive ahead of the
            // closing, and stay readable once the other client is back in the lobby.
            ZVMultiplayerManager.SetRoomProperty("last", 1);
            ZVMultiplayerManager.CloseRoom();
        });
        Until(() => Clients.TrueForAll(static client => client.Do(static () => ZVMultiplayerManager.mIsInLobby)));
        Assert.Equal(1, other.Do(static () => ZVMultiplayerManager.GetRoomProperty("last", 0)));
    }

    [Fact]
    public void A_room_that_somebody_has_left_is_not_found_again()
    {
        var (first, second) = (Enter(), Enter());
        second.Do(static () => ZVMultiplayerManager.LeaveRoom());
        Until(() => second.Do(static () => ZVMultiplayerManager.mIsInLobby));
        Assert.Equal(0, first.Do(static () => ZVMultiplayerManager.pMaxPlayersInCurrentRoom));
        Join(second);
        // Being master and alone shows that he got a new room, although the first player still
        // sits in the old one with a seat free.
        Assert.True(second.Do(static () => ZVMultiplayerManager.pIsMaster && ZVMultiplayerManager.pPlayersInRoom == 1));
    }

    [Fact]
    public void Objects_are_made_taken_over_and_removed_in_all_games()
    {
        var (first, second) = (Enter(), Enter());
        // Both games need the template, since the second builds its own ball from the name it is
        // sent.
        foreach (var client in Clients) client.Do(static () => NetworkObjects.AddTemplate("Ball", SceneObject.Template("Ball")));
        first.Do(static () =>
        {
            NetworkObjects.Instantiate("Ball", new(1, 2, 3), Quaternion.Identity);
            NetworkObjects.Instantiate("Unknown", default, Quaternion.Identity);
        });
        Step(0.1f);
        Assert.Equal(new Vector3(1, 2, 3), second.Do(static () => NetworkView.Find(1001).Transform.Position));
        // The ball took number 1001. "Unknown" has no template, so no view 1002 turns up.
        Assert.True(second.Do(static () => !NetworkView.Find(1001).IsMine && !NetworkView.Find(1002)));
        // He doesn't own the ball yet, so this must do nothing: the same view is still there to be
        // taken over below. Once it is his, the same call removes it in both games.
        second.Do(static () => NetworkObjects.Destroy(NetworkView.Find(1001)));
        Step(0.1f);
        second.Do(static () => NetworkObjects.TakeOver(NetworkView.Find(1001)));
        Step(0.1f);
        Assert.True(second.Do(static () => NetworkView.Find(1001).IsMine));
        second.Do(static () => NetworkObjects.Destroy(NetworkView.Find(1001)));
        Step(0.1f);
        Assert.False(first.Do(static () => (bool)NetworkView.Find(1001)));
    }

    [Theory]
    [InlineData("PDATA0042scr", 42, "scr")]
    [InlineData("PDATA1001ID", 1001, "ID")]
    [InlineData("PDATA12345pst", 12345, "pst")]
    [InlineData("MNSL", 0, "")]
    public void The_number_of_a_player_is_read_from_the_key_of_his_property(string key, int id, string own)
    {
        // The number is whatever digits follow PDATA, however many: "PDATA12345pst" gives 12345
        // and "pst". A key without that beginning returns false with 0 and an empty text, so an
        // empty expected key also stands for the expected false.
        Assert.Equal(own.Length > 0, Rooms.RoomKeys.TryReadPlayers(key, out var number, out var ownKey));
        Assert.Equal((id, own), (number, ownKey));
    }
}
