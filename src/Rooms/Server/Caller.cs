using Ostrelle.Shared;

namespace Ostrelle.Rooms;

/// <summary>Who comes to the server, and the proof that it is him.</summary>
/// <param name="User">The id by which friends find him.</param>
/// <param name="Name">What the others in a room see.</param>
/// <param name="Version">Only games of the same version meet.</param>
/// <param name="Account">The account that the user id belongs to.</param>
/// <param name="Key">Opens the account.</param>
public sealed record Caller(string User, string Name, string Version, string Account = "", string Key = "")
{
    /// <summary>Whose all is that he has here. It stays when a guest connects an account, and servers may tell it to each other: it opens nothing.</summary>
    public string Owner => Key.Length > 0 ? Convert.ToHexString(Signature.DigestKey(Key)) : User;

    /// <summary>His connection, as far as the server can tell it from others: a home, or a whole school.</summary>
    public UInt128 Network { get; init; }

    /// <summary>His game goes to another server when it is sent there.</summary>
    public bool Travels { get; init; }

    /// <summary>The one that he has lost a room with: he wants to know whether it still runs. Empty if there is none.</summary>
    public string LostServer { get; init; } = "";
}
