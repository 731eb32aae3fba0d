/*
 * Gives the key under which Data loads and saves its record.
 */
namespace Ostrelle.Game;

public static class DefaultData
{
    public const string PERSISTENT_DATA_PREFS_KEY = "GameData";
    public const float MIN_SUCCESSFUL_MATCH_GOALS = 0.7f;
}
