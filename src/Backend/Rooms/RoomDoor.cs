using Ostrelle.Backend.Accounts;
using Ostrelle.Backend.Social;
using Ostrelle.Rooms;

namespace Ostrelle.Backend.Rooms;

/// <summary>
/// Friends find each other by codes that everybody may know. So whoever comes under one has to show the key of the account that
/// it belongs to.
/// </summary>
internal sealed class RoomDoor(PlayerKeys keys, PlayerStore players)
{
    private const int LongestId = 128;

    public async Task<bool> LetsInAsync(Caller caller) =>
        caller.User.Length is > 0 and <= LongestId && caller.Account.Length is > 0 and <= LongestId && caller.Version.Length <= LongestId
        && await keys.OpensAsync(caller.Account, caller.Key)
        // The profile that brings a new player's code may still be on its way.
        && (caller.User == caller.Account || (players.FindByCode(caller.User) ?? caller.Account) == caller.Account);
}
