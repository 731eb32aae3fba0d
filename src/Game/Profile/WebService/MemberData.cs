using System.Text.Json.Serialization;

namespace Ostrelle.Game;

/// <summary>What a board keeps of a player besides the score.</summary>
public sealed class MemberData
{
    /// <summary>The picture's address, or the player's id when there is no other picture than the avatar's.</summary>
    public string picUrl { get; set; }
    [JsonConverter(typeof(JsonNameConverter))] public string name { get; set; }
    public string country { get; set; }

    /// <summary>In the round that was posted, and on the board of all levels in all of them.</summary>
    public int goals { get; set; }
    public int levels { get; set; }
}
