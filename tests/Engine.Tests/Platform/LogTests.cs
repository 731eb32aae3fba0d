/*
 * Checks that a message still reaches the listeners in Log.Written when the console throws on each
 * line, as it does with output sent to a full disk.
 */
namespace Ostrelle.Engine.Tests;

public sealed class LogTests : EngineTest
{
    private sealed class FullDisk : StringWriter
    {
        public override void WriteLine(string? value) => throw new IOException("No space left on device");
    }

    [Fact]
    public void A_console_that_cannot_be_written_stops_nobody()
    {
        var (output, heard) = (Console.Out, new List<string>());
        Log.ToConsole = true;
        Log.Written.Add((text, _, _) => heard.Add(text));
        Console.SetOut(new FullDisk());
        try
        {
            Log.Message("on we go");
        }
        finally
        {
            // The console belongs to the whole process, so later tests need it back.
            Console.SetOut(output);
        }
        Assert.Equal(["on we go"], heard);
    }
}
