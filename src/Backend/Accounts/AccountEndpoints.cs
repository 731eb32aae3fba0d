using System.Text.Json;
using Ostrelle.Backend.Protocol;

namespace Ostrelle.Backend.Accounts;

/// <summary>Accounts of guests and of those who come from a social network, and the saving of their profiles.</summary>
internal sealed class AccountEndpoints(AccountStore accounts, PlayerKeys keys)
{
    public void Map(EndpointMap endpoints)
    {
        endpoints.Post("/initGuest", InitGuest);
        endpoints.Post("/syncGuest", Sync);
        endpoints.Post("/connect", Connect);
        endpoints.Post("/sync", Sync);
        endpoints.Post("/save", Save);
    }

    /// <summary>A known device gets its kept profile back: the game was installed again.</summary>
    private async Task<string> InitGuest(Call call) => await accounts.WelcomeAsync(Profile.ReadOwn(call), isReturning: false) ?? EndpointMap.True;

    private async Task<string> Sync(Call call)
    {
        var profile = Profile.ReadOwn(call);
        // A game that ended in the middle of its login never connected, and takes itself for connected now.
        if (!profile.Card.IsGuest && IsOfOneGame(profile)) await ConnectGuestAsync(profile);
        return await accounts.WelcomeAsync(profile, isReturning: true) ?? EndpointMap.True;
    }

    /// <summary>
    /// A guest who has his account from another service may have logged in while this one was out of reach: he gets it here.
    /// False tells that more counts that was played elsewhere; the game learns of it when it logs in again.
    /// </summary>
    private async Task<string> Save(Call call)
    {
        var profile = Profile.ReadOwn(call);
        if (!profile.Card.IsGuest && accounts.Find(call.CallerId) is null) throw RefusedException.NoAccount;
        return await accounts.SettleAsync(profile, isReturning: true) is null ? EndpointMap.True : EndpointMap.False;
    }

    /// <summary>Brings a guest to his social account. The game wants the profile that counts there, as a text.</summary>
    private async Task<string> Connect(Call call)
    {
        var profile = Profile.Read(call);
        if (profile.Card.IsGuest) throw new RefusedException(503, "That is no social account");
        if (!IsOfOneGame(profile)) throw new RefusedException(503, "The profile is another player's");
        var begins = await ConnectGuestAsync(profile);
        return JsonSerializer.Serialize(await accounts.WelcomeAsync(profile, isReturning: begins) ?? profile.Json);
    }

    /// <summary>The profile may still name the guest alone; the key tells that both are one player.</summary>
    private bool IsOfOneGame(Profile profile) => profile.GuestId is not { } guest || keys.AreOneGame(profile.Card.Id, guest);

    private async Task<bool> ConnectGuestAsync(Profile profile) => profile.GuestId is { } guest && await accounts.ConnectAsync(guest, profile);
}
