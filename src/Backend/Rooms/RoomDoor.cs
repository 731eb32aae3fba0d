using Ostrelle.Backend.Accounts;
using Ostrelle.Backend.Protocol;
using Ostrelle.Backend.Social;
using Ostrelle.Rooms;

namespace Ostrelle.Backend.Rooms;

/// <summary>
/// Friends find each other by codes that everybody may know. So whoever comes under one has to show the key of the account that
/// it belongs to.
/// </summary>
internal sealed class RoomDoor(PlayerKeys keys, PlayerStore players)
{
    public async Task<bool> LetsInAsync(Caller caller) =>
        caller.User.Length is > 0 and <= Call.LongestId && caller.Account.Length is > 0 and <= Call.LongestId && caller.Version.Length <= Call.LongestId
        && await keys.OpensAsync(caller.Account, caller.Key)
        // The profile that brings a new player's code may still be on its way.
        && (caller.User == caller.Account || (players.FindByCode(caller.User) ?? caller.Account) == caller.Account);
}
