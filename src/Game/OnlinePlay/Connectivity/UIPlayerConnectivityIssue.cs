namespace Ostrelle.Game;

/// <summary>Over a running match: which opponents can't be reached, how long their seats are kept, and whether the own line is down.</summary>
public sealed class UIPlayerConnectivityIssue : Component
{
    /// <summary>In seconds.</summary>
    private const float Interval = 0.5f;

    private static UIPlayerConnectivityIssue mInstance;

    public Table Grid;
    public UIConnectionLost _RowTemplate;

    /// <summary>Shown while the player himself can't reach the others.</summary>
    public SceneObject _ClientNetworkDrop;

    private readonly List<UIConnectionLost> mItems = [];
    private float pause;

    public static void Enable(bool state)
    {
        if (mInstance) mInstance.Object.SetActive(state);
    }

    protected override void OnWake()
    {
        mInstance = this;
        _RowTemplate.Object.SetActive(false);
        Enable(false);
    }

    protected override void OnSwitchedOn() => pause = 0;

    protected override void OnSwitchedOff()
    {
        foreach (var row in mItems) row.Object.SetActive(false);
        _ClientNetworkDrop.SetActive(false);
    }

    protected override void OnFrame()
    {
        if ((pause -= Clock.Delta) > 0) return;
        pause = Interval;
        _ClientNetworkDrop.SetActive(!ZVPhotonPlayer.CanReachRoom);
        var missing = PlayerManager.Players.FindAll(static player => !player.IsLocal && player.pAppStatus == Player.AppStatus.OutOfFocus && !player.HasLeft);
        while (mItems.Count < missing.Count) mItems.Add(Utilities.AddChild(Grid.Object, _RowTemplate.Object).Get<UIConnectionLost>());
        for (var i = 0; i < mItems.Count; i++)
        {
            mItems[i].Object.SetActive(i < missing.Count);
            if (i < missing.Count) mItems[i].Show(missing[i]);
        }
        Grid.Reposition();
    }
}
