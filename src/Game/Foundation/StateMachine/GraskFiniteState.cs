namespace Ostrelle.Game;

/// <summary>One state of the application and the states that may follow it.</summary>
public class GraskFiniteState
{
    /// <summary>From 0 to 29: the state's bit in the masks of the others.</summary>
    public int _id;
    public string _name;

    /// <summary>A bit for the id of each state that may come next; -1 lets all through, this one included.</summary>
    public int _stateMask = -1;

    [Runtime] public bool _active;

    public readonly Signal OnInitialize = new();
    public readonly Signal OnDeInitialize = new();

    public GraskFiniteState() { }

    public GraskFiniteState(string name, int id) => (_name, _id) = (name, id);

    /// <summary>Whether this is the state that runs.</summary>
    public bool isActive => _active;

    /// <summary>Somebody acts when the state is entered: one without leads nowhere.</summary>
    public bool IsDriven => OnInitialize.HasSubscribers;

    public int id => _id;

    public string name => _name;

    public int __maskID => 1 << _id;

    public void Init()
    {
        _active = true;
        _Init();
        Raise(OnInitialize, "initialization");
    }

    public void DeInit()
    {
        _active = false;
        _DeInit();
        Raise(OnDeInitialize, "DeInitialization");
    }

    public bool CanTransitionToState(GraskFiniteState otherState) => CanTransitionToState(otherState.__maskID);

    public bool CanTransitionToState(int otherID) => (otherID & _stateMask) != 0;

    public void Subscribe(Action onInit, Action onDeInit)
    {
        OnInitialize.Add(onInit);
        OnDeInitialize.Add(onDeInit);
    }

    protected virtual void _Init() { }

    protected virtual void _DeInit() { }

    private void Raise(Signal signal, string what)
    {
        if (signal.HasSubscribers) signal.Raise();
        else ZVDebug.LogWarning($"State \"{_name}\" {what} event has no receiver!");
    }
}
