/*
 * Makes random changes to a scene for 400 frames, and checks after each frame that no component's
 * life went out of order. ChangeSomething picks an object and an action; the test calls it ten
 * times a frame, and Creature's callbacks sometimes call it too, so changes nest. A Creature
 * tracks its own state in flags and notes a violation in the shared list of faults, which the test
 * expects to be empty.
 */
namespace Ostrelle.Engine.Tests;

/// <summary>
/// Thousands of random changes to a scene, many of them from inside callbacks, must never break the order of a
/// component's life.
/// </summary>
public sealed class RandomLifeTests : EngineTest
{
    /// <summary>
    /// Objects to pick from. Destroyed ones stay until the end of the frame's checks, so a pick may
    /// be dead.
    /// </summary>
    private static readonly List<SceneObject> all = [];
    /// <summary>
    /// Callbacks note faults here rather than assert, since an exception in a callback would end in
    /// the log and not in the test.
    /// </summary>
    private static readonly List<string> faults = [];
    /// <summary>
    /// How many changes made from inside callbacks are under way at the moment.
    /// </summary>
    private static int depth;

    private sealed class Creature : Component
    {
        private bool woken, begun, on, removed;

        protected override void OnWake()
        {
            Expect(!woken && !removed, "woke twice or too late");
            woken = true;
            Stir();
        }

        protected override void OnSwitchedOn()
        {
            Expect(woken && !on && !removed, "switched on out of turn");
            on = true;
            Stir();
        }

        protected override void OnBegin()
        {
            Expect(on && !begun, "began out of turn");
            begun = true;
            Stir();
        }

        protected override void OnFrame()
        {
            // Checks the live scene as well as the flags: a change earlier in the same frame must
            // already keep this callback away.
            Expect(on && begun && Object.Active && Enabled, "got a frame while off");
            Stir();
        }

        protected override void OnSwitchedOff()
        {
            Expect(on && !removed, "switched off out of turn");
            on = false;
            Stir();
        }

        protected override void OnRemoved()
        {
            // Removal requires a wake before it, and a switched-off call if the component was on.
            Expect(woken && !on && !removed, "was removed out of turn");
            removed = true;
            Stir();
        }

        private static void Expect(bool fine, string fault)
        {
            if (!fine) faults.Add(fault);
        }

        /// <summary>Some callbacks change the scene themselves.</summary>
        private static void Stir()
        {
            // Bounds the nesting at four levels; without it a change could set off callbacks and
            // further changes without end.
            if (depth > 3 || Chance.Range(0, 6) > 0) return;
            depth++;
            ChangeSomething();
            depth--;
        }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Lives_stay_in_order_whatever_happens(int seed)
    {
        // The seed makes the run repeatable, so a failing case can be run again.
        Chance.Seed(seed);
        // Whatever the engine logs counts as a fault, including exceptions it catches from
        // callbacks.
        Log.Written.Add((text, _, _) => faults.Add(text));
        for (var frame = 0; frame < 400; frame++)
        {
            for (var i = 0; i < 10; i++) ChangeSomething();
            Step();
            Assert.Empty(faults);
            // Destroyed objects read as false and must go before their state is compared below.
            all.RemoveAll(static o => !o);
            foreach (var o in all)
            {
                Assert.Equal(o.ActiveSelf && (o.Parent == null || o.Parent!.Active), o.Active);
                foreach (var creature in o.GetAll<Creature>()) Assert.Equal(o.Active && creature.Enabled, creature.IsOn);
            }
        }
        // Guards against a run that proves little because hardly any objects were left.
        Assert.True(all.Count > 20);
    }

    private static void ChangeSomething()
    {
        var o = all.Count > 0 ? Chance.Pick(all) : null;
        // With fewer than 100 objects the range is wider and takes in the cases that create some.
        // A case whose condition fails simply changes nothing.
        switch (Chance.Range(0, all.Count < 100 ? 12 : 9))
        {
            case 0 or 1 when o: o.SetActive(!o.ActiveSelf); break;
            // IsBelow prevents a move below itself, which SetParent answers with an exception. A
            // picked parent that is already destroyed is replaced by none.
            case 2 when o && Chance.Pick(all) is var parent && !IsBelow(parent, o): o.SetParent(parent ? parent : null); break;
            case 3 when o: o.SetParent(null); break;
            case 4 when o: o.Destroy(); break;
            case 5 when o && Chance.Range(0, 3) == 0: o.DestroyNow(); break;
            case 6 when o && o.Get<Creature>() is { } creature: creature.Enabled = !creature.Enabled; break;
            case 7 when o && o.Get<Creature>() is { } creature: creature.Destroy(); break;
            case 8 when o: o.Add<Creature>(); break;
            case 9 when o && all.Count < 200: all.Add(o.Clone(o.Parent)); break;
            case > 9:
                var made = new SceneObject("o", o && Chance.Range(0, 2) == 0 ? o : null);
                all.Add(made);
                made.Add<Creature>();
                break;
        }
    }

    /// <summary>
    /// Starts with the object itself, so an object counts as below itself. It compares bare
    /// references, because the overloaded comparison would take a destroyed parent for null and end
    /// the walk early.
    /// </summary>
    private static bool IsBelow(SceneObject o, SceneObject ancestor)
    {
        for (var p = o; p is not null; p = p.Parent)
            if (ReferenceEquals(p, ancestor)) return true;
        return false;
    }
}
