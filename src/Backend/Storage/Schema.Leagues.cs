namespace Ostrelle.Backend.Storage;

internal static partial class Schema
{
    /// <summary>
    /// What players have won before counts until the end of the week. From the levels' boards those go who have typed their scores, for the
    /// prizes of each week would stay theirs.
    /// </summary>
    internal const string Leagues = """
        CREATE TABLE league_players (account TEXT PRIMARY KEY, zone TEXT NOT NULL, prizes BIGINT NOT NULL, latest BIGINT NOT NULL);
        INSERT INTO league_players SELECT member, zone, score, 0 FROM board_entries WHERE zone <> '' ON CONFLICT DO NOTHING;

        CREATE TABLE forgers AS SELECT DISTINCT member FROM board_entries
        WHERE board >= 'global/ostrelle_special_mission_lb_0' AND board < 'global/ostrelle_special_mission_lb_:'
            AND (score > 15000 OR length(board) > 37 OR (length(board) = 37 AND board >= 'global/ostrelle_special_mission_lb_80'));
        DELETE FROM board_entries WHERE member IN (SELECT member FROM forgers) AND board LIKE 'global/ostrelle_special_mission_lb_%';
        DROP TABLE forgers;
        """;
}
