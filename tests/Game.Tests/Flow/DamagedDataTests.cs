namespace Ostrelle.Game.Tests;

/// <summary>A game whose own files are damaged names the file and ends; it used to wait for ever.</summary>
public sealed class DamagedDataTests : FlowTest
{
    /// <summary>These are all that the way to the menu can't do without.</summary>
    [Theory]
    [InlineData("Data_Android")]
    [InlineData("catalogue.gpak")]
    [InlineData("MedalSystemRuleSet.xml")]
    [InlineData("stage2.gpak")]
    [InlineData("hardscenarios.gpak")]
    [InlineData("QuestData.xml")]
    [InlineData("mainmenu.gpak")]
    public void A_file_that_cannot_be_read_is_named_in_a_popup_that_ends_the_game(string file)
    {
        Launch("", () => Damage(file));
        PlayUntil(static () => GuiManager.HasInstance() && GuiManager.Instance.popupPanel is { isShown: true }, 10);
        StepSeconds(35);
        Assert.Equal($"The file {file} is damaged: please install the game again.", GuiManager.Instance.popupPanel.lblInfo.Text);
        Assert.False(Scenes.FindFirst<UiLoadingScreen>());
        ScriptedInput.Install().Hit(Key.Escape);
        Step(3);
        Assert.True(Application.HasQuit);
    }

    /// <summary>Between two scenes there is only the loading screen to write on.</summary>
    [Fact]
    public void A_scene_that_cannot_be_read_is_named_on_the_loading_screen()
    {
        Launch("", static () => Damage("main.gpak"));
        PlayUntil(static () => Scenes.FindFirst<UiLoadingScreen>() is { } screen && screen._Message.Text.StartsWith("The file main.gpak is damaged:"), 5);
        StepSeconds(1);
        Assert.True(Scenes.FindFirst<UiLoadingScreen>());
        ScriptedInput.Install().Hit(Key.Escape);
        Step(3);
        Assert.True(Application.HasQuit);
    }

    /// <summary>Popups are among what all screens share.</summary>
    [Fact]
    public void Without_what_all_screens_share_the_log_names_it()
    {
        Launch("", static () => Damage("common.gpak"));
        PlayUntil(static () => Application.HasQuit, 1);
        Assert.Contains(Logged, static line => line.Text == "The game's file 'common.gpak' is damaged: please install the game again.");
    }

    private static void Damage(string damaged)
    {
        var shipped = ShippedData.Folder;
        ShippedData.Folder = Path.GetFullPath("damaged-data");
        Directory.CreateDirectory(ShippedData.Files);
        foreach (var file in new DirectoryInfo(shipped).GetFiles("*", SearchOption.AllDirectories))
            if (file.Name != "sounds.gpak") file.CopyTo(Path.Combine(ShippedData.Folder, Path.GetRelativePath(shipped, file.FullName)));
        using var half = File.OpenWrite(Path.Combine(ShippedData.Files, damaged));
        half.SetLength(half.Length / 2);
    }
}
