namespace Ostrelle.Game.Tests;

/// <summary>A game whose own files are damaged names the file and ends; it used to wait for ever.</summary>
public sealed class DamagedDataTests : FlowTest
{
    /// <summary>Without some of them there would be no way to the menu; without others the menu would lack its buttons, a level its goal, or a footballer his shirt.</summary>
    [Theory]
    [InlineData("Data_Android")]
    [InlineData("catalogue.gpak")]
    [InlineData("MedalSystemRuleSet.xml")]
    [InlineData("stage2.gpak")]
    [InlineData("hardscenarios.gpak")]
    [InlineData("QuestData.xml")]
    [InlineData("mainmenu.gpak")]
    [InlineData("players.gpak")]
    [InlineData("match.gpak")]
    [InlineData("shirt.gpak")]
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

    /// <summary>Between two scenes there is only the loading screen to write on. All was well when the game looked its files through.</summary>
    [Fact]
    public void A_scene_that_cannot_be_read_is_named_on_the_loading_screen()
    {
        Launch("", static () => CopyData());
        PlayUntil(static () => Scenes.FindFirst<UiLoadingScreen>(), 5);
        Halve("main.gpak");
        PlayUntil(static () => Scenes.FindFirst<UiLoadingScreen>() is { } screen && screen._Message.Text.StartsWith("The file main.gpak is damaged:"), 5);
        StepSeconds(1);
        Assert.True(Scenes.FindFirst<UiLoadingScreen>());
        ScriptedInput.Install().Hit(Key.Escape);
        Step(3);
        Assert.True(Application.HasQuit);
    }

    /// <summary>Popups are among what all screens share, and are nothing without letters.</summary>
    [Theory]
    [InlineData("common.gpak")]
    [InlineData("fonts.gpak")]
    public void Without_what_all_screens_share_the_system_names_it(string file)
    {
        Launch("", () => Damage(file));
        PlayUntil(static () => Application.HasQuit, 1);
        Assert.Contains(Logged, line => line.Text == $"The game's file '{file}' is damaged: please install the game again.");
        Assert.Contains(Logged, line => line == (LogKind.Message, $"The file {file} is damaged: please install the game again."));
    }

    private static void Damage(string file)
    {
        CopyData();
        Halve(file);
    }

    /// <summary>In silence: sounds take more room than all else.</summary>
    private static void CopyData()
    {
        var shipped = ShippedData.Folder;
        ShippedData.Folder = Path.GetFullPath("damaged-data");
        Directory.CreateDirectory(ShippedData.Files);
        foreach (var file in new DirectoryInfo(shipped).GetFiles("*", SearchOption.AllDirectories))
            if (file.Name != "sounds.gpak") file.CopyTo(Path.Combine(ShippedData.Folder, Path.GetRelativePath(shipped, file.FullName)));
        using var silence = File.Create(Path.Combine(ShippedData.Files, "sounds.gpak"));
        BundleFile.Write(silence, []);
    }

    private static void Halve(string file)
    {
        using var half = File.OpenWrite(Path.Combine(ShippedData.Files, file));
        half.SetLength(half.Length / 2);
    }
}
