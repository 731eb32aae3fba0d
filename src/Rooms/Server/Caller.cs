namespace Ostrelle.Rooms;

/// <summary>Who comes to the server, and the proof that it is him.</summary>
/// <param name="User">The id by which friends find him.</param>
/// <param name="Name">What the others in a room see.</param>
/// <param name="Version">Only games of the same version meet.</param>
/// <param name="Account">The account that the user id belongs to.</param>
/// <param name="Key">Opens the account.</param>
public sealed record Caller(string User, string Name, string Version, string Account = "", string Key = "")
{
    /// <summary>His game goes to another server when it is sent there.</summary>
    public bool Travels { get; init; }

    /// <summary>The one that he has lost a room with: he wants to know whether it still runs. Empty if there is none.</summary>
    public string LostServer { get; init; } = "";
}
