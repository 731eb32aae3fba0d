/*
 * Checks how Transfer fetches files and web answers: it finishes only during a step, and failures
 * end up in Error instead of being thrown. Web requests go over a real socket to OneShotServer,
 * which answers one request and keeps its text for the assertions. The last test replaces the
 * network with Transfer.Script.
 */
using System.IO.Compression;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Ostrelle.Engine.Tests;

public sealed class TransferTests : EngineTest
{
    /// <summary>
    /// The work goes on outside the frames, so steps are run in real time until it ends; the
    /// assertion fails the test if the waiting stopped earlier.
    /// </summary>
    private static void StepUntilDone(Transfer transfer)
    {
        CleanEngine.StepInRealTimeUntil(() => transfer.IsDone);
        Assert.True(transfer.IsDone);
    }

    [Theory]
    [InlineData("userdata/Ball.xml")]
    [InlineData("file://userdata/Ball.xml")]
    [InlineData("file:///userdata/Ball.xml")]
    public void A_file_is_read_but_never_inside_the_start_call(string address)
    {
        // The first three bytes are the UTF-8 byte order mark, which Text must leave out: five
        // bytes give "<a".
        Files.Write("userdata/Ball.xml", [0xEF, 0xBB, 0xBF, (byte)'<', (byte)'a']);
        var transfer = Transfer.Get(address);
        // Gives the read time to finish, so that IsDone stays false for want of a step and not
        // because the disk is slow.
        Thread.Sleep(20);
        Assert.False(transfer.IsDone);
        StepUntilDone(transfer);
        Assert.Equal(("", "<a"), (transfer.Error, transfer.Text));
    }

    /// <summary>
    /// A missing file, absolute paths, a refused connection, malformed addresses, empty and null
    /// all end alike: an Error text and an empty Bytes.
    /// </summary>
    [Theory]
    [InlineData("userdata/none.xml")]
    [InlineData("/etc/hostname")]
    [InlineData("file:///etc/hostname")]
    [InlineData("http://127.0.0.1:1/")]
    [InlineData("http://")]
    [InlineData("https://a b/")]
    [InlineData("")]
    [InlineData(null)]
    public void What_cannot_be_fetched_is_an_error_and_no_exception(string? address)
    {
        var transfer = Transfer.Get(address!);
        StepUntilDone(transfer);
        Assert.NotEqual("", transfer.Error);
        Assert.Empty(transfer.Bytes);
    }

    [Fact]
    public void Headers_and_fields_go_out_as_they_are_and_in_order()
    {
        using var server = new OneShotServer("HTTP/1.1 200 OK\r\nContent-Length: 4\r\n\r\ngood");
        var transfer = Transfer.Post(server.Address,
            [("Z-Last", "1"), ("Content-Type", "application/x-www-form-urlencoded"), ("A-Empty", ""), ("M-Name", "Zoë")],
            [("b", "1+/= ü"), ("none", null!), ("a", "{}")]);
        StepUntilDone(transfer);
        Assert.Equal(("", "good"), (transfer.Error, transfer.Text));
        var lines = server.Request.Split("\r\n");
        Assert.Equal("POST /call HTTP/1.1", lines[0]);
        // A dash as second character picks out the three made-up headers and skips those the
        // client adds. Ends are trimmed because an empty value may leave a space behind its colon.
        Assert.Equal(["Z-Last: 1", "A-Empty:", "M-Name: Zoë"], lines.Where(l => l.Length > 1 && l[1] == '-').Select(l => l.TrimEnd()));
        Assert.Single(lines, "Content-Type: application/x-www-form-urlencoded");
        // Fields keep their order; a null value goes out as empty, a space as + and a real + as
        // %2B.
        Assert.Equal("b=1%2B%2F%3D+%C3%BC&none=&a=%7B%7D", lines[^1]);
    }

    [Fact]
    public void A_status_of_400_or_above_is_an_error()
    {
        using var server = new OneShotServer("HTTP/1.1 503 Busy\r\nContent-Length: 2\r\n\r\nno");
        var transfer = Transfer.Get(server.Address, [("Content-Type", "text/plain")]);
        StepUntilDone(transfer);
        Assert.Equal("503 Busy", transfer.Error);
        // A GET has no body to describe, so the given Content-Type is left out.
        Assert.DoesNotContain("Content-Type", server.Request);
    }

    /// <summary>
    /// The limit applies to the unpacked length. So many zeros pack to a small fraction of their
    /// size, so the last case is over the limit only after unpacking.
    /// </summary>
    [Theory]
    [InlineData("", AnswerLimit.Sign, true)]
    [InlineData("", AnswerLimit.Sign + 1, false)]
    [InlineData("Content-Encoding: gzip\r\n", AnswerLimit.Sign, true)]
    [InlineData("Content-Encoding: gzip\r\n", 100 * AnswerLimit.Sign, false)]
    public void An_answer_counts_as_long_as_it_is_unpacked_and_a_longer_one_than_expected_is_an_error(string header, int length, bool fits)
    {
        using var packed = new MemoryStream();
        // The GZipStream writes its last bytes when disposed, so it must close before ToArray,
        // which still works on a closed MemoryStream.
        using (Stream body = header.Length > 0 ? new GZipStream(packed, CompressionLevel.Optimal) : packed) body.Write(new byte[length]);
        // Latin1 maps every byte to one character and back, which carries the packed body through
        // a string. No length is sent, so the answer ends when the server closes the connection.
        using var server = new OneShotServer($"HTTP/1.1 200 OK\r\n{header}\r\n{Encoding.Latin1.GetString(packed.ToArray())}");
        var transfer = Transfer.Get(server.Address, limit: AnswerLimit.Sign);
        StepUntilDone(transfer);
        Assert.Equal((fits, fits ? length : 0), (transfer.Error.Length == 0, transfer.Bytes.Length));
    }

    [Fact]
    public void Tests_can_answer_in_their_own_time()
    {
        // The 3 is the number of steps until the answer: one below, then two more. A failure
        // without a number comes with the first step, never inside the call.
        Transfer.Script = r => r.Address.EndsWith("late") ? new TransferReply(r.BodyText, 3) : TransferReply.Failure("no line");
        var (late, failed) = (Transfer.Post("http://x/late", [], [("a", "b")]), Transfer.Get("http://x/now"));
        Assert.False(failed.IsDone);
        Step();
        Assert.Equal((true, "no line", false), (failed.IsDone, failed.Error, late.IsDone));
        Step(2);
        Assert.Equal((true, "a=b"), (late.IsDone, late.Text));
    }

    /// <summary>Takes one request as it comes over the wire and answers it.</summary>
    private sealed class OneShotServer : IDisposable
    {
        /// <summary>
        /// Port 0 lets the system pick a free one.
        /// </summary>
        private readonly TcpListener listener = new(IPAddress.Loopback, 0);
        private readonly Task<string> request;

        public OneShotServer(string reply)
        {
            listener.Start();
            request = Task.Run(() =>
            {
                using var client = listener.AcceptTcpClient();
                var text = "";
                var part = new byte[8192];
                while (!IsWhole(text)) text += Encoding.UTF8.GetString(part, 0, client.GetStream().Read(part));
                client.GetStream().Write(Encoding.Latin1.GetBytes(reply));
                return text;
            });
        }

        public string Address => $"http://127.0.0.1:{((IPEndPoint)listener.LocalEndpoint).Port}/call";

        /// <summary>
        /// Blocks until the server has read the request and answered, so it is read after the
        /// transfer is done.
        /// </summary>
        public string Request => request.Result;

        public void Dispose() => listener.Dispose();

        /// <summary>
        /// Whole means that the blank line has come and, if a Content-Length is given, that as many
        /// characters follow it. The 4 skips the blank line's own characters, and 16 is the length
        /// of "Content-Length: ".
        /// </summary>
        private static bool IsWhole(string text)
        {
            var end = text.IndexOf("\r\n\r\n", StringComparison.Ordinal);
            if (end < 0) return false;
            var length = text.Split("\r\n").FirstOrDefault(l => l.StartsWith("Content-Length: "));
            return length is null || text.Length - end - 4 >= int.Parse(length[16..]);
        }
    }
}
