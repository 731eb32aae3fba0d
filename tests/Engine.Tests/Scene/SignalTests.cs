/*
 * Checks in which order a Signal calls its handlers, what happens when they change it during a
 * raise, and when an owner's subscriptions end. The signal is static and shared, while xUnit gives
 * each test a new instance with its own heard list.
 */
namespace Ostrelle.Engine.Tests;

public sealed class SignalTests : EngineTest
{
    private static readonly Signal<int> OnNumber = new();

    private readonly List<string> heard = [];

    private sealed class Listener : Component
    {
        public List<string> Heard = [];

        public void Hear(int number) => Heard.Add("listener " + number);
    }

    private void A(int number) => heard.Add("a " + number);

    private void B(int number) => heard.Add("b " + number);

    [Fact]
    public void Handlers_may_change_the_list_and_raise_again_inside()
    {
        OnNumber.Add(n =>
        {
            heard.Add("first " + n);
            // The raise of 1 keeps the handlers it began with, so A still hears 1; the nested
            // raise of 2 already goes without A.
            OnNumber.Remove(A);
            if (n == 1) OnNumber.Raise(2);
        });
        OnNumber.Add(A);
        OnNumber.Add(B);
        OnNumber.Raise(1);
        Assert.Equal(["first 1", "first 2", "b 2", "a 1", "b 1"], heard);
    }

    [Fact]
    public void Assign_drops_the_others_and_add_once_adds_once()
    {
        OnNumber.Add(A);
        OnNumber.Assign(B);
        OnNumber.AddOnce(B);
        OnNumber.Raise(1);
        Assert.Equal(["b 1"], heard);
        OnNumber.Clear();
        Assert.False(OnNumber.HasSubscribers);
    }

    [Fact]
    public void Subscriptions_go_with_their_owner()
    {
        var listener = new SceneObject().Add<Listener>(l => l.Heard = heard);
        OnNumber.Add(listener.Hear);
        // A lambda does not show which component it belongs to, so the owner is passed along.
        OnNumber.Add(listener, n => heard.Add("lambda " + n));
        listener.Object.SetActive(false);
        OnNumber.Raise(1);
        // Destruction takes effect in the Step: 2 is still heard, 3 is not.
        listener.Object.Destroy();
        OnNumber.Raise(2);
        Step();
        OnNumber.Raise(3);
        Assert.Equal(["listener 1", "lambda 1", "listener 2", "lambda 2"], heard);
        Assert.False(OnNumber.HasSubscribers);
    }
}
