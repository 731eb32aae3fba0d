using Ostrelle.Backend.Accounts;
using Ostrelle.Backend.Protocol;
using Ostrelle.Backend.Social;
using Ostrelle.Rooms;

namespace Ostrelle.Backend.Rooms;

/// <summary>
/// Friends find each other by codes that everybody may know. So whoever comes under one has to show the key of the account that
/// the service has for it. A new player whose first profile is still on its way is not known yet: his game asks again.
/// </summary>
/// <param name="mostAtOnce">For so many the database is asked at once. A thread waits with each, and if it hangs, the matches need the others.</param>
internal sealed class RoomDoor(PlayerKeys keys, PlayerStore players, int mostAtOnce)
{
    /// <summary>A game gives up after five seconds in all.</summary>
    private static readonly TimeSpan patience = TimeSpan.FromSeconds(3);

    private readonly SemaphoreSlim places = new(mostAtOnce);

    /// <summary>False also for who has waited too long: his game asks again.</summary>
    public async Task<bool> LetsInAsync(Caller caller)
    {
        if (caller.User.Length > Call.LongestId || caller.Version.Length > Call.LongestId || !await places.WaitAsync(patience)) return false;
        try
        {
            return players.FindByCode(caller.User) is { } account && keys.IsOwn(account, caller.Key);
        }
        finally
        {
            places.Release();
        }
    }
}
