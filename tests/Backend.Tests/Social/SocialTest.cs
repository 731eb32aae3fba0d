using System.Text.Json.Nodes;

namespace Ostrelle.Backend.Tests.Social;

/// <summary>Players who have each other's ids and codes: "ann" has the code "ann-code".</summary>
public abstract class SocialTest : ServiceTest
{
    protected static string Profile(string id, string country = "IN", string more = "") =>
        $$"""{"UUID":"{{id}}","BuddyCode":"{{id}}-code","PlayerName":"{{id}}","Country":"{{country}}"{{more}}}""";

    protected async Task Join(params string[] players)
    {
        foreach (var player in players) await Post("/initGuest", player, Profile(player));
    }

    protected async Task Befriend(string asking, string asked)
    {
        await Post("/sendBuddyRequest", asking, $"""["{asked}-code"]""");
        await Post("/acceptBuddyRequests", asked, $$"""{ "buddy_id": "{{asking}}-code", "is_guest": true}""");
    }

    /// <summary>The data of an answer; a refusal's code in its place.</summary>
    protected async Task<JsonNode> Ask(string path, string caller, string data = "{}")
    {
        var reply = await Post(path, caller, data);
        return (int)reply["code"]! == 200 ? reply["data"]! : reply["code"]!;
    }

    protected async Task<string> Names(string path, string caller, string member, string data = "{}") =>
        string.Join(' ', (await Ask(path, caller, data)).AsArray().Select(entry => (string)entry![member]!).Order());
}
