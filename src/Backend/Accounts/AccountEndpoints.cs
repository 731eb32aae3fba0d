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
    private async Task<string> InitGuest(Call call) =>
        await accounts.AddAsync(Profile.ReadOwn(call)) ? EndpointMap.True : accounts.Find(call.CallerId) ?? EndpointMap.True;

    private async Task<string> Sync(Call call)
    {
        var profile = Profile.ReadOwn(call);
        if (await accounts.TakeChangedAsync(call.CallerId) is { } changed) return changed;
        // A game that ended in the middle of its login never connected, and takes itself for connected now.
        if (!profile.Card.IsGuest && IsOfOneGame(profile)) await BeginSocialAsync(profile);
        await accounts.StoreAsync(profile);
        return EndpointMap.True;
    }

    /// <summary>A guest who has his account from another service may have logged in while this one was out of reach: he gets it here.</summary>
    private async Task<string> Save(Call call)
    {
        var profile = Profile.ReadOwn(call);
        if (profile.Card.IsGuest) await accounts.StoreAsync(profile);
        else if (!await accounts.SaveAsync(profile)) throw RefusedException.NoAccount;
        return EndpointMap.True;
    }

    /// <summary>
    /// Begins a social account with the profile of the guest who logs in, or gives back the one that it has. The game wants
    /// it as a text.
    /// </summary>
    private async Task<string> Connect(Call call)
    {
        var profile = Profile.Read(call);
        if (profile.Card.IsGuest) throw new RefusedException(503, "That is no social account");
        if (!IsOfOneGame(profile)) throw new RefusedException(503, "The profile is another player's");
        await BeginSocialAsync(profile);
        return JsonSerializer.Serialize(accounts.Find(call.CallerId));
    }

    /// <summary>The profile may still name the guest alone; the key tells that both are one player.</summary>
    private bool IsOfOneGame(Profile profile) => profile.GuestId is not { } guest || keys.AreOneGame(profile.Card.Id, guest);

    private async Task BeginSocialAsync(Profile profile)
    {
        if (await accounts.AddAsync(profile) && profile.GuestId is { } guest) await accounts.MoveGuestAsync(guest, profile.Card.Id);
    }
}
