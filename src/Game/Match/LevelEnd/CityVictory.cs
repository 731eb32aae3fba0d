namespace Ostrelle.Game;

/// <summary>
/// The last level of a city has been won, or the last ball of the career. The profile remembers it until the map has celebrated,
/// whatever the player does before, and whatever becomes of the program.
/// </summary>
public static class CityVictory
{
    private const string Key = "CityVictory";

    /// <summary>Not if he has won more since, on another machine, say.</summary>
    public static bool IsWaiting => UserData.HasKey(Key) && UserData.GetInt(Key) == LastLevel;

    /// <summary>Counted from 0.</summary>
    private static int LastLevel => PlayerIOManager.UserData.pCareerProgress.Count - 1;

    /// <summary>Whoever calls it saves the profile, together with what was won.</summary>
    public static void Note() => UserData.AddData(Key, LastLevel);

    public static void Forget()
    {
        if (!UserData.HasKey(Key)) return;
        UserData.RemoveKey(Key);
        UserData.Save();
    }
}
