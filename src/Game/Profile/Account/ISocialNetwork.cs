namespace Ostrelle.Game;

/// <summary>
/// What the game wants of a social network. Each request is answered once, on the main thread and never within the call.
/// </summary>
public interface ISocialNetwork
{
    /// <summary>Tells the game's own requests from those of other games.</summary>
    string ApplicationID { get; }

    /// <summary>Who is logged in, or none.</summary>
    SocialToken Token { get; }

    void LogIn(IReadOnlyList<string> permissions, Action<SocialResult> callback);

    void LogOut();

    /// <summary>The web service has the account's id down as another player's: the next one, or none if there is only this.</summary>
    string TakeNewId() => null;

    /// <summary>Asks for a path such as "me/friends"; the answer is JSON.</summary>
    void Query(string path, Action<SocialResult> callback);

    void Delete(string path, Action<SocialResult> callback);

    /// <summary>Has the player confirm that he writes to others.</summary>
    /// <param name="data">Tells the game that gets the request what it is about.</param>
    void SendRequest(string title, string message, IReadOnlyList<string> receivers, int? mostReceivers, string data, Action<SocialResult> callback);

    /// <summary>Asks under which address the network's friends find the game.</summary>
    void GetAppLink(Action<SocialResult> callback);

    void ShareLink(string address, string title, string description, string picture, Action<SocialResult> callback);
}

/// <summary>Proves to the web service who has logged in. It must not get into a log.</summary>
public sealed record SocialToken(string UserID, string Text, DateTime Expires)
{
    public override string ToString() => "Token of " + UserID;
}

/// <param name="Error">Empty if all went well.</param>
/// <param name="IsCancelled">The player closed the network's dialog.</param>
/// <param name="Reply">The answer as it came.</param>
public sealed record SocialResult(string Reply, string Error = "", bool IsCancelled = false)
{
    public bool IsOk => Error.Length == 0 && !IsCancelled;
}
