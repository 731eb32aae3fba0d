namespace Ostrelle.Game;

/// <summary>
/// Over all screens of online play: whether the own line is down, with a way out, and in a running match which opponents can't be
/// reached and how long their seats are kept.
/// </summary>
public sealed class UIPlayerConnectivityIssue : ZVUI
{
    /// <summary>In seconds.</summary>
    private const float Interval = 0.5f;

    /// <summary>The player doesn't want to wait until the line is back.</summary>
    public static readonly Signal OnLeave = new();

    private static UIPlayerConnectivityIssue mInstance;

    public Table Grid;
    public UIConnectionLost _RowTemplate;

    /// <summary>Shown while the player himself can't reach the others.</summary>
    public SceneObject _ClientNetworkDrop;

    /// <summary>Where that hangs: in a match, and below a cup's tree.</summary>
    public Transform _High;
    public Transform _Low;

    /// <summary>How weak his line is while it holds.</summary>
    public UINetworkDropComponent mClientNetworkDrop;

    private readonly List<UIConnectionLost> mItems = [];
    private float pause;

    /// <summary>Opponents who are away: screens before and after a match tell it in their own way.</summary>
    public static bool NamesMissing { get; set; }

    public static bool IsLineDown => !ZVMultiplayerManager.pIsConnected || !ZVMultiplayerManager.pIsWithinReach;

    public static void Enable(bool state)
    {
        if (mInstance) mInstance.Object.SetActive(state);
    }

    public void OnLeaveClicked() => OnLeave.Raise();

    protected override void OnWake()
    {
        base.OnWake();
        mInstance = this;
        _RowTemplate.Object.SetActive(false);
        Enable(false);
    }

    protected override void OnSwitchedOn() => pause = 0;

    protected override void OnSwitchedOff()
    {
        foreach (var row in mItems) row.Object.SetActive(false);
        _ClientNetworkDrop.SetActive(false);
        mClientNetworkDrop.Reset();
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if ((pause -= Clock.Delta) > 0) return;
        pause = Interval;
        _ClientNetworkDrop.SetActive(IsLineDown);
        mClientNetworkDrop.Show(IsLineDown ? ZVMultiplayerManager.NetworkQuality.VeryBad : ZVMultiplayerManager.pNetworkQuality);
        _ClientNetworkDrop.Transform.Position = (UIKOTournamentTree.HasInstance() && UIKOTournamentTree.Instance.isShown ? _Low : _High).Position;
        var missing = PlayerManager.Players.FindAll(static player => NamesMissing && !player.IsLocal && player.IsAway && !player.HasLeft);
        while (mItems.Count < missing.Count) mItems.Add(Utilities.AddChild(Grid.Object, _RowTemplate.Object).Get<UIConnectionLost>());
        for (var i = 0; i < mItems.Count; i++)
        {
            mItems[i].Object.SetActive(i < missing.Count);
            if (i < missing.Count) mItems[i].Show(missing[i]);
        }
        Grid.Reposition();
    }
}
