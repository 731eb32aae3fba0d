namespace Ostrelle.Game.Tests;

/// <summary>A game that changes and saves its profile in every frame, until somebody kills it.</summary>
internal static class ProfileSaver
{
    public static void Run(string folder)
    {
        Log.ToConsole = false;
        UserFolder.Enter(folder);
        GameDataConfig.Use();
        var user = UserData.Load();
        while (true)
        {
            Change(user);
            UserData.Save();
            FrameLoop.Step(1 / 60f);
            if (user.Score % 16 != 1) continue;
            Preferences.Flush();
            Console.Out.WriteLine(user.Score);
            Console.Out.Flush();
        }
    }

    /// <summary>The beginning, the middle and the end of a whole record tell the same number.</summary>
    public static bool IsWhole(UserData user) =>
        user.HardCurrency == user.Score && user.TotalMatchesPlayed["last"] == user.Score && UserData.GetString("filling").Length == 20_000 + user.Score % 5000;

    private static void Change(UserData user)
    {
        user.HardCurrency = ++user.Score;
        user.TotalMatchesPlayed["last"] = user.Score;
        UserData.AddData("filling", new string('x', 20_000 + user.Score % 5000));
    }
}
