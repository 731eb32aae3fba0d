/*
 * Drives the developer console from outside: a test puts a line into the input field, raises the
 * field's submit event and reads what the console wrote to its text field. The constructor builds
 * a new console from its prefab for each case, and that console starts locked, so nearly all tests
 * submit the phrase before the command they are about. Type empties the output before it submits,
 * so what it returns belongs to that line alone. A command that breaks off shows itself elsewhere,
 * by an exception in the log and by the line that stays in the input field.
 */
namespace Ostrelle.Game.Tests;

/// <summary>Types commands as a developer does, and reads the console's answers.</summary>
public sealed class ConsoleTests : GameTest
{
    /// <summary>
    /// The configuration holds just the MD5 hash of this text, while the tests type the text
    /// itself. Both come from this one constant, so it can be changed without breaking a test.
    /// </summary>
    private const string Phrase = "open sesame";

    private readonly UiConsole console;

    public ConsoleTests()
    {
        // Init comes before the password because the next statement writes into pInstance.
        // Configuration and user data are both in place before the console is made, since its
        // commands read and change them.
        ProductConfig.Init(null);
        ProductConfig.pInstance.ConsolePassword = Utilities.MD5Hash(Phrase);
        UserData.Load();
        var template = ResourceManager.LoadFromResources<SceneObject>("PfUiConsole");
        console = Utilities.Instantiate<UiConsole>(template, "UiConsole", null);
        Step();
        // An_abandoned_command_leaves_one_line_in_the_log expects a single entry in this list, so
        // whatever the set-up has logged must be gone before a test begins.
        Logged.Clear();
    }

    /// <summary>
    /// The console begins each piece of its output with a line break, which is why the expected
    /// texts start with one.
    /// </summary>
    private string Output => console._TextField.Text;

    /// <summary>
    /// Two barriers are checked one after the other. Before pEnableConsole is set, the touches 3,
    /// 7, 2 leave the canvas shut; afterwards 3, 2, 5, 7, 2 opens it, although 2 and 5 stand
    /// between 3 and 7. An open console is still locked, and a command gets no answer but the
    /// refusal until the phrase has been submitted.
    /// </summary>
    [Fact]
    public void Opens_only_to_the_gesture_and_the_phrase()
    {
        var input = ScriptedInput.Install();
        // Plays a touch of several fingers on the keyboard: Control together with the digit key
        // for their number, so Touch(3) uses D3. The sum with Key.D0 limits the number to a single
        // digit. Four steps follow the two presses and two releases, so that one touch is over
        // before the next begins.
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

        // Neither the refusal nor the unlocking repeats what was typed, so the phrase doesn't
        // appear in the output. A command that is carried out is echoed before its answer, as the
        // last assertion of this test shows.
        Assert.Equal("\nConsole is locked", Type("dbg mask"));
        Assert.Equal("\nConsole Unlocked!", Type(Phrase));
        // A line that was dealt with leaves the field empty. The opposite case, a line that stays
        // for correction, is checked in An_abandoned_command_leaves_one_line_in_the_log.
        Assert.Equal("", console._InputField.Value);
        Assert.Equal("\ndbg mask\nCurrent mask : None", Type("dbg mask"));
    }

    /// <summary>The answers, without the echo of the command.</summary>
    [Theory]
    [InlineData("dbg DEVICEINFO", null)]
    [InlineData("dbg tfr 30", "Target Frame Rate set to : 30")]
    [InlineData("dbg tfr abc", "Target Frame Rate set to : 60")]
    [InlineData("dbg tfr 0", "Target Frame Rate set to : 60")]
    [InlineData("dbg MailTo", "Help from DebugConsole")]
    [InlineData("dbg so", "Invalid no of arguments, Usage \n dbg so {type}\n r = renderers, c = Cameras")]
    [InlineData("dbg dpp", "Deleted all preferences.")]
    [InlineData("dbg dpp nobody", "Could not find nobody in preferences")]
    [InlineData("dbg fr", "")]
    [InlineData("dbg fr on", "")]
    [InlineData("dbg mask", "Current mask : None")]
    [InlineData("dbg mask add 4", "Updated mask : UpdateManager")]
    [InlineData("dbg mask rm 4", "Updated mask : None")]
    [InlineData("dbg mask turn 4", "Updated mask : None")]
    [InlineData("dbg logpriority all", "Logging Priority : Always")]
    [InlineData("dbg logpriority h", "Logging Priority : High")]
    [InlineData("dbg logpriority m", "Logging Priority : Mid")]
    [InlineData("dbg logpriority low", "Logging Priority : Low")]
    [InlineData("dbg logpriority x", "Logging Priority : High")]
    [InlineData("dbg logpriority", "Invalid aruments. usage : dbg logpriority all/high/mid/low")]
    [InlineData("dbg log", "Invalid aruments. usage : dbg log lwes")]
    [InlineData("dbg log lwes", "There is no device log.")]
    [InlineData("dbg save", "Saved all debug info.")]
    [InlineData("dbg clear", "Cleared all debug info.")]
    [InlineData("dbg ui", "Ui State : \nnull")]
    [InlineData("dbg localtime on", "Using local time.")]
    [InlineData("dbg localtime off", "Use Server time.")]
    [InlineData("dbg capture on", "Started Screen Capture")]
    [InlineData("dbg capture on 10", "Started Screen Capture")]
    [InlineData("dbg capture off", "Ended Screen Capture")]
    [InlineData("dbg capture pause", "")]
    [InlineData("dbg load", "Error!! Invalid number of args. Enter scene name to load.")]
    [InlineData("dbg lang", "Error!! Invalid number of args. Enter language you want to set.")]
    [InlineData("dbg lang deutsch", "")]
    [InlineData("dbg leet 20", "")]
    [InlineData("dbg time", "")]
    [InlineData("dbg s3", "")]
    [InlineData("dbg s3 on", "Loading from s3 : True")]
    [InlineData("dbg s3 off", "Loading from s3 : False")]
    [InlineData("dbg wsdbg on", "Web Service Debug enabled? : True")]
    [InlineData("dbg wsdbg off", "Web Service Debug enabled? : False")]
    [InlineData("dbg wsalt on", "Web Service alt Debug enabled? : True")]
    [InlineData("dbg wsalt", "")]
    [InlineData("dbg unload", null)]
    [InlineData("dbg unload catalogue", null)]
    [InlineData("dbg onesignal", "OpenSignal UserID : Not Available")]
    [InlineData("dbg uianim", "")]
    [InlineData("dbg uianim on", "UI Anim Debug enabled? : True")]
    [InlineData("dbg showad", "Invalid arguments, try \"dbg ad int/vid\" to show an ad")]
    [InlineData("dbg showad now", "Invalid command!, try \"dbg ad int/vid\" to show an ad")]
    [InlineData("dbg showad int", "")]
    [InlineData("dbg showad vid", null)]
    [InlineData("dbg xyz", "Help from DebugConsole")]
    [InlineData("player id", null)]
    [InlineData("player uuid", null)]
    [InlineData("player reset", "")]
    [InlineData("player logout", "FB User not logged in.")]
    [InlineData("player country", null)]
    [InlineData("player country fr", "Users Country set to : FR")]
    [InlineData("player friends", "")]
    [InlineData("player leaders", null)]
    [InlineData("player clearrecentgifts", "Clearing recent gifts")]
    [InlineData("player request", "Error!! Not playing as a FB user")]
    [InlineData("player share", "Error!! Not playing as a FB user")]
    [InlineData("player info", "Error!! Not playing as a FB user")]
    [InlineData("player invite", "Error!! Not playing as a FB user")]
    [InlineData("player invitablefriends", "Error!! Not playing as a FB user")]
    [InlineData("player resetrequests", "Deleting all app requests.")]
    [InlineData("player buddycode", null)]
    [InlineData("player add one", "Invalid arguments, usage player add buddyCode uuid name")]
    [InlineData("player add abc 12 Ann", "")]
    [InlineData("player view", "Invalid Arguments, usage -> \"player view uuid\"")]
    [InlineData("player medals", "Invalid arguments!")]
    [InlineData("player medals 5", "")]
    [InlineData("player medals abc", "Invalid command!, try \"player medals total_amount\"")]
    [InlineData("player medals 0 5", "")]
    [InlineData("player medals 0 x", "Invalid command!, try \"player medals tier amount\"")]
    [InlineData("player medals 1 2 3", "Invalid arguments!")]
    [InlineData("player unlock", "Invalid arguments!, try \"player unlock avataritems\"")]
    [InlineData("player unlock avataritems", "")]
    [InlineData("player tiers", "Invalid arguments!, try \"player tiers unlock\"")]
    [InlineData("player tiers unlock", "")]
    [InlineData("player tiers lock", "Invalid arguments!, try \"player tiers unlock\"")]
    [InlineData("player tiers unlock now", "Invalid arguments!, try \"player tiers unlock\"")]
    [InlineData("player modes", "Invalid arguments!, try \"player modes unlock\"")]
    [InlineData("player modes unlock", "")]
    [InlineData("player modes lock", "Invalid arguments!, try \"player modes unlock\"")]
    [InlineData("player win", "")]
    [InlineData("player win now", "Invalid arguments!, try \"player win")]
    [InlineData("player foo", "")]
    [InlineData("level unlock", "Invalid number of args. Usage level unlock all/levelNum")]
    [InlineData("level unlock 5", "")]
    [InlineData("level lock", "Invalid number of args. Usage level lock all/levelNum")]
    [InlineData("level complete", "Error!! Either QuestManager.Instance or QuestManager.Instance.pCurrentQuest is null.")]
    [InlineData("level fail", "Error!! Either QuestManager.Instance or QuestManager.Instance.pCurrentQuest is null.")]
    [InlineData("level up", "")]
    [InlineData("energy rt", "Cannot update Energy data")]
    [InlineData("energy add abc", "Cannot parse value to INTEGER\nCannot update Energy data")]
    [InlineData("energy add 5", "")]
    [InlineData("energy remove 5", "")]
    [InlineData("energy rm 5", "")]
    [InlineData("energy rt 10", "")]
    [InlineData("energy bme 30", "")]
    [InlineData("energy up 5", "")]
    [InlineData("currency SoftCurrency", "Currency value to add/remove")]
    [InlineData("currency SoftCurrency 100", "Currency updated\nCurrency value to add/remove")]
    [InlineData("currency 2 -5", "Currency updated\nCurrency value to add/remove")]
    [InlineData("currency SoftCurrency x", "Cannot parse to INTEGER!!!!\nCurrency value to add/remove")]
    [InlineData("qlt get", "Current Quality : Good")]
    [InlineData("qlt set", "")]
    [InlineData("qlt set Fast", "Current Quality : Fast")]
    [InlineData("qlt set 0 off", "Current Quality : Fastest")]
    [InlineData("qlt set 99", "Invalid index : 99")]
    [InlineData("qlt set Best", "Invalid index : -1")]
    [InlineData("qlt up", "")]
    [InlineData("tutorial true", "tutorial compete :True")]
    [InlineData("tutorial FALSE", "tutorial compete :False\nTutorial is failed to update")]
    [InlineData("tutorial yes", "Tutorial is failed to update")]
    [InlineData("cache info", "")]
    [InlineData("cache nothing", "")]
    [InlineData("call Nobody.Knows", "call Class lists what it offers, call Class.Member value value uses it")]
    [InlineData("call utf8checker", "Check   IsUtf8   IsValid")]
    [InlineData("call Leet.Translate Leet 10", "L33t")]
    [InlineData("call UserData.pInstance.SoftCurrency 70", "70")]
    [InlineData("call UiConsole._MaxLength 9000", "9000")]
    [InlineData("call UiConsole._MaxLength much", "5000")]
    [InlineData("call UiConsole.Object.Name", "UiConsole")]
    [InlineData("call Utilities.GetObjectPath UiConsole", "UiConsole")]
    [InlineData("call Utilities.FormatNumber -1234567", "1.234567M")]
    [InlineData("call Utilities.ExtractNumber level 12 of 80", "12")]
    [InlineData("call Utilities.GetFirstName Ann Lee", "Ann")]
    [InlineData("call FileUtilities.GetMD5OfFile userdata/nowhere.txt", "NA")]
    [InlineData("call MobileUtilities.GetLocale now", "MobileUtilities has no GetLocale for this.")]
    [InlineData("call JSONDeserializer.FindInJSON {\"a\":{\"b\":[1,2]}} b", "1, 2")]
    [InlineData("lb post up", "Error: \nUsage For Zone : lb post zone {lbname} {totalwinnings} {zone} \n or \n For GlobalLeaderboard : lb post glb {lbname} {accumulatedScore} {roundScore} {goals}")]
    [InlineData("lb post zone w", "Error: \nUsage Zone : lb post zone {lbname} {totalwinnings} {zone}")]
    [InlineData("lb post zone w 50 Beginner", "Posting to global leaderboard, totalWinnings : 50")]
    [InlineData("lb post glb w", "Error: \nUsage GlobalLeaderboard : lb post glb {lbname} {accumulatedScore} {roundScore} {goals}")]
    [InlineData("lb post glb w 50 5 1", "")]
    [InlineData("lb pstrnd up", "Error: \nUsage For Zone : lb pstrnd zone {lbname} {count} {min} {max} {zone} \n or \n For GlobalLeaderboard : lb pstrnd glb {lbname} {count} {min} {max} {roundScore} {goals}")]
    [InlineData("lb pstrnd zone w", "Error: \nUsage Zone : lb pstrnd zone {lbname} {count} {min} {max} {zone}")]
    [InlineData("lb pstrnd glb w", "Error: \nUsage GlobalLeaderboard : lb pstrnd glb {lbname} {count} {min} {max} {roundScore} {goals}")]
    [InlineData("lb postfriends w", "Error: enter min & max score range. \nUsage : lb postfriends w/d 200 2000")]
    [InlineData("lb postfriends w 1 9", "")]
    [InlineData("lb get up", "")]
    [InlineData("lb get zone w", "getting my rank in global leaderboard")]
    [InlineData("lb get zone w EU", "getting my rank in global leaderboard")]
    [InlineData("lb get zone w EU ann", "getting my rank in global leaderboard")]
    [InlineData("lb get glb w", "getting my rank in global leaderboard")]
    [InlineData("lb leaders w", "Error: enter page. \nUsage : lb leaders d/w 1")]
    [InlineData("lb leaders w 2", "getting global leaderboard leaders for page : 2")]
    [InlineData("lb nearby", "Error: enter \nUsage : lb nearby d/w")]
    [InlineData("lb nearby w", "getting nearby players.")]
    [InlineData("lb friends", "Error: enter \nUsage : lb friends d/w")]
    [InlineData("lb friends w", "getting global leaderboard of friends.")]
    [InlineData("lb delete", "Error: enter leaderboard name to delete. \nUsage : lb delete D/W")]
    [InlineData("lb del test", "Deleting global leaderboard : ostrelle_special_mission_lb_test")]
    [InlineData("lb delete d", null)]
    [InlineData("lb remove", "Error: enter leaderboard name from which to remove the player. \nUsage : lb remove D/W")]
    [InlineData("lb rm w", null)]
    [InlineData("lb kick d", "Error: enter leaderboard name from which to kick the player. \nUsage : lb kick D/W uuid")]
    [InlineData("lb kick d ann", "")]
    [InlineData("lb ban d", "Error: enter leaderboard name & uuid. \nUsage : lb ban D/W uuid")]
    [InlineData("lb ban w ann", null)]
    [InlineData("lb unban d", "Error: enter leaderboard name & uuid. \nUsage : lb unban D/W uuid")]
    [InlineData("lb unban w ann", null)]
    [InlineData("lb lw", "Error: enter leaderboard name from which to get last week winners. \nUsage : lb lw D/W")]
    [InlineData("lb lastweek w", "")]
    [InlineData("lb rstzonelb", "")]
    [InlineData("lb xyz", "")]
    public void Answers_each_command(string line, string answer)
    {
        // The console of each case is new and locked, so the phrase comes first; its own answer is
        // gone once the next Type empties the text. A case must not lean on another one: "dbg
        // mask" expects None although a different case adds 4 to the mask.
        Type(Phrase);
        var output = Type(line);
        // The echo is checked in each case, and it is all that is checked where the answer is
        // null, which marks an answer that the test doesn't compare. An empty answer is stricter:
        // it demands that nothing but line breaks follows the echo.
        Assert.StartsWith("\n" + line, output);
        // Skips the first line break and the echo by their length. "dbg tfr 30" has 10 characters,
        // so the rest begins at index 11 with the line break before "Target Frame Rate set to :
        // 30", and TrimStart removes that one. Line breaks inside an answer stay and must be part
        // of the expected text.
        if (answer is not null) Assert.Equal(answer, output[(line.Length + 1)..].TrimStart('\n'));
    }

    /// <summary>
    /// Both lines ask for 2 posts with scores from 7 to 7. Equal limits leave a random score no
    /// choice, so the number in the expected text is certain.
    /// </summary>
    [Theory]
    [InlineData("lb pstrnd zone w 2 7 7 Beginner")]
    [InlineData("lb pstrnd glb w 2 7 7 5 1")]
    public void Fills_a_board_with_the_names_of_a_file(string line)
    {
        // The command looks for its names in this file, so it must be there before the line is
        // submitted. It holds three entries, one more than the two posts need, so the number of
        // posts has to come from the command and not from the length of the file.
        Files.Write(Files.Join(PlatformUtilities.GetPersistentDataPath(), "RandomNames.txt"), "Ann:1,Ben:2,Cleo:3");
        Type(Phrase);
        // Split gives one piece more than the text occurs: two posts make three pieces, and 3 - 1
        // = 2. Counting this way ignores the echo and whatever else is written between the posts.
        Assert.Equal(2, Type(line).Split("Posting to global leaderboard score : 7").Length - 1);
    }

    /// <summary>Those of the social network: it posted for the others, too, whose names it didn't know.</summary>
    [Fact]
    public void Posts_for_the_friends_who_have_an_account()
    {
        // The scripted network has to be in place before GetFriends asks it. Its reply to
        // "me/friends" names one friend, and that is the one for whom a post is expected.
        FacebookManager.Network = new ScriptedNetwork { Answers = { ["me/friends"] = """{"data":[{"id":"5","name":"Bea Low"}]}""" } };
        FacebookManager.GetFriends();
        // These two are friends within the game whom the network's reply doesn't mention. If the
        // command went by this list, there would be two posts or three instead of one.
        foreach (var id in new[] { "a", "b" }) FriendManager.AddFriend(id, "code-" + id, id);
        Type(Phrase);
        // Comparing the whole output also proves that there was just one post. It holds as long as
        // the score comes out as 7 and not as 8, the upper end of the range given, so the command
        // has to leave that end out.
        Assert.Equal("\nlb postfriends w 7 8\nPosting to global friend leaderboard, score : 7", Type("lb postfriends w 7 8"));
    }

    /// <summary>
    /// Two objects carry a Timer, so the class name alone wouldn't tell which is meant; the name of
    /// the object in front of it decides. The result [1, 3] shows that Right got the new value,
    /// converted to the type of the member, and that Left kept its initial 1.
    /// </summary>
    [Fact]
    public void A_call_names_the_one_of_several_that_it_means()
    {
        // ToArray creates both objects here, once. Without it the query would run only when the
        // assertion reads it, so the command would find no timers and the assertion would look at
        // new ones.
        var timers = new[] { "Left", "Right" }.Select(static name => new SceneObject(name).Add<Ostrelle.Game.Timer>()).ToArray();
        Type(Phrase);
        Type("call Right.Timer.scale 3");
        Assert.Equal([1, 3], timers.Select(static timer => timer.scale));
    }

    /// <summary>A text that somebody forgot to put into the tables stays readable.</summary>
    [Fact]
    public void Only_texts_of_the_tables_change_their_letters()
    {
        // The table holds the key "score" but not "Level", so Get hands "Level" back as it is. The
        // value also contains an E in a colour tag and in a format item, where a changed letter
        // would do harm: [FFEE00] would become [FF3300], a different colour, and {0:E} would lose
        // its format.
        Localization.Read("KEY,English\nscore,[FFEE00]Scored {0:E}[-] more");
        Type(Phrase);
        Type("dbg leet 10");
        // At 10 each e in the words becomes 3, so "Scored" turns into "Scor3d", while tag, format
        // item and the missing key are left alone. Were missing keys translated too, the second
        // text would be "L3v3l".
        Assert.Equal(("[FFEE00]Scor3d {0:E}[-] mor3", "Level"), (Localization.Get("score"), Localization.Get("Level")));
        Type("dbg leet 0");
        // Going back to 0 must bring back the exact text, so the translation may not overwrite
        // what was read from the table.
        Assert.Equal("[FFEE00]Scored {0:E}[-] more", Localization.Get("score"));
    }

    [Fact]
    public void Begins_a_mail_to_the_team()
    {
        Type(Phrase);
        Type("dbg mail");
        // Application.Host keeps a list of the addresses that were opened, so no mail program
        // starts. Single demands that the command opened exactly one.
        Assert.StartsWith("mailto:", Assert.Single(Application.Host.Opened));
    }

    /// <summary>
    /// A file in the persistent data folder and a preference stand for the two places where the
    /// game stores things. Both are written before the command runs, and the negated "or" at the
    /// end fails if either of them is still there.
    /// </summary>
    [Fact]
    public void Clears_all_that_the_game_has_stored()
    {
        var kept = Files.Join(PlatformUtilities.GetPersistentDataPath(), "kept.txt");
        Files.Write(kept, "something");
        Preferences.Set("kept", 1);
        Type(Phrase);
        Assert.EndsWith("Successfully cleared cache.", Type("cache clear"));
        Assert.False(Files.Exists(kept) || Preferences.Has("kept"));
    }

    /// <summary>Such a line stays for the developer to mend, and the log tells what is wrong with it.</summary>
    [Theory]
    [InlineData("dbg tfr")]
    [InlineData("dbg localtime")]
    [InlineData("dbg capture")]
    [InlineData("dbg capture on fast")]
    [InlineData("dbg mask add x")]
    [InlineData("level max")]
    [InlineData("level max many")]
    [InlineData("currency Gold 5")]
    [InlineData("lb post")]
    [InlineData("lb post zone w much EU")]
    [InlineData("lb pstrnd")]
    [InlineData("lb pstrnd glb w 2 1 x 1 1")]
    [InlineData("lb postfriends w a b")]
    [InlineData("lb get")]
    [InlineData("lb leaders d one")]
    public void An_abandoned_command_leaves_one_line_in_the_log(string line)
    {
        // The cases break off for different reasons: an argument is missing, as in "dbg tfr",
        // isn't a number, as in "dbg mask add x", or names nothing known, as in "currency Gold 5".
        // Commands that answer bad input with a message or a default, as "dbg tfr abc" does with
        // 60, belong in the table of Answers_each_command instead.
        Type(Phrase);
        // Taken after the unlocking, so that a difference at the end can only come from the
        // command itself.
        var before = UserData.LoadLocalJson();
        Type(line);
        Assert.Equal(line, console._InputField.Value);
        // Single fails on no entry as well as on two, so the exception must be logged once and
        // neither swallowed nor reported again further up.
        Assert.Equal(LogKind.Exception, Assert.Single(Logged).Kind);
        // A command that breaks off must not have saved part of its work: the stored user data has
        // to be the same text as before.
        Assert.Equal(before, UserData.LoadLocalJson());
    }

    /// <summary>
    /// Here the value of the field is set without being submitted, since the hints follow the
    /// typing. A locked console must not give away its commands, so "dbg" brings no hints at first.
    /// Once the phrase is accepted the field is empty, and the hints list the first words, among
    /// them "dbg"; after "dbg fr" they go one word deeper.
    /// </summary>
    [Fact]
    public void Behind_a_command_stands_what_may_follow_it()
    {
        console._InputField.Value = "dbg";
        Assert.Equal("", console._Commands.Text);
        Type(Phrase);
        Assert.Contains("dbg", console._Commands.Text);
        console._InputField.Value = "dbg fr";
        Assert.Contains("memdump", console._Commands.Text);
    }

    [Fact]
    public void Recalls_what_was_typed()
    {
        Type(Phrase);
        // The blanks before, between and after the words are typed on purpose: the line has to
        // come back from the history as "dbg localtime on", with single blanks.
        Type("  dbg   localtime on ");
        Type("dbg save");
        Type("dbg");
        // "dbg" alone stays in the field, so the recalling below starts from a field that isn't
        // empty and has to replace its text.
        Assert.Equal("dbg", console._InputField.Value);
        console.PreviousCommand(true);
        Assert.Equal("dbg localtime on", console._InputField.Value);
        // One step in each direction. What the field shows between the two isn't checked, only
        // that they end at "dbg save".
        console.PreviousCommand(true);
        console.PreviousCommand(false);
        Assert.Equal("dbg save", console._InputField.Value);
        // The first word of a command must match in its case: "DBG" is unknown although "dbg"
        // exists. Later words are more lenient, as "dbg DEVICEINFO" among the cases above shows.
        Assert.Equal("\nInvalid command : DBG save", Type("DBG save"));
        Type("cls");
        // The command that empties the output leaves no echo of itself behind.
        Assert.Equal("", Output);
    }

    /// <summary>
    /// Covers two rules of the static side of the console, which modules use to add their words and
    /// to write: a word belongs to one module, and the output is emptied once it has grown beyond
    /// _MaxLength, which starts at 5000.
    /// </summary>
    [Fact]
    public void Keeps_its_output_short_and_one_module_for_a_word()
    {
        // "ENERGY" collides with the word "energy", so registering ignores case. The module can be
        // null here because the word is refused.
        UiConsole.Register("ENERGY", null);
        Assert.EndsWith("\nError! energy already exists.", Output);
        console._TextField.Text = "";
        // The line break and 4999 letters make exactly 5000 characters, which is not yet too many.
        // That is why "still there" is added behind them and brings the text to 5012. The limit is
        // looked at before a line is added, so it takes the next one, "new", to empty the output,
        // and that line then stands alone. The text is emptied above to make this count exact.
        UiConsole.WriteLine(new string('x', 4999));
        UiConsole.WriteLine("still there");
        Assert.StartsWith("\nxxx", Output);
        UiConsole.WriteLine("new");
        Assert.Equal("\nnew", Output);
    }

    /// <summary>Gives what the console says to the line.</summary>
    private string Type(string line)
    {
        // Emptied first, so that the result holds only what this line brings about.
        console._TextField.Text = "";
        console._InputField.Value = line;
        // Setting the value above does no more than typing would; this event stands for the Enter
        // key. Its handlers have run when Raise returns, so the output can be read without a step
        // in between. The value has to be set as well, because tests check whether the console
        // empties the field or leaves the line there.
        console._InputField.Submitted.Raise(line);
        return Output;
    }
}
