/*
 * Checks that ClassState.Reset brings static state back to its first values, together with the
 * scenes and the clock. Service holds one static of each awkward kind, and Change alters them all
 * except Random, which the test advances by drawing from it. A second test bounds the time a reset
 * takes.
 */
using System.Diagnostics;

namespace Ostrelle.Engine.Tests;

public sealed class ClassStateTests : EngineTest
{
    private sealed record Entry
    {
        public string Name = "first";
        public int[] Numbers = [1, 2];
    }

    /// <summary>
    /// Each closed generic type has its own Instance, so the reset has to reach
    /// Single&lt;Service&gt; and not only Service.
    /// </summary>
    private abstract class Single<T>
    {
        public static T? Instance;
    }

    private sealed class Service : Single<Service>
    {
        public static readonly Dictionary<string, Entry> Entries = new() { ["a"] = new Entry() };
        public static readonly Signal OnChange = new();
        public static readonly Queue<int> Waiting = new([1, 2, 3]);
        public static readonly Random Random = new(5);
        public static int Count { get; private set; } = 3;
        /// <summary>
        /// Lasting exempts the property from the reset, so the test compares it with its earlier
        /// value plus one.
        /// </summary>
        [Lasting] public static int Kept { get; set; }

        public static void Change()
        {
            Count++;
            Kept++;
            Waiting.Dequeue();
            OnChange.Add(Change);
            // Changes inside an entry and its array show whether the contents are restored too,
            // not just the dictionary's keys.
            Entries["a"].Name = "changed";
            Entries["a"].Numbers[1] = 9;
            Entries["b"] = new Entry();
            Instance = new Service();
        }
    }

    [Fact]
    public void Everything_that_classes_hold_comes_back()
    {
        var number = Service.Random.Next();
        var kept = Service.Kept;
        Service.Change();
        new SceneObject("Left over");
        Clock.Scale = 0.5f;
        Step();
        ClassState.Reset();

        Assert.Equal((3, kept + 1, 3), (Service.Count, Service.Kept, Service.Waiting.Count));
        Assert.Equal("a", Assert.Single(Service.Entries).Key);
        Assert.Equal(("first", 2), (Service.Entries["a"].Name, Service.Entries["a"].Numbers[1]));
        Assert.False(Service.OnChange.HasSubscribers);
        Assert.Null(Service.Instance);
        // The generator continues from its first state again, so the number drawn before the reset
        // returns.
        Assert.Equal(number, Service.Random.Next());
        Assert.Empty(Scenes.Roots);
        Assert.Equal((1f, 0), (Clock.Scale, Clock.Frame));
    }

    [Fact]
    public void Resetting_is_quick()
    {
        // The best of five runs counts, so a pause or first-time compilation in one of them does
        // not fail the test.
        var best = TimeSpan.MaxValue;
        for (var i = 0; i < 5; i++)
        {
            for (var j = 0; j < 500; j++) new SceneObject();
            var start = Stopwatch.GetTimestamp();
            ClassState.Reset();
            var time = Stopwatch.GetElapsedTime(start);
            if (time < best) best = time;
        }
        Assert.True(best.TotalMilliseconds < 20, $"{best.TotalMilliseconds} ms");
    }
}
