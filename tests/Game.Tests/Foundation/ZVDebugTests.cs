namespace Ostrelle.Game.Tests;

public class ZVDebugTests : GameTest
{
    [Theory]
    [InlineData(Mask.None, Priority.High, true)]
    [InlineData(Mask.None, Priority.Mid, false)]
    [InlineData(Mask.Resources, Priority.Mid, true)]
    [InlineData(Mask.Sale, Priority.Mid, false)]
    public void An_error_passes_by_priority_or_by_a_watched_category(Mask mask, Priority priority, bool passes)
    {
        ZVDebug.AddMask((int)Mask.Resources);
        ZVDebug.LogError("trouble", mask, priority);
        Assert.Equal(passes, Logged.Contains((LogKind.Error, "trouble")));
    }

    [Fact]
    public void Warnings_and_exceptions_always_pass_and_plain_messages_never()
    {
        ZVDebug.pLogPriority = Priority.None;
        ZVDebug.LogWarning("careful", Mask.None, Priority.Low);
        ZVDebug.LogException("broken", Priority.Low);
        ZVDebug.pLogPriority = Priority.Always;
        ZVDebug.AddMask(-1);
        ZVDebug.Log("chatter", Mask.UI, Priority.High);
        Assert.Equal([(LogKind.Warning, "careful"), (LogKind.Exception, "Exception: broken")], Logged);
    }

    [Theory]
    [InlineData("resources, Prefetching", 3, false)]
    [InlineData("Resources,Nonsense,Ads", 1, true)]
    public void Categories_are_read_by_name_up_to_the_first_bad_one(string names, int mask, bool fails)
    {
        ZVDebug.AddMask(names);
        Assert.Equal((Mask)mask, ZVDebug.pMask);
        Assert.Equal(fails, Logged.Exists(l => l.Text.StartsWith("AddMask:: Failed to Add mask : ")));
    }

    [Theory]
    [InlineData("", 0, false)]
    [InlineData("1,4", 5, false)]
    [InlineData("1,x,4", 1, true)]
    public void Categories_are_read_by_number_up_to_the_first_bad_one(string numbers, int mask, bool fails)
    {
        ZVDebug.AddMaskFromArray(numbers);
        Assert.Equal((Mask)mask, ZVDebug.pMask);
        Assert.Equal(fails, Logged.Exists(l => l.Text.StartsWith("AddMaskFromArray:: Failed to Add mask : ")));
    }
}
