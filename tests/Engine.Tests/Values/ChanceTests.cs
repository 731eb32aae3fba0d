/*
 * Checks the bounds of Chance's random numbers, that a seed repeats a sequence, and that Shuffle
 * favours no order. The bounds are tried with many draws, the shuffle with a fixed seed so that
 * its counts do not vary between runs.
 */
namespace Ostrelle.Engine.Tests;

public sealed class ChanceTests : EngineTest
{
    [Fact]
    public void Ranges_reach_their_ends_and_no_further()
    {
        var (whole, both) = (new HashSet<int>(), new HashSet<int>());
        for (var i = 0; i < 1000; i++)
        {
            whole.Add(Chance.Range(1, 4));
            both.Add(Chance.Inclusive(1, 4));
            Assert.InRange(Chance.Range(-1f, 1f), -1, 1);
        }
        Assert.Equal([1, 2, 3], whole.Order());
        Assert.Equal([1, 2, 3, 4], both.Order());
        // An empty or reversed range gives its first argument instead of throwing.
        Assert.Equal((5, 5, 2), (Chance.Range(5, 5), Chance.Range(5, 1), Chance.Inclusive(2, 1)));
        // This range has 2^32 values, more than an int can count.
        Assert.InRange(Chance.Inclusive(int.MinValue, int.MaxValue), int.MinValue, int.MaxValue);
    }

    [Fact]
    public void A_seed_repeats_a_run()
    {
        float[] Draw()
        {
            Chance.Seed(7);
            return [Chance.Value, Chance.Range(0, 100), Chance.Range(0f, 9f)];
        }

        Assert.Equal(Draw(), Draw());
    }

    [Fact]
    public void Shuffling_is_fair()
    {
        Chance.Seed(1);
        var counts = new int[3, 3];
        for (var i = 0; i < 6000; i++)
        {
            int[] items = [0, 1, 2];
            Chance.Shuffle(items);
            for (var place = 0; place < 3; place++) counts[items[place], place]++;
        }
        // Each item should land in each place about 6000 / 3 = 2000 times; 150 either way is
        // allowed.
        Assert.All(counts.Cast<int>(), count => Assert.InRange(count, 1850, 2150));
    }
}
