using System.Collections;

namespace Ostrelle.Engine.Tests;

public sealed class ComponentLifeTests : EngineTest
{
    private static readonly List<string> calls = [];

    public ComponentLifeTests() => calls.Clear();

    private sealed class Recorder : Component
    {
        public string Label = "";
        public bool SwitchesItselfOff;
        public SceneObject? Friend;

        protected override void OnWake()
        {
            calls.Add(Label + " wake");
            if (SwitchesItselfOff) Object.SetActive(false);
        }

        protected override void OnSwitchedOn() => calls.Add(Label + " on");
        protected override void OnBegin() => calls.Add(Label + " begin");
        protected override void OnFrame() => calls.Add(Label + " frame");
        protected override void OnSwitchedOff() => calls.Add(Label + " off");
        protected override void OnRemoved() => calls.Add(Label + " removed");
    }

    [Fact]
    public void CallbacksComeParentsFirstAndInOrder()
    {
        var template = SceneObject.Template("A");
        template.Add<Recorder>(r => r.Label = "a");
        new SceneObject("B", template).Add<Recorder>(r => r.Label = "b");
        Assert.Empty(calls);

        var copy = template.Clone();
        Assert.Equal(["a wake", "a on", "b wake", "b on"], calls);
        calls.Clear();
        Step();
        Assert.Equal(["a begin", "b begin", "a frame", "b frame"], calls);
        calls.Clear();
        copy.Destroy();
        Assert.True(copy);
        Step();
        Assert.Equal(["a frame", "b frame", "a off", "b off", "a removed", "b removed"], calls);
        Assert.True(copy == null);
    }

    [Fact]
    public void AComponentMaySwitchItsObjectOffWhileWaking()
    {
        var o = SceneObject.Template("Panel");
        o.Add<Recorder>(r => (r.Label, r.SwitchesItselfOff) = ("p", true));
        new SceneObject("Child", o).Add<Recorder>(r => r.Label = "c");
        var panel = o.Clone();
        Step();
        Assert.Equal(["p wake"], calls);
        panel.SetActive(true);
        Assert.Equal(["p wake", "p on", "c wake", "c on"], calls);
    }

    [Fact]
    public void AClonePointsIntoItselfAndKeepsWhatIsOutside()
    {
        var outside = new SceneObject("Outside");
        var template = SceneObject.Template("A");
        var child = new SceneObject("B", template);
        template.Add<Recorder>(r => r.Friend = child);
        child.Add<Recorder>(r => r.Friend = outside);
        var copy = template.Clone();
        Assert.Same(copy.Children[0], copy.Get<Recorder>()!.Friend);
        Assert.Same(outside, copy.Children[0].Get<Recorder>()!.Friend);
    }

    [Fact]
    public void ARoutineRunsToItsFirstWaitAtOnceAndThenByTheClock()
    {
        var recorder = new SceneObject().Add<Recorder>();
        calls.Clear();
        recorder.StartRoutine(Steps());
        Assert.Equal(["first"], calls);
        Step();
        Assert.Contains("second", calls);
        Assert.DoesNotContain("third", calls);
        StepSeconds(0.5f);
        Assert.Contains("third", calls);

        static IEnumerator Steps()
        {
            calls.Add("first");
            yield return null;
            calls.Add("second");
            yield return Wait.Seconds(0.5f);
            calls.Add("third");
        }
    }
}
