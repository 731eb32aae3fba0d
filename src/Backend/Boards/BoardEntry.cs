/*
 * Carries ranked rows from the database to the game in two ways: Read makes objects that are
 * serialized later, while Json lets the database write the text itself. Both must yield the same
 * names, so a change to a JsonPropertyName belongs in Json too.
 */
using System.Data.Common;
using System.Text.Json.Serialization;

namespace Ostrelle.Backend.Boards;

/// <summary>A member's place on a board, named as the game reads it.</summary>
internal sealed record BoardEntry(
    [property: JsonPropertyName("score")] long Score,
    [property: JsonPropertyName("rank")] long Rank,
    [property: JsonPropertyName("member")] string Member,
    [property: JsonPropertyName("member_data")] MemberData Data)
{
    /// <summary>The columns that <see cref="Read"/> takes.</summary>
    public const string Columns = "score, rank, member, name, picture, country, goals, levels";

    /// <summary>The same columns as an object of JSON.</summary>
    public const string Json = """
        json_object('score', score, 'rank', rank, 'member', member,
            'member_data', json_object('name', name, 'picUrl', picture, 'country', country, 'goals', goals, 'levels', levels))
        """;

    /// <summary>
    /// Goes by position, from 0 for the score to 7 for the levels, so a query must select Columns
    /// in their order.
    /// </summary>
    public static BoardEntry Read(DbDataReader row) => new(row.GetInt64(0), row.GetInt64(1), row.GetString(2), new MemberData(
        row.GetString(3), row.GetString(4), row.GetString(5), row.GetInt64(6), row.GetInt64(7)));
}

/// <summary>
/// For the board of all levels the store counts Levels itself, whatever is given here.
/// </summary>
internal sealed record MemberData(
    [property: JsonPropertyName("name")] string Name,
    [property: JsonPropertyName("picUrl")] string Picture,
    [property: JsonPropertyName("country")] string Country,
    [property: JsonPropertyName("goals")] long Goals = 0,
    [property: JsonPropertyName("levels")] long Levels = 0);
