/*
 * Checks which messages get through the debug log's two gates, the priority threshold and the mask
 * of watched categories, and how that mask is built from names or numbers. Each test sets the
 * class-level threshold or mask, logs something, and reads the outcome from the base class's list
 * of logged lines or from the mask itself. The base class resets that state between tests, so each
 * starts from the defaults.
 */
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
        // Only Resources is watched, so a Mid error passes with that mask and is dropped with Sale
        // or None, while a High error passes with no category at all.
        ZVDebug.AddMask((int)Mask.Resources);
        ZVDebug.LogError("trouble", mask, priority);
        Assert.Equal(passes, Logged.Contains((LogKind.Error, "trouble")));
    }

    [Fact]
    public void Warnings_and_exceptions_always_pass()
    {
        ZVDebug.pLogPriority = Priority.None;
        ZVDebug.LogWarning("careful", Mask.None, Priority.Low);
        ZVDebug.LogException("broken", Priority.Low);
        Assert.Equal([(LogKind.Warning, "careful"), (LogKind.Exception, "Exception: broken")], Logged);
    }

    [Fact]
    public void A_plain_line_is_only_put_together_while_its_category_is_watched()
    {
        var asked = 0;
        ZVDebug.pLogPriority = Priority.Always;
        // In the first round UI is unwatched, so nothing may be logged even at Priority.Always,
        // and the ++asked inside the text must not run. The second round therefore logs "panel 1",
        // not "panel 2".
        for (var isWatched = 0; isWatched < 2; isWatched++)
        {
            ZVDebug.Log(Mask.UI, $"panel {++asked}");
            ZVDebug.Log(Mask.UI, "shown");
            ZVDebug.AddMask((int)Mask.UI);
        }
        Assert.Equal([(LogKind.Message, "panel 1"), (LogKind.Message, "shown")], Logged);
        ZVDebug.RemoveMask((int)Mask.UI);
        // Building each text would allocate a string, so an unchanged byte count over 100 calls
        // shows that unwatched lines cost no memory.
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 100; i++) ZVDebug.Log(Mask.UI, $"panel {i} of {asked}");
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    /// <summary>
    /// Case and spaces around a name don't matter, and the flags combine to 3. In the second row
    /// reading stops at Nonsense: Resources, already added, stays as 1, and Ads is never reached.
    /// </summary>
    [Theory]
    [InlineData("resources, Prefetching", 3, false)]
    [InlineData("Resources,Nonsense,Ads", 1, true)]
    public void Categories_are_read_by_name_up_to_the_first_bad_one(string names, int mask, bool fails)
    {
        ZVDebug.AddMask(names);
        Assert.Equal((Mask)mask, ZVDebug.pMask);
        Assert.Equal(fails, Logged.Exists(l => l.Text.StartsWith("AddMask:: Failed to Add mask : ")));
    }

    /// <summary>
    /// Numbers are combined as flags, so 1 and 4 give 5; with "1,x,4" the x ends the reading and
    /// leaves 1.
    /// </summary>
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
