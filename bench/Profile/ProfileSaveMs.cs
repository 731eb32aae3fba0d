namespace Ostrelle.Bench;

/// <summary>What a save of a whole career costs the frame that it happens in; the disk is written beside it.</summary>
internal sealed class ProfileSaveMs : Figure
{
    public override string Name => "profile-save-ms";

    public override double Aim => 2;

    public override double Measure()
    {
        var folder = Directory.CreateTempSubdirectory("ostrelle-bench-").FullName;
        var home = Environment.CurrentDirectory;
        try
        {
            UserFolder.Enter(folder);
            GameDataConfig.Use("InitialCash:10", "InitialGold:10");
            var user = MakeVeteran();
            return Best(300, () =>
            {
                user.Score++;
                UserData.Save();
                FrameLoop.Step(1 / 60f);
            });
        }
        finally
        {
            Preferences.File = null;
            Environment.CurrentDirectory = home;
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>Every level played, all articles owned, a record in every arena.</summary>
    private static UserData MakeVeteran()
    {
        var user = UserData.Load();
        user.CareerProgress = [.. Enumerable.Range(0, 200).Select(i => new MatchInfo { highScore = 50_000, matchBalls = [true, true, false], matchID = i, index = i })];
        for (var i = 0; i < 300; i++) user.AddToOwnedItems($"Event_Shirt_{i}", 1, inSave: false);
        for (var i = 0; i < 60; i++) UserData.AddData($"PerLevelCount_{i}", "2024-05-31T18:30:00Z");
        user.GetPlayersTotalMatches();
        return user;
    }
}
