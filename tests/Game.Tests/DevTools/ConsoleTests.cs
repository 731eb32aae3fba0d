namespace Ostrelle.Game.Tests;

/// <summary>Types commands as a developer does, and reads the console's answers.</summary>
public sealed class ConsoleTests : GameTest
{
    private const string Phrase = "open sesame";

    private readonly UiConsole console;

    public ConsoleTests()
    {
        ProductConfig.Init(null);
        ProductConfig.pInstance.ConsolePassword = Utilities.MD5Hash(Phrase);
        UserData.Load();
        var template = ResourceManager.LoadFromResources<SceneObject>("PfUiConsole");
        console = Utilities.Instantiate<UiConsole>(template, "UiConsole", null);
        Step();
        Logged.Clear();
    }

    private string Output => console._TextField.Text;

    [Fact]
    public void OpensOnlyToTheGestureAndThePhrase()
    {
        var input = ScriptedInput.Install();
        void Touch(int fingers)
        {
            input.Hold(Key.Control).Hold(Key.D0 + fingers).LetGo(Key.D0 + fingers).LetGo(Key.Control);
            Step(4);
        }
        foreach (var fingers in (int[])[3, 7, 2]) Touch(fingers);
        Assert.False(console.mCanvas.Active);
        UiConsole.pEnableConsole = true;
        foreach (var fingers in (int[])[3, 2, 5, 7, 2]) Touch(fingers);
        Assert.True(console.mCanvas.Active);

        Assert.Equal("\nConsole is locked", Type("dbg mask"));
        Assert.Equal("\nConsole Unlocked!", Type(Phrase));
        Assert.Equal("", console._InputField.Value);
        Assert.Equal("\ndbg mask\nCurrent mask : None", Type("dbg mask"));
    }

    /// <summary>The answers, without the echo of the command.</summary>
    [Theory]
    [InlineData("dbg tfr 30", "Target Frame Rate set to : 30")]
    [InlineData("dbg tfr abc", "Target Frame Rate set to : 60")]
    [InlineData("dbg mask add 4", "Updated mask : UpdateManager")]
    [InlineData("dbg logpriority m", "Logging Priority : Mid")]
    [InlineData("dbg logpriority x", "Logging Priority : High")]
    [InlineData("dbg logpriority", "Invalid aruments. usage : dbg logpriority all/high/mid/low")]
    [InlineData("dbg dpp nobody", "Could not find nobody in preferences")]
    [InlineData("dbg localtime on", "Using local time.")]
    [InlineData("dbg wsdbg on", "Web Service Debug enabled? : True")]
    [InlineData("dbg s3", "")]
    [InlineData("dbg ui", "Ui State : \nnull")]
    [InlineData("dbg capture pause", "")]
    [InlineData("dbg DEVICEINFO", null)]
    [InlineData("dbg xyz", "Help from DebugConsole")]
    [InlineData("dbg load", "Error!! Invalid number of args. Enter scene name to load.")]
    [InlineData("energy add abc", "Cannot parse value to INTEGER\nCannot update Energy data")]
    [InlineData("energy add", "Cannot update Energy data")]
    [InlineData("currency SoftCurrency 100", "Currency updated\nCurrency value to add/remove")]
    [InlineData("currency SoftCurrency x", "Cannot parse to INTEGER!!!!\nCurrency value to add/remove")]
    [InlineData("qlt get", "Current Quality : Good")]
    [InlineData("qlt set Fast", "Current Quality : Fast")]
    [InlineData("qlt set 99", "Invalid index : 99")]
    [InlineData("qlt set", "")]
    [InlineData("tutorial true", "tutorial compete :True")]
    [InlineData("tutorial yes", "Tutorial is failed to update")]
    [InlineData("level unlock", "Invalid number of args. Usage level unlock all/levelNum")]
    [InlineData("level unlock 5", "")]
    [InlineData("level complete", "Error!! Either QuestManager.Instance or QuestManager.Instance.pCurrentQuest is null.")]
    [InlineData("cache nothing", "")]
    [InlineData("lb xyz", "")]
    [InlineData("player country fr", "Users Country set to : FR")]
    [InlineData("player medals abc", "Invalid command!, try \"player medals total_amount\"")]
    [InlineData("player medals 1 2 3", "Invalid arguments!")]
    [InlineData("player tiers lock", "Invalid arguments!, try \"player tiers unlock\"")]
    [InlineData("player modes unlock", "")]
    [InlineData("player add one", "Invalid arguments, usage player add buddyCode uuid name")]
    [InlineData("player logout", "FB User not logged in.")]
    [InlineData("player share", "Error!! Not playing as a FB user")]
    [InlineData("player view", "Invalid Arguments, usage -> \"player view uuid\"")]
    [InlineData("player win", "")]
    [InlineData("player foo", "")]
    [InlineData("lb kick d", "Error: enter leaderboard name from which to kick the player. \nUsage : lb kick D/W uuid")]
    [InlineData("lb post", null)]
    [InlineData("lb pstrnd glb w", "Error: \nUsage GlobalLeaderboard : lb pstrnd glb {lbname} {count} {min} {max} {roundScore} {goals}")]
    [InlineData("lb delete d", null)]
    [InlineData("lb nearby w", "getting nearby players.")]
    public void AnswersEachCommand(string line, string answer)
    {
        Type(Phrase);
        var output = Type(line);
        Assert.StartsWith("\n" + line, output);
        if (answer is not null) Assert.Equal(answer, output[(line.Length + 1)..].TrimStart('\n'));
    }

    /// <summary>Such a line stays for the developer to mend, and the log tells what is wrong with it.</summary>
    [Theory]
    [InlineData("dbg tfr")]
    [InlineData("dbg mask add x")]
    [InlineData("level max many")]
    [InlineData("currency Gold 5")]
    [InlineData("lb leaders d one")]
    public void AnAbandonedCommandLeavesOneLineInTheLog(string line)
    {
        Type(Phrase);
        var before = UserData.LoadLocalJson();
        Type(line);
        Assert.Equal(line, console._InputField.Value);
        Assert.Equal(LogKind.Exception, Assert.Single(Logged).Kind);
        Assert.Equal(before, UserData.LoadLocalJson());
    }

    [Fact]
    public void RecallsWhatWasTyped()
    {
        Type(Phrase);
        Type("  dbg   localtime on ");
        Type("dbg save");
        Type("dbg");
        Assert.Equal("dbg", console._InputField.Value);
        console.PreviousCommand(true);
        Assert.Equal("dbg localtime on", console._InputField.Value);
        console.PreviousCommand(true);
        console.PreviousCommand(false);
        Assert.Equal("dbg save", console._InputField.Value);
        Assert.Equal("\nInvalid command : DBG save", Type("DBG save"));
        Type("cls");
        Assert.Equal("", Output);
    }

    [Fact]
    public void KeepsItsOutputShortAndOneModuleForAWord()
    {
        UiConsole.Register("ENERGY", null);
        Assert.EndsWith("\nError! energy already exists.", Output);
        console._TextField.Text = "";
        UiConsole.WriteLine(new string('x', 4999));
        UiConsole.WriteLine("still there");
        Assert.StartsWith("\nxxx", Output);
        UiConsole.WriteLine("new");
        Assert.Equal("\nnew", Output);
    }

    [Fact]
    public void PassesLevelsForTheDeveloper()
    {
        new SceneObject("Stages").Add<StageManager>();
        Type(Phrase);
        Type("level max 3");
        Assert.Equal([1, 2, 3], UserData.pInstance.CareerProgress.Select(static level => level.index));
        Assert.All(UserData.pInstance.CareerProgress, static level => Assert.Equal([true, true, true], level.matchBalls));
    }

    /// <summary>Gives what the console says to the line.</summary>
    private string Type(string line)
    {
        console._TextField.Text = "";
        console._InputField.Value = line;
        console._InputField.Submitted.Raise(line);
        return Output;
    }
}
