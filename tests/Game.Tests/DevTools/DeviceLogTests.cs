/*
 * Checks the two ways a log entry can take: into a file on the device, and as a post to a remote
 * collector. The constructor replaces the transfer by a script that records each request and lets
 * it fail, then adds the log component with a collector's address. The tests switch the flags for
 * each severity on the component, write through Log, and read the file or the recorded posts.
 */
namespace Ostrelle.Game.Tests;

/// <summary>The log on the device and what of it leaves for a collector.</summary>
public sealed class DeviceLogTests : GameTest
{
    private readonly List<TransferRequest> posts = [];
    private readonly LogConsole log;

    public DeviceLogTests()
    {
        // Each request fails with "no route", so the tests also cover what the log does when the
        // collector can't be reached.
        Transfer.Script = request =>
        {
            posts.Add(request);
            return new TransferReply([], "no route");
        };
        // Files of an earlier test would otherwise count as the log of the last run.
        Files.DeleteFolder(Files.Data);
        log = new SceneObject("Log").Add<LogConsole>(static made => made._RemoteLogURL = "https://collector/key-1234/");
        Step();
    }

    private static string Current => Files.ReadText("userdata/DeviceLog.txt");

    [Fact]
    public void Keeps_the_last_run_beside_this_one()
    {
        // Three runs, not two, because the file of the last run then exists already and has to be
        // replaced: "second" must take the place of "first".
        foreach (var run in (string[])["first", "second", "third"])
        {
            log.CreateLogFile();
            log._ShowError = true;
            Log.Error(run);
        }
        Assert.StartsWith("Korvo Version : ", Current);
        Assert.Contains("third", Current);
        Assert.Contains("second", Files.ReadText("userdata/DeviceLog_Prev.txt"));
    }

    [Fact]
    public void Writes_what_is_watched()
    {
        log.CreateLogFile();
        Log.Warning("too early");
        log._ShowWarning = true;
        Log.Warning("in time");
        ZVDebug.AddMask("Sound");
        Log.Message("all");
        Log.Message("SocketException: timeout");
        Log.Error("NullReferenceException: at once");
        Assert.DoesNotContain("too early", Current);
        foreach (var text in (string[])["in time", "all", "timeout"]) Assert.Contains(text, Current);
        // Of the two texts that name an exception, the one logged as an error counts and the
        // SocketException in a plain message doesn't.
        Assert.Equal(1, LogConsole.pNumExceptions);
    }

    /// <summary>The console's "cache clear" used to end the log for the rest of the run.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Goes_on_in_a_new_file_when_it_is_cleared(bool withAllElse)
    {
        // Without a log file there is nothing to clear, and ClearLog says so by returning false.
        Assert.False(log.ClearLog());
        ProductConfig.Init(null);
        // Set before the clearing, since the configuration decides whether the device keeps a log
        // at all.
        ProductConfig.pInstance.CreateDeviceLog = true;
        log.CreateLogFile();
        log._ShowError = true;
        Log.Error("before");
        if (withAllElse) Files.DeleteFolder(PlatformUtilities.GetPersistentDataPath());
        Assert.True(log.ClearLog());
        log._ShowError = true;
        Log.Error("after");
        Assert.DoesNotContain("before", Current);
        Assert.Contains("after", Current);
    }

    [Fact]
    public void Posts_only_what_is_wanted_and_no_keys()
    {
        // Of these four entries one may be posted. The first error comes before _RemoteShowError
        // is set, the assertion holds and so says nothing, and the last error begins with "[EGL]".
        // The exception has the same tag further inside its text, which must not hold it back.
        Log.Error("an error");
        Log.Exception(new InvalidOperationException("[EGL] isn't at the start"));
        Log.Assert(true, "fine");
        log._RemoteShowError = true;
        Log.Error("[EGL] noise");
        Step(10);
        var post = Assert.Single(posts);
        Assert.StartsWith("Type=Exception&Message=InvalidOperationException", post.BodyText);
        // The posts fail, and the address with its key must not get into the log on that account.
        Assert.DoesNotContain(Logged, static line => line.Text.Contains("key-1234"));
        log._RemoteLogURL = "";
        Log.Error("nobody listens");
        Assert.Single(posts);
    }
}
