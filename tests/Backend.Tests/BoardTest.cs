/*
 * Gives the board tests their requests and turns the answers into short texts that can be
 * compared. The posting and reading helpers build a JSON body and pass it to Ask, which picks the
 * endpoint, scrambles the body, sends it with the inherited Post and unscrambles the reply. A
 * refusal becomes a text, too, so a test can expect it like any other answer.
 */
using System.Globalization;
using System.Text;
using System.Text.Json.Nodes;
using Ostrelle.Shared;

namespace Ostrelle.Backend.Tests;

/// <summary>Asks the boards as the game does: scrambled, with texts for numbers.</summary>
public abstract class BoardTest : ServiceTest
{
    protected const string Week = "weekly_top_players";
    protected const string AllTime = "alltime_top_players";
    protected const string Levels = "ostrelle_special_mission_lb_";

    /// <summary>
    /// The goals are 4 in every post, a number that tests of goal sums rely on. Without a key the
    /// request is signed with the player's own.
    /// </summary>
    protected Task<string> PostScore(string player, string board, long score, string? key = null) => Ask(player, new()
    {
        ["leaderboard_name"] = board, ["name"] = "Name of " + player, ["picUrl"] = null, ["score"] = score.ToString(CultureInfo.InvariantCulture), ["roundScore"] = "0", ["goals"] = "4",
        ["country"] = "IN", ["target"] = "rankUserSafeOff",
    }, key);

    /// <param name="key">Operators put players where they like. A player's own game is believed only what he can have won.</param>
    protected Task<string> PostWinnings(string player, string zone, long winnings, string key = OperatorKey) => Ask(player, new()
    {
        ["leaderboard_name"] = Week, ["name"] = "Name of " + player, ["picUrl"] = player, ["totalWinnings"] = $"{winnings}",
        ["country"] = "IN", ["zone"] = zone, ["target"] = "rankUser",
    }, key);

    /// <summary>
    /// Gives the rank as a text such as "1", or "false" for a player who isn't on the board.
    /// </summary>
    protected Task<string> Rank(string player, string board, string? zone = null) =>
        Ask(player, new() { ["leaderboard_name"] = board, ["target"] = "getRank", ["zone"] = zone });

    /// <summary>The list's members in its order, each with rank and score.</summary>
    protected async Task<string> List(string player, string target, string board, string? zone = null, params string[] friends)
    {
        // The list of friends is sent with every target, empty if none are given.
        var answer = await Ask(player, new()
        {
            ["leaderboard_name"] = board, ["target"] = target, ["zone"] = zone, ["page"] = 1, ["friend_uuid_list"] = new JsonArray([.. friends.Select(static id => JsonValue.Create(id))]),
        });
        // An empty board gives an empty text, and three members something like "1:b=70 2:a=50
        // 3:c=50".
        return string.Join(' ', JsonNode.Parse(answer)!.AsArray().Select(static entry => $"{entry!["rank"]}:{entry["member"]}={entry["score"]}"));
    }

    protected async Task<string> Ask(string player, JsonObject body, string? key = null)
    {
        // A null zone has to be taken out of the body, because the mere presence of the member
        // chooses the endpoint on the next line. The caller's object is changed by this.
        if (body["zone"] is null) body.Remove("zone");
        return Unscramble(await Post(body.ContainsKey("zone") ? "/zonedLeaderboard" : "/globalLeaderboard", player, Scramble(body.ToJsonString()), key: key));
    }

    /// <summary>
    /// A reply without data, or with null there, becomes "refused" and its code.
    /// </summary>
    protected static string Unscramble(JsonNode reply) =>
        reply["data"] is { } data ? Scrambling.Apply(Encoding.UTF8.GetString(Convert.FromBase64String((string)data!)), ScrambleKey) : $"refused {reply["code"]}";

    /// <summary>
    /// The text is scrambled before it is encoded, so Unscramble has to decode first and apply the
    /// key last.
    /// </summary>
    protected static string Scramble(string text) => Convert.ToBase64String(Encoding.UTF8.GetBytes(Scrambling.Apply(text, ScrambleKey)));
}
