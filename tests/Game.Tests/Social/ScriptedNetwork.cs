/*
 * Plays the social network for tests without any line to the outside: whoever calls it has its
 * callback run before the call returns, so no frames need to pass. A test puts its replies into
 * Answers and Next beforehand, runs the code that it checks, and then reads from Deleted, Sent and
 * Shared what was asked of the network.
 */
namespace Ostrelle.Game.Tests;

/// <summary>A social network that answers at once, as a test wants it.</summary>
internal sealed class ScriptedNetwork : ISocialNetwork
{
    /// <summary>The answers by their paths; all other questions fail.</summary>
    public Dictionary<string, string> Answers { get; } = new() { ["me"] = """{"id":"77","first_name":"Ada"}""" };

    /// <summary>What a login and requests to others come to.</summary>
    public SocialResult Next { get; set; } = new("{}");

    public List<string> Deleted { get; } = [];

    public List<(IReadOnlyList<string> Receivers, int? Most, string Data)> Sent { get; } = [];

    public List<(string Title, string Description)> Shared { get; } = [];

    public string ApplicationID => "ours";

    public SocialToken Token { get; set; }

    public void LogIn(IReadOnlyList<string> permissions, Action<SocialResult> callback)
    {
        // The token is there before the callback runs, so the callback can already use it. A login
        // that fails leaves the token as it was.
        if (Next.IsOk) Token = new SocialToken("77", "secret", DateTime.MaxValue);
        callback(Next);
    }

    public void LogOut() => Token = null;

    /// <summary>
    /// The path is cut at the question mark, so "me?fields=id" finds the answer kept under "me".
    /// </summary>
    public void Query(string path, Action<SocialResult> callback) =>
        callback(Answers.TryGetValue(path.Split('?')[0], out var answer) ? new SocialResult(answer) : new SocialResult("", "no answer"));

    public void Delete(string path, Action<SocialResult> callback)
    {
        // Deleting succeeds whatever Next holds; only the path is noted.
        Deleted.Add(path);
        callback(new SocialResult("true"));
    }

    public void SendRequest(string title, string message, IReadOnlyList<string> receivers, int? mostReceivers, string data, Action<SocialResult> callback)
    {
        Sent.Add((receivers, mostReceivers, data));
        callback(Next);
    }

    public void GetAppLink(Action<SocialResult> callback) => callback(Next);

    public void ShareLink(string address, string title, string description, string picture, Action<SocialResult> callback)
    {
        Shared.Add((title, description));
        callback(Next);
    }
}
