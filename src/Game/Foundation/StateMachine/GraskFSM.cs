namespace Ostrelle.Game;

/// <summary>
/// The flow of the whole application: one state at a time, changed by name, with the way back. A
/// <see cref="StateBase"/> drives each state.
/// </summary>
public sealed class GraskFSM : BaseBehaviour
{
    public List<GraskFiniteState> _states = [];

    /// <summary>The position of the first state.</summary>
    public int _defaultState;

    /// <summary>Enters the first state when the scene starts.</summary>
    public bool autoInit = true;

    private static GraskFSM mInstance;

    /// <summary>The states that were entered by a change, the present one on top.</summary>
    private readonly Stack<GraskFiniteState> history = new();
    private GraskFiniteState _currState;

    /// <summary>Raised between leaving the old state and entering the new one.</summary>
    public readonly Signal OnStateChange = new();

    /// <summary>The machine of the loaded scene.</summary>
    public static GraskFSM pInstance => mInstance;

    public GraskFiniteState current => _currState;

    public GraskFiniteState defaultState => this[_defaultState];

    public GraskFiniteState pPreviousState => history.ElementAtOrDefault(1);

    /// <summary>Whither a visit leads back: to the career's map for whoever has come from it, for all others to the menu.</summary>
    public string WayBack => pPreviousState?.name == States.CareerMap ? States.CareerMap : States.MainMenu;

    public int Length => _states.Count;

    public GraskFiniteState this[int index] => index >= 0 && index < _states.Count ? _states[index] : null;

    public GraskFiniteState this[string key]
    {
        get
        {
            var state = _states.Find(state => state.name == key);
            if (state is null) ZVDebug.LogWarning($"No state with the name of \"{key}\" exists!");
            return state;
        }
    }

    /// <summary>Whether there is anything to see in a state: some are named long before they are made.</summary>
    public bool IsDriven(string stateName) => _states.Exists(state => state.name == stateName && state.OnInitialize.HasSubscribers);

    /// <summary>Does nothing but warn when there is no such state or it may not follow the present one.</summary>
    public void ChangeState(string stateName)
    {
        if (this[stateName] is not { } target) return;
        if (_currState is null)
        {
            _currState = target;
            target.Init();
            history.Push(target);
            OnStateChange.Raise();
            return;
        }
        if (!_currState.CanTransitionToState(target))
        {
            ZVDebug.LogWarning($"State \"{_currState.name}\" cannot transition to state \"{target.name}\". You should check your logic.");
            return;
        }
        _currState.DeInit();
        _currState = target;
        history.Push(target);
        OnStateChange.Raise();
        target.Init();
    }

    /// <summary>Does nothing when there is no way back.</summary>
    public void GoToPreviousState()
    {
        if (history.Count < 2) return;
        history.Pop();
        ChangeState(history.Pop().name);
    }

    protected override void OnWake()
    {
        mInstance = this;
        _currState = defaultState;
    }

    protected override void OnBegin()
    {
        if (_states.Count == 0) ZVDebug.LogWarning("No states!");
        else if (autoInit) _currState?.Init();
    }
}
