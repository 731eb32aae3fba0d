using Ostrelle.Backend.Protocol;

namespace Ostrelle.Backend.Accounts;

/// <summary>Guest accounts and the saving of profiles.</summary>
internal sealed class AccountEndpoints(AccountStore accounts)
{
    public void Map(EndpointMap endpoints)
    {
        endpoints.Post("/initGuest", InitGuest);
        endpoints.Post("/syncGuest", SyncGuest);
        endpoints.Post("/save", Save);
    }

    /// <summary>A known device gets its kept profile back: the game was installed again.</summary>
    private async Task<string> InitGuest(Call call)
    {
        Profile.Check(call);
        return await accounts.AddAsync(call.CallerId, call.Data)
            ? EndpointMap.True
            : accounts.Find(call.CallerId) ?? EndpointMap.True;
    }

    private async Task<string> SyncGuest(Call call)
    {
        Profile.Check(call);
        if (await accounts.TakeChangedAsync(call.CallerId) is { } changed) return changed;
        await accounts.StoreAsync(call.CallerId, call.Data);
        return EndpointMap.True;
    }

    private async Task<string> Save(Call call)
    {
        Profile.Check(call);
        return await accounts.SaveAsync(call.CallerId, call.Data)
            ? EndpointMap.True
            : throw RefusedException.NoAccount;
    }
}
