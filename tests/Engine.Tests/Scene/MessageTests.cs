namespace Ostrelle.Engine.Tests;

public sealed class MessageTests : EngineTest
{
    private static readonly List<string> heard = [];

    private class Listener : Component
    {
        public string Label = "";

        protected void Hear(string what) => heard.Add(Label + what);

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
        middle.Add<Loud>(l => l.Label = "m");
        leaf = new SceneObject("l", middle);
        leaf.Add<Listener>(l => l.Label = "l");
    }

    [Fact]
    public void MessagesReachPrivateInheritedAndOverriddenMethods()
    {
        middle.Send("Hidden", 3);
        middle.Send("Sound", 2);
        middle.Send("Sound");
        Assert.Equal(["m hidden", "m loud 2", "m loud 0"], heard);
    }

    [Theory]
    [InlineData("Sunday")]
    [InlineData(0)]
    [InlineData(DayOfWeek.Sunday)]
    public void ArgumentsFitEnumerations(object day)
    {
        leaf.Send("Rest", day);
        Assert.Equal(["l rests on Sunday"], heard);
    }

    [Fact]
    public void MessagesGoDownUpAndUpByCountButNotToInactiveObjects()
    {
        root.Broadcast("Hidden");
        leaf.SendUpwards("Hidden");
        leaf.SendToAncestors(1, "Hidden");
        Assert.Equal(["r hidden", "m hidden", "l hidden", "l hidden", "m hidden", "r hidden", "m hidden"], heard);
        heard.Clear();
        middle.SetActive(false);
        root.Broadcast("Hidden");
        Assert.Equal(["r hidden"], heard);
    }

    [Fact]
    public void OnlyARequiredReceiverIsMissed()
    {
        var logged = new List<string>();
        Log.Written.Add((text, _, _) => logged.Add(text));
        leaf.Send("Nothing");
        leaf.Send("Nothing", required: true);
        leaf.SendUpwards("Hidden", required: true);
        Assert.Equal(["'r/m/l' has no receiver for the message 'Nothing'."], logged);
    }
}
