using Ostrelle.Backend.Accounts;
using Ostrelle.Backend.Protocol;
using Ostrelle.Backend.Social;
using Ostrelle.Rooms;

namespace Ostrelle.Backend.Rooms;

/// <summary>
/// Friends find each other by codes that everybody may know. So whoever comes under one has to show the key of the account that
/// the service has for it. A new player whose first profile is still on its way is not known yet: his game asks again.
/// </summary>
internal sealed class RoomDoor(PlayerKeys keys, PlayerStore players)
{
    public bool LetsIn(Caller caller) =>
        caller.User.Length <= Call.LongestId && caller.Version.Length <= Call.LongestId && players.FindByCode(caller.User) is { } account && keys.IsOwn(account, caller.Key);
}
