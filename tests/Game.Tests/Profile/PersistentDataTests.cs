/*
 * Checks the saved game record and the player's profile: defaults on a new device, what survives a
 * save and a reload, and what happens to a record that cannot be read. The record is kept as XML
 * in the preferences under GameData, while finished tutorials go to the profile in
 * playerData.json. Tests that touch the profile load it first.
 */
namespace Ostrelle.Game.Tests;

public class PersistentDataTests : GameTest
{
    [Fact]
    public void A_new_device_begins_with_defaults()
    {
        Assert.Equal((-1, 35, "sample"), (Data.Persistent.adInterval, Data.Persistent.achievements.Length, Data.Persistent.sampleData));
    }

    [Fact]
    public void The_record_comes_back_but_for_the_score()
    {
        var record = Data.Persistent;
        record.score = 9;
        record.achievements[3] = true;
        record._LevelSuccessAttempts = [0, 0, 0];
        record._Articles.Add(new PersistentData.Articles { _ArticleType = "shirt", _ArticleID = "red" });
        // Asking also counts: the first call raises entry 2 from 0 to 1 and returns it, and that 1
        // is what gets saved. Index 3 is past the end of the array and gives 0.
        Assert.Equal((1, 0), (record.GetSuccessAttempts(2), record.GetSuccessAttempts(3)));
        Data.Instance.Save();
        Assert.DoesNotContain("<score>", Data.GetPersistantData());
        // Init reads the record back from the preferences, so the values below come from the saved
        // text and not from the object changed above.
        Data.Instance.Init();
        Assert.Equal((true, "red", 1, 0),
            (Data.Persistent.achievements[3], Data.Persistent._Articles[0]._ArticleID, Data.Persistent._LevelSuccessAttempts[2], Data.Persistent.score));
    }

    [Fact]
    public void A_broken_record_is_dropped()
    {
        Preferences.Set("GameData", "<PersistentData><ofAge>");
        // Reading the record is what finds the broken XML, falls back to defaults and removes the
        // entry, so this line must come before the check for the key.
        Assert.False(Data.Persistent.ofAge);
        Assert.False(Preferences.Has("GameData"));
    }

    [Fact]
    public void Tutorials_are_noted_in_the_profile()
    {
        UserData.Load();
        Data.Persistent.MarkTutorialComplete("First");
        // Marking the same tutorial again must not add a second entry.
        Data.Persistent.MarkTutorialComplete("First");
        Assert.Equal(["First"], UserData.pInstance.tutorialHistory);
        Assert.Contains("\"First\"", Preferences.GetText("playerData.json"));
    }

    [Fact]
    public void A_player_without_a_jersey_plays_in_a_plain_one()
    {
        UserData.Load();
        var database = new PlayerIODatabase();
        Assert.Equal(("player_on_shirt", 0), (database.GetJersyName(), database.GetJersyColor()));
        // Either number may come back for a player without a jersey, so the test accepts both.
        Assert.Contains(database.GetJersyNumber(), new[] { "9", "10" });
        Assert.Empty(database.GetStageData());
    }
}
