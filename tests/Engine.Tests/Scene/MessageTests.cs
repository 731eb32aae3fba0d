/*
 * Checks calls to component methods by name. Send, Broadcast, SendUpwards and SendToAncestors
 * reach private methods and adapt the argument, while Call demands a marked method and exactly
 * fitting arguments. The constructor builds a chain r, m, l with one listener on each object, and
 * the listeners write what they hear into one static list. Log.Written shows when a required
 * receiver was missing.
 */
namespace Ostrelle.Engine.Tests;

public sealed class MessageTests : EngineTest
{
    /// <summary>
    /// Static, because the components that write to it hold no reference to the test.
    /// </summary>
    private static readonly List<string> heard = [];

    private class Listener : Component
    {
        public string Label = "";

        protected void Hear(string what) => heard.Add(Label + what);

        /// <summary>
        /// Private in the base class, yet it must also be found on Loud, which doesn't declare it.
        /// </summary>
        private void Hidden() => Hear(" hidden");

        private void Rest(DayOfWeek day) => Hear(" rests on " + day);

        protected virtual void Sound(float volume) => Hear(FormattableString.Invariant($" {volume}"));
    }

    private sealed class Loud : Listener
    {
        protected override void Sound(float volume) => Hear(FormattableString.Invariant($" loud {volume}"));
    }

    private readonly SceneObject root;
    private readonly SceneObject middle;
    private readonly SceneObject leaf;

    public MessageTests()
    {
        root = new SceneObject("r");
        root.Add<Listener>(l => l.Label = "r");
        middle = new SceneObject("m", root);
        // The middle one overrides Sound, so its " loud" shows that the override is the method
        // called.
        middle.Add<Loud>(l => l.Label = "m");
        leaf = new SceneObject("l", middle);
        leaf.Add<Listener>(l => l.Label = "l");
    }

    [Fact]
    public void Messages_reach_private_inherited_and_overridden_methods()
    {
        // Hidden takes no argument, so the 3 is dropped.
        middle.Send("Hidden", 3);
        middle.Send("Sound", 2);
        // Sound wants an argument and gets none, so it is called with the default, 0.
        middle.Send("Sound");
        Assert.Equal(["m hidden", "m loud 2", "m loud 0"], heard);
    }

    /// <summary>
    /// A name, a number and the value itself must all arrive as Sunday.
    /// </summary>
    [Theory]
    [InlineData("Sunday")]
    [InlineData(0)]
    [InlineData(DayOfWeek.Sunday)]
    public void Arguments_fit_enumerations(object day)
    {
        leaf.Send("Rest", day);
        Assert.Equal(["l rests on Sunday"], heard);
    }

    [Fact]
    public void Messages_go_down_up_and_up_by_count_but_not_to_inactive_objects()
    {
        root.Broadcast("Hidden");
        leaf.SendUpwards("Hidden");
        // A count of 1 reaches the parent alone: neither the sender nor the root hears it.
        leaf.SendToAncestors(1, "Hidden");
        Assert.Equal(["r hidden", "m hidden", "l hidden", "l hidden", "m hidden", "r hidden", "m hidden"], heard);
        heard.Clear();
        // Switching off the middle silences the leaf below it as well.
        middle.SetActive(false);
        root.Broadcast("Hidden");
        Assert.Equal(["r hidden"], heard);
    }

    private sealed class Remote : Component
    {
        [Callable] private void Place(int number, bool isBot, DayOfWeek day) => heard.Add($"{number} {isBot} {day}");

        [Callable] private void Leave() => heard.Add("leave");

        private void Secret() => heard.Add("secret");
    }

    [Fact]
    public void From_outside_only_marked_methods_are_called_and_only_with_just_their_arguments()
    {
        root.Add<Remote>();
        Assert.True(root.Call("Place", 7, true, 2));
        Assert.True(root.Call("Leave"));
        // In turn: an unmarked method, an argument too many, too few, a name that is no day, and a
        // method that isn't marked. The next assertion shows that none of them ran.
        Assert.False(root.Call("Secret") || root.Call("Leave", 1) || root.Call("Place", 7) || root.Call("Place", 7, true, "Someday") || root.Call("Destroy"));
        Assert.Equal(["7 True Tuesday", "leave"], heard);
    }

    [Fact]
    public void A_method_that_cant_take_the_argument_counts_as_no_receiver()
    {
        var logged = new List<string>();
        Log.Written.Add((text, _, _) => logged.Add(text));
        leaf.Send("Sound", "loud");
        leaf.Send("Sound", new object());
        Assert.Empty(logged);
        // The same kind of misfit as above, but a required receiver turns the silence into a log
        // line.
        leaf.Send("Rest", "Someday", required: true);
        Assert.Equal(["'r/m/l' has no receiver for the message 'Rest'."], logged);
        Assert.Empty(heard);
    }

    [Fact]
    public void Only_a_required_receiver_is_missed()
    {
        var logged = new List<string>();
        Log.Written.Add((text, _, _) => logged.Add(text));
        leaf.Send("Nothing");
        leaf.Send("Nothing", required: true);
        // The leaf and its parents have Hidden, so this adds nothing to the log.
        leaf.SendUpwards("Hidden", required: true);
        Assert.Equal(["'r/m/l' has no receiver for the message 'Nothing'."], logged);
    }
}
