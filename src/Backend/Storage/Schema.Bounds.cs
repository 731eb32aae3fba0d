namespace Ostrelle.Backend.Storage;

internal static partial class Schema
{
    /// <summary>Takes out what no honest game has sent, from a time when the service looked at nothing: it spoils other players' lists.</summary>
    private const string Bounds = """
        DELETE FROM board_entries WHERE goals NOT BETWEEN 0 AND 2147483647 OR levels NOT BETWEEN 0 AND 2147483647
            OR abs(max(score, -9223372036854775807)) > CASE
                WHEN zone <> '' THEN 100000000
                WHEN board = 'global/ostrelle_special_mission_lb_overall' THEN 20000000
                WHEN board GLOB 'global/ostrelle_special_mission_lb_[0-9]*' THEN 100000
                ELSE 1000000000000 END;
        DELETE FROM board_winners WHERE goals NOT BETWEEN 0 AND 2147483647 OR levels NOT BETWEEN 0 AND 2147483647 OR score > 1000000000000;
        DELETE FROM gifts WHERE coalesce(gift ->> 'Data', '') NOT IN ('CASH', 'ENERGY') OR coalesce(gift ->> 'RequestType', '') NOT IN ('Sent', 'Requested');
        DELETE FROM challenges WHERE coalesce(challenge ->> 'RewardAmount', 0) NOT BETWEEN 0 AND 900 OR coalesce(challenge ->> 'BetAmount', 0) NOT BETWEEN 0 AND 500
            OR json_type(challenge, '$.MatchData') <> 'object';
        DELETE FROM images WHERE substr(png, 17, 4) > x'00000200' OR substr(png, 21, 4) > x'00000200';
        """;
}
