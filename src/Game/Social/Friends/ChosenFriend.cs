namespace Ostrelle.Game;

/// <summary>
/// Beside the lists of a wide window: the figure of the friend who is chosen, in his own clothes, and on the plate what the player can do with him.
/// Where nobody is chosen the player sees himself, and so he does below a short page of an upright one.
/// </summary>
public sealed class ChosenFriend : BaseBehaviour
{
    /// <summary>Room for the figure with his hair, in metres, and for what can be seen of him below a page: down to his hips.</summary>
    private const float Tallness = 1.95f;
    private const float Bust = 1.1f;

    /// <summary>How long a metre is at least. With less room for him he is seen to the chest.</summary>
    private const float LeastMetre = 500;

    /// <summary>His hair may reach so far into the shade, in units.</summary>
    private const float Overlap = 60;

    /// <summary>With less of him in sight he would only peep over the edge.</summary>
    private const float LeastRoom = 300;

    /// <summary>Tells of him as a row of the list does.</summary>
    [Optional] public UiFriendItem _Plate;

    /// <summary>Darkens the world behind the page.</summary>
    public SpriteWidget _Shade;

    /// <summary>Camera and lights, and where he stands.</summary>
    public SceneObject _Stage;
    public Transform _Place;

    /// <summary>The clips with which the player passes his time there, one after the other; friends greet him with the first.</summary>
    public string[] _Pastimes = [];

    private StandingView view;
    private ZVPlayerInfo friend;
    private bool isShown;

    /// <summary>What he may stand below in an upright window.</summary>
    private List<PageEnd> ends;

    /// <summary>Whose profile is under way.</summary>
    private ZVPlayerInfo expected;

    /// <summary>Stands there until the next one is dressed.</summary>
    private IAligner figure;

    /// <param name="chosen">None for the player himself.</param>
    public void Show(ZVPlayerInfo chosen)
    {
        (friend, isShown) = (chosen, true);
        Follow();
    }

    /// <summary>For screens that may lie over a match: there he is the kicker, and stays it.</summary>
    public void ShowPlayer()
    {
        if (PlayerModelAligner.HasInstance() && !PlayerModelAligner.Instance.Object.Active) Show(null);
    }

    /// <summary>The player's own figure is free for the next screen.</summary>
    public void Hide()
    {
        isShown = false;
        Follow();
    }

    protected override void OnWake()
    {
        view = _Stage.GetInChildren<StandingView>(includeInactive: true);
        Screen.ShapeChanged.Add(Follow);
        FriendManager.OnFriendStatusChangedEvent.Add(RefreshPlate);
    }

    /// <summary>Rows come and go above him in an upright window. Where they leave too little room for his legs these are out of sight.</summary>
    protected override void OnFrame()
    {
        if (!isShown || Screen.IsWide) return;
        var room = FindRoom();
        if (room >= LeastRoom != _Stage.ActiveSelf) Follow();
        _Shade.Area.SizeRule = WidgetSize.Fill with { Height = new Extent(_Stage.ActiveSelf ? Overlap - room : 0, Share: 1) };
        if (!_Stage.ActiveSelf) return;
        var metre = Math.Max(room / Bust, LeastMetre);
        var ground = room - Tallness * metre;
        if (view.Metre == metre && view.Ground == ground) return;
        (view.Metre, view.Ground) = (metre, ground);
        view.Fit();
    }

    /// <summary>What the lowest thing of the page leaves free below it, in units of the screen.</summary>
    private float FindRoom()
    {
        var lowest = float.PositiveInfinity;
        if (friend is null)
            foreach (var end in ends ??= Object.Parent.GetAllInChildren<PageEnd>(includeInactive: true))
                if (end.IsSeen) lowest = Math.Min(lowest, end.Height);
        return float.IsFinite(lowest) ? GetInParents<WidgetRoot>().Area.Size.Y / 2 + lowest : 0;
    }

    private void Follow()
    {
        var isHere = isShown && (Screen.IsWide || FindRoom() >= LeastRoom);
        _Stage.SetActive(isHere);
        if (_Plate) _Plate.Object.SetActive(isHere && friend is not null);
        if (!isHere) Leave();
        else if (friend is not null) ShowFriend();
        else if (PlayerModelAligner.HasInstance()) Present(PlayerModelAligner.Instance, PositionMode.ChallengeAcceptedFromLeft);
    }

    private void ShowFriend()
    {
        _Plate.Init(friend);
        if (IsPresent(friend) || expected == friend || !ChallengerMannequin.HasInstance()) return;
        expected = friend;
        WSBuddySystem.GetUserData(OnProfileLoaded, friend._UUID, friend);
    }

    private void RefreshPlate()
    {
        if (_Plate && _Plate.pFriendInfo is not null) _Plate.Refresh();
    }

    private void OnProfileLoaded(WebServiceEvent inEvent, string data, object asked)
    {
        if (inEvent == WebServiceEvent.PROGRESS) return;
        if (expected == asked) expected = null;
        if (!IsAwaited(asked)) return;
        if (inEvent == WebServiceEvent.COMPLETE && UserData.Read(data) is { } profile) Dress(friend, profile);
        // Nobody else may stand above his name.
        else Leave();
    }

    private void Dress(ZVPlayerInfo player, UserData profile)
    {
        var name = NameOf(player);
        ChallengerMannequin.Instance.Dress(name, profile, dressed =>
        {
            if (IsAwaited(player)) Present(dressed, PositionMode.Home);
            else if (!ReferenceEquals(dressed, figure)) ChallengerMannequin.Instance.RemoveChallenger(name);
        });
    }

    private void Present(IAligner next, PositionMode mode)
    {
        next.pGameObject.Transform.SetWorldPose(_Place.Position, _Place.Rotation);
        if (next == figure) return;
        Leave();
        figure = next;
        next.pGameObject.SetActive(true);
        next.SetPositionMode(mode);
        Attention.Draw(next.pGameObject, view.Get<Camera>());
        if (next is PlayerModelAligner player) player.PassTimeWith(_Pastimes);
        else next.PlayAnimation(_Pastimes[0]);
    }

    private void Leave()
    {
        if (figure is PrototypeChallenger { IsDestroyed: false } other) ChallengerMannequin.Instance.RemoveChallenger(other.mChallengerID);
        else if (figure is PlayerModelAligner { IsDestroyed: false }) figure.pGameObject.SetActive(false);
        figure = null;
    }

    /// <summary>The player may have gone on to another friend, or away, while the service was asked.</summary>
    private bool IsAwaited(object asked) => this && isShown && Screen.IsWide && friend == asked;

    private bool IsPresent(ZVPlayerInfo player) => figure is PrototypeChallenger { IsDestroyed: false } other && other.mChallengerID == NameOf(player);

    /// <summary>He may be an opponent at the same time, who has a figure of his own.</summary>
    private static string NameOf(ZVPlayerInfo player) => "Chosen " + player._UUID;
}
