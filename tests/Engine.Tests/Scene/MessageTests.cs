namespace Ostrelle.Engine.Tests;

public sealed class MessageTests : EngineTest
{
    private static readonly List<string> heard = [];

    private class Listener : Component
    {
        public string Label = "";

        protected void Hear(string what) => heard.Add(Label + what);

        private void Hidden() => Hear(" hidden");

        protected virtual void Sound(float volume) => Hear(FormattableString.Invariant($" {volume}"));
    }

    private sealed class Loud : Listener
    {
        protected override void Sound(float volume) => Hear(FormattableString.Invariant($" loud {volume}"));
    }

    private readonly SceneObject root = null!;
    private readonly SceneObject middle = null!;
    private readonly SceneObject leaf = null!;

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
