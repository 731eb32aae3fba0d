/*
 * Runs two whole games against one room server and checks that they share a room, its properties,
 * its clock and their calls. Each lambda runs among the classes of its own client, so results come
 * back only as values or through captured objects of shared types, such as the list of what was
 * heard.
 */
using Ostrelle.Rooms;

namespace Ostrelle.Game.Tests;

public sealed class RoomTests : OnlineTest
{
    [Fact]
    public void Two_games_meet_in_a_room_write_to_it_and_call_each_other()
    {
        var (first, second) = (Start(), Start());
        foreach (var client in Clients)
        {
            client.Do(static () => ZVMultiplayerManager.JoinOrCreateRoom(new() { ["MNSL"] = 0, ["SI"] = 2 }, 2, isOpen: true, isVisible: true));
            // The first is in the room before the second asks, which makes him the master.
            Until(() => client.Do(static () => ZVMultiplayerManager.pIsInRoom));
        }
        Step(0.1f);
        Assert.True(first.Do(static () => ZVMultiplayerManager.pIsRoomFull && ZVMultiplayerManager.pIsMaster));
        Assert.False(second.Do(static () => ZVMultiplayerManager.pIsMaster));

        var said = new List<string>();
        second.Do(() =>
        {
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
        // The writer reads his own value before any step; the other one after it.
        Assert.Equal(5, first.Do(static () => ZVMultiplayerManager.GetRoomProperty("score", 0)));
        Step(0.1f);
        Assert.Equal(5, second.Do(static () => ZVMultiplayerManager.GetRoomProperty("score", 0)));
        Assert.Equal(["7"], said);
        Assert.Equal(first.Do(static () => ZVMultiplayerManager.pRoomTime), second.Do(static () => ZVMultiplayerManager.pRoomTime));
    }
}
