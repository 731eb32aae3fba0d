/*
 * Looks at the service from the side of its operator: settings, log, backup, health, announcements
 * and counters. Begin starts the real program as a process of its own in the test's folder; Run
 * does so for calls that end by themselves and returns exit code and output. The other tests ask
 * the service that ServiceTest runs inside this process, or start a second one. Both kinds meet in
 * the folder, where the backup tests let the program copy test.db while the service is using it.
 */
using System.Diagnostics;
using System.Diagnostics.Metrics;
using System.Text;
using Microsoft.Data.Sqlite;
using Ostrelle.Backend.Storage;

namespace Ostrelle.Backend.Tests;

/// <summary>What whoever runs the service for others sees of it.</summary>
public sealed class OperatorTests : ServiceTest
{
    /// <summary>
    /// A row with a third value puts it into appsettings.json, which the program reads from its
    /// working directory. The rows with hunter2 also check that a rejected secret isn't repeated in
    /// the message.
    /// </summary>
    [Theory]
    [InlineData("--Databse x.db", "There is no setting 'Databse'")]
    [InlineData("--Listen https://127.0.0.1:5080", "there has to be a proxy")]
    [InlineData("--Listen http://192.0.2.1:5080", "http://192.0.2.1:5080")]
    [InlineData("--Database /no/such/folder/x.db", "The database '/no/such/folder/x.db' can't be opened")]
    [InlineData("--HasRivals maybe", "true or false")]
    [InlineData("--Country Germany", "such as DE")]
    [InlineData("--RequestsPerPlayer -1", "a whole number")]
    [InlineData("--RequestsPerPlayer 0 --RoomEntriesPerMinute 0", "RoomEntriesPerMinute is '0'")]
    [InlineData("--GameData nothing.xml", "GameDataConfig.xml")]
    [InlineData("--OperatorKey hunter2", "OperatorKey needs at least 20 characters")]
    [InlineData("--AwardPath hunter2", "AwardPath needs at least 20 characters")]
    [InlineData("--Secret", "--Name value")]
    [InlineData("", "appsettings.json", "{")]
    [InlineData("", "There is no setting 'Databse'", """{"Databse":"x.db","Logging":{"LogLevel":{}}}""")]
    [InlineData("", "Proxies holds a list", """{"Proxies":["10.0.0.8"]}""")]
    public void A_wrong_setting_is_told_in_one_line(string arguments, string expected, string? file = null)
    {
        if (file is not null) File.WriteAllText(Path.Combine(Folder, "appsettings.json"), file);
        // The row's arguments follow a valid secret. With the row "--Secret" the whole becomes
        // "--Secret x --Secret", a name that lacks its value.
        var (code, said) = Run($"--Secret x {arguments}");
        Assert.Equal(1, code);
        // Run joins both streams, so the single line is all that the program has said anywhere.
        Assert.Contains(expected, Assert.Single(said.Trim().Split('\n')));
        Assert.DoesNotContain("hunter2", said);
    }

    [Fact]
    public void A_misspelt_name_in_the_environment_is_told_as_well()
    {
        // The child process inherits this variable. It has to go again in the finally, or programs
        // started later from this process would refuse to run, too.
        Environment.SetEnvironmentVariable("OSTRELLE_ScrambelKey", "x");
        try
        {
            Assert.Contains("There is no setting 'ScrambelKey'", Run("--Secret x").Said);
        }
        finally
        {
            Environment.SetEnvironmentVariable("OSTRELLE_ScrambelKey", null);
        }
    }

    /// <summary>A proxy that isn't named, or a mistyped secret, used to keep everybody out while the log was empty.</summary>
    [Theory]
    [InlineData("--Secret another", "has another Secret")]
    [InlineData("--Secret \"test secret\" --NewPlayersPerAddress 1", "asks for too much")]
    [InlineData("--Secret \"test secret\" --RequestsPerAddress 1", "asks for too much")]
    public async Task Who_is_refused_stands_in_the_log(string arguments, string expected)
    {
        // Port 0 lets the system choose a free one; the program's first line of output ends with
        // the address, so it has to be read before anything can be sent.
        using var program = Begin(arguments + " --Listen http://127.0.0.1:0 --HasRivals false");
        var address = (await program.StandardOutput.ReadLineAsync())!.Split(' ')[^1];
        // Three players from one address: with a limit of 1 the first may still pass and the
        // others are refused, while the wrong secret refuses them all.
        foreach (var name in (string[])["ann", "bob", "eve"]) (await Send(HttpMethod.Post, "/save", name, $$"""{"UUID":"{{name}}"}""", Secret, address: address)).Dispose();
        // The logger writes one line as two, a moment later.
        var (kind, said) = (await program.StandardOutput.ReadLineAsync(), await program.StandardOutput.ReadLineAsync());
        program.Kill();
        Assert.StartsWith("warn", kind);
        Assert.Contains(expected, said);
        Assert.Contains("127.0.0.1", said);
        // Several refusals have made one entry, and nothing may follow it. The program has to be
        // killed first, for the output ends only with it.
        Assert.Empty(await program.StandardOutput.ReadToEndAsync());
    }

    [Fact]
    public async Task A_backup_of_a_running_service_is_whole()
    {
        await Post("/initGuest", "ann", """{"UUID":"ann"}""");
        // Both names are relative to the folder in which the program runs. Success is silent: exit
        // code 0 and no output.
        Assert.Equal((0, ""), Run("backup copy.db --Database test.db"));
        Assert.Equal("ann", Read());

        // The next one takes its place, whatever was left when somebody broke one off.
        await Post("/initGuest", "bob", """{"UUID":"bob"}""");
        // Stands for a backup that was broken off. It must neither hinder the next one nor be left
        // behind.
        await File.WriteAllTextAsync(Path.Combine(Folder, "copy.db.unfinished"), "half a copy");
        Assert.Equal((0, ""), Run("backup copy.db --Database test.db"));
        Assert.Equal("ann bob", Read());
        Assert.False(File.Exists(Path.Combine(Folder, "copy.db.unfinished")));

        string Read()
        {
            // Closed again after reading, so that the next backup can put its file in this place.
            using var copy = new Database(Path.Combine(Folder, "copy.db"));
            return string.Join(' ', copy.ReadAll("SELECT id FROM accounts ORDER BY id", static row => row.GetString(0)));
        }
    }

    [Theory]
    [InlineData("test.db")]
    [InlineData("link.db")]
    [InlineData("folder/test.db")]
    public async Task The_database_is_never_its_own_backup(string path)
    {
        await Post("/initGuest", "ann", """{"UUID":"ann"}""");
        // The links lead to the same file by another name: link.db directly, and folder/test.db
        // through a directory that points to itself. They aren't made on Windows, so only the
        // plain name is tried there.
        if (!OperatingSystem.IsWindows())
        {
            File.CreateSymbolicLink(Path.Combine(Folder, "link.db"), "test.db");
            Directory.CreateSymbolicLink(Path.Combine(Folder, "folder"), ".");
        }
        else if (path != "test.db") return;
        var (code, said) = Run($"backup {path} --Database test.db");
        Assert.Equal(1, code);
        Assert.Contains("is the database itself", Assert.Single(said.Trim().Split('\n')));
        // The refusal must come before anything is written: the running service still knows Ann in
        // its database.
        Assert.Equal(200, (int)(await Post("/syncGuest", "ann", """{"UUID":"ann"}"""))["code"]!);
    }

    [Fact]
    public async Task A_service_that_can_no_longer_write_is_not_healthy()
    {
        await Get("/requestAwardStatus", "ann");
        await Ask(200);
        // Without pooling, Dispose really closes the file instead of keeping the connection for
        // later.
        using (var other = new SqliteConnection($"Data Source={Path.Combine(Folder, "test.db")};Pooling=false"))
        {
            other.Open();
            // Not deferred, the transaction takes SQLite's write lock at once, without a
            // statement. While it is held the service can't write and has to answer 503; leaving
            // the block rolls it back.
            using var transaction = other.BeginTransaction(deferred: false);
            await Ask(503);
        }
        await Ask(200);

        async Task Ask(int status)
        {
            using var reply = await Http.GetAsync(Address + "/health");
            Assert.Equal(status, (int)reply.StatusCode);
        }
    }

    /// <summary>Games ask again when the status says no; any other refusal would tell them that their saves are wrong.</summary>
    [Fact]
    public async Task On_a_full_disk_the_service_is_not_healthy_and_games_keep_what_they_have_to_save()
    {
        // The test keeps the Database that the service writes through, because SQLite applies
        // max_page_count to the connection that sets it and doesn't store it in the file.
        var database = new Database(Path.Combine(Folder, "small.db"));
        await using var service = await GameService.StartAsync(Options, Clock, database: database);
        // No fewer than there are already.
        await database.WriteAsync("PRAGMA max_page_count = 1");
        await AskAsync(503);
        await database.WriteAsync("PRAGMA max_page_count = 10000");
        await AskAsync(200);

        async Task AskAsync(int expected)
        {
            using var health = await Http.GetAsync(service.Address + "/health");
            // The filling is there to make the save need new pages; a small profile might fit into
            // space that is free already.
            var profile = $$"""{"UUID":"ann","BuddyCode":"ann","Filling":"{{new string('x', 80_000)}}"}""";
            using var save = await Send(HttpMethod.Post, "/save", "ann", profile, Secret, address: service.Address);
            // It is the HTTP status that counts here, not the code in the answer's body, since
            // games go by it to ask again.
            Assert.Equal((expected, expected), ((int)health.StatusCode, (int)save.StatusCode));
        }
    }

    /// <summary>They could fill the disk with it. Ann's requests are answered as ever.</summary>
    [Fact]
    public async Task What_strangers_send_wrong_is_one_line_in_the_log()
    {
        using var program = Begin($"--Secret \"{Secret}\" --Listen http://127.0.0.1:0 --HasRivals false");
        var address = (await program.StandardOutput.ReadLineAsync())!.Split(' ')[^1];
        // Close(1) gives the socket a second to send what is left and ends the line in order;
        // Close(0) resets it. The service is reading an unfinished body both times.
        foreach (var seconds in (int[])[1, 0]) // hangs up, and breaks off
        {
            using var line = await GameRequest.BeginAsync(address, "ann", Secret);
            await Task.Delay(200);
            line.Client.Close(seconds);
        }
        for (var i = 0; i < 50; i++)
        {
            // Half of a surrogate pair, a list instead of an object, and nothing at all: three
            // ways to fail in reading the text. This path takes its body in Base64, /save takes it
            // plain.
            foreach (var wrong in (string[])["{\"leaderboard_name\":\"\\ud83d\",\"target\":\"getRank\"}", "[]", ""])
                Assert.Contains("500", await AskAsync("/globalLeaderboard", Convert.ToBase64String(Encoding.UTF8.GetBytes(wrong))));
            Assert.Contains("500", await AskAsync("/save", "{\"UUID\":\"\\ud83d\"}"));
        }
        Assert.Contains("200", await AskAsync("/save", """{"UUID":"ann"}"""));
        program.Kill();
        // Two broken lines and 50 times four wrong requests, 202 in all, may leave one entry. The
        // line with the address has been read before and doesn't count.
        Assert.Equal(2, (await program.StandardOutput.ReadToEndAsync()).Trim().Split('\n').Length); // the logger writes one line as two

        async Task<string> AskAsync(string path, string data)
        {
            using var reply = await Send(HttpMethod.Post, path, "ann", data, Secret, address: address);
            return await reply.Content.ReadAsStringAsync();
        }
    }

    [Fact]
    public async Task What_the_operator_announces_is_handed_out_at_once()
    {
        Assert.Equal("<ServerDown/>", await Http.GetStringAsync(Address + "/Tizo/ServerDown.xml"));
        // The service isn't restarted: a changed file shows in the next answer.
        await File.WriteAllTextAsync(Options.Notice, "<ServerDown><Down>true</Down></ServerDown>");
        Assert.Contains("true", await Http.GetStringAsync(Address + "/Tizo/ServerDown.xml"));
        // Broken off in the middle, as if still being written. Games get the empty notice then,
        // not a broken one.
        await File.WriteAllTextAsync(Options.Notice, "<ServerDown><Down>true");
        Assert.Equal("<ServerDown/>", await Http.GetStringAsync(Address + "/Tizo/ServerDown.xml"));
    }

    [Fact]
    public async Task Requests_refusals_and_writes_are_counted()
    {
        var counted = new Dictionary<string, double>();
        // The listener hears of the meters in the whole process, so it picks those of the service
        // by name. Other tests may count on them, too, which is why only more than zero is asked
        // for below.
        using var listener = new MeterListener { InstrumentPublished = static (instrument, listener) => { if (instrument.Meter.Name == "Ostrelle") listener.EnableMeasurementEvents(instrument); } };
        // A listener gets only the types for which it has a callback, so whole numbers and
        // durations need one each, set before Start.
        listener.SetMeasurementEventCallback<long>((instrument, value, _, _) => Count(instrument, value));
        listener.SetMeasurementEventCallback<double>((instrument, value, _, _) => Count(instrument, value));
        listener.Start();
        await Post("/initGuest", "ann", """{"UUID":"ann"}""");
        // The wrong secret brings the refusal; the request before it brings the write.
        await Post("/initGuest", "ann", """{"UUID":"ann"}""", secret: "wrong");
        lock (counted) Assert.All((string[])["ostrelle.requests", "ostrelle.refusals", "ostrelle.write.duration"], name => Assert.True(counted.GetValueOrDefault(name) > 0, name));

        void Count(Instrument instrument, double value)
        {
            // Measurements arrive on whatever thread makes them, hence the lock here and around
            // the reading.
            lock (counted) counted[instrument.Name] = counted.GetValueOrDefault(instrument.Name) + value;
        }
    }

    /// <summary>The program itself, in the service's folder.</summary>
    private (int Code, string Said) Run(string arguments)
    {
        using var program = Begin(arguments);
        // Reading ends only when the program closes its streams, so a service that keeps running
        // must be started with Begin instead.
        var said = program.StandardError.ReadToEnd() + program.StandardOutput.ReadToEnd();
        program.WaitForExit();
        return (program.ExitCode, said);
    }

    /// <summary>
    /// Disposing a Process doesn't end it: whoever starts a running service here has to call Kill.
    /// Both streams are redirected for the caller to read.
    /// </summary>
    private Process Begin(string arguments) => Process.Start(new ProcessStartInfo("dotnet", $"\"{typeof(GameService).Assembly.Location}\" {arguments}")
    {
        WorkingDirectory = Folder, RedirectStandardError = true, RedirectStandardOutput = true,
    })!;
}
