/*
 * Builds the JSON records that the social tests send and wraps the calls that they share. Tests
 * normally Join their players first, since Befriend relies on the codes that Profile gives them,
 * then Post or Ask, and read lists back through Names.
 */
using System.Text.Json.Nodes;

namespace Ostrelle.Backend.Tests.Social;

/// <summary>Players who have each other's ids and codes: "ann" has the code "ann-code".</summary>
public abstract class SocialTest : BoardTest
{
    /// <summary>
    /// The last argument goes in unescaped and has to begin with a comma, as in ,"Gold":7.
    /// </summary>
    protected static string Profile(string id, string country = "IN", string more = "") =>
        $$"""{"UUID":"{{id}}","BuddyCode":"{{id}}-code","PlayerName":"{{id}}","Country":"{{country}}"{{more}}}""";

    /// <summary>
    /// The owner stays the same when the other side answers: Bob's reply to Ann has the sender
    /// "bob", the receiver "ann" and the owner "ann".
    /// </summary>
    protected static string Challenge(string sender, string receiver, string state = "Waiting", int minutes = 1440, string owner = "ann") => new JsonObject
    {
        ["ChallengerName"] = owner, ["ChallengerScore"] = 1200, ["OpponentScore"] = 0, ["BetAmount"] = 100, ["RewardAmount"] = 180,
        ["MatchData"] = new JsonObject { ["_Stage"] = 3, ["_Scenarios"] = new JsonArray(new JsonObject { ["MatchID"] = 4, ["ScenarioID"] = 5 }) }, ["ExpiryTime"] = minutes,
        ["Receivers"] = new JsonArray(receiver), ["ChallengeOwnerUUID"] = owner, ["Challenger"] = sender, ["ChallengeID"] = "c1",
        ["ChallengeExpiryTime"] = "2026-12-20T11:00:00Z", ["State"] = state,
    }.ToJsonString();

    /// <summary>
    /// The receivers are the inside of a JSON array and need their own quotes, as in "bob","cleo".
    /// </summary>
    protected static string Gift(string id, string sender, string receivers) =>
        $$"""{"SenderUUID":"{{sender}}","SenderName":"x","Data":"CASH","ID":"{{id}}","Receivers":[{{receivers}}],"RequestType":"Sent","Time":"2026-12-21T10:00:00Z"}""";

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
        // A refusal comes back as a number, so a cast to int tests it, and treating it as a list
        // throws.
        var reply = await Post(path, caller, data);
        return (int)reply["code"]! == 200 ? reply["data"]! : reply["code"]!;
    }

    protected async Task<string> Names(string path, string caller, string member, string data = "{}") =>
        string.Join(' ', (await Ask(path, caller, data)).AsArray().Select(entry => (string)entry![member]!).Order());
}
