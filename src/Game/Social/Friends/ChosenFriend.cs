namespace Ostrelle.Game;

/// <summary>
/// Beside the lists of a wide window: the figure of the friend who is chosen, in his own clothes, and on the plate what the player can do with him.
/// Where nobody is chosen the player sees himself, and so he does beside a short page of an upright one.
/// </summary>
public sealed class ChosenFriend : BaseBehaviour
{
    /// <summary>Room for the figure with his hair, in metres, and how much of that reaches down to his waist and to his hands.</summary>
    private const float Tallness = 1.95f;
    private const float ToWaist = 0.95f;
    private const float ToHands = 1.25f;

    /// <summary>How long a metre is where he stands free in an upright window, and the room for his shadow there.</summary>
    private const float LeastMetre = 225;
    private const float MostMetre = 440;
    private const float Shadow = 40;

    /// <summary>How long it is at least where a card hides his legs.</summary>
    private const float LeastBustMetre = 500;

    /// <summary>What stays free above his hair, and the height of the tabs above all pages, in units of the screen.</summary>
    private const float Margin = 16;
    private const float Tabs = 240;

    /// <summary>The room that he needs to stand between the rows of an upright page and its card.</summary>
    public const float LeastRoom = Margin + Tallness * LeastMetre + Shadow;

    /// <summary>Tells of him as a row of the list does.</summary>
    [Optional] public UiFriendItem _Plate;

    /// <summary>Dims the stadium behind the list; upright not while he stands there.</summary>
    public SceneObject _Dusk;

    /// <summary>Camera and lights, and where he stands.</summary>
    public SceneObject _Stage;
    public Transform _Place;

    /// <summary>The clips with which the player passes his time there, one after the other; friends greet him with the first.</summary>
    public string[] _Pastimes = [];

    private StandingView view;
    private ZVPlayerInfo friend;
    private bool isShown;
    private bool hasPlate = true;

    /// <summary>What he may stand between in an upright window.</summary>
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

    /// <summary>While friends are being blocked it has nothing to offer, and would only hide his legs.</summary>
    public void ShowPlate(bool on)
    {
        hasPlate = on;
        Follow();
    }

    /// <summary>The player does this from now on.</summary>
    public void PassTimeWith(params string[] pastimes)
    {
        if (_Pastimes.SequenceEqual(pastimes)) return;
        _Pastimes = pastimes;
        if (figure is PlayerModelAligner player) player.PassTimeWith(pastimes);
    }

    protected override void OnWake()
    {
        view = _Stage.GetInChildren<StandingView>(includeInactive: true);
        Screen.ShapeChanged.Add(Follow);
        FriendManager.OnFriendStatusChangedEvent.Add(RefreshPlate);
    }

    /// <summary>Rows come and go above him in an upright window.</summary>
    protected override void OnFrame()
    {
        if (!isShown || Screen.IsWide) return;
        var (metre, ground) = FindPlace();
        if (metre > 0 != _Stage.ActiveSelf) Follow();
        if (!_Stage.ActiveSelf || (view.Metre == metre && view.Ground == ground)) return;
        (view.Metre, view.Ground) = (metre, ground);
        view.Fit();
    }

    /// <summary>He stands large behind a card that can hide him from the hands on, and free above a lower one: how long a metre is there, and where the ground. Without room or card there is no metre.</summary>
    private (float Metre, float Ground) FindPlace()
    {
        if (friend is not null) return default;
        var middle = GetInParents<WidgetRoot>().Area.Size.Y / 2;
        var (top, card, height) = (2 * middle - Tabs, float.MaxValue, 0f);
        foreach (var end in ends ??= Object.Parent.GetAllInChildren<PageEnd>(includeInactive: true))
        {
            if (!end.IsSeen) continue;
            if (end.IsCard) (card, height) = (middle + end.Edge, end.Height);
            else top = Math.Min(top, middle + end.Edge);
        }
        var room = top - Margin - card;
        // One that goes on below the window hides all the rest of him.
        if (card < height) return (room / ToHands, card + room - Tallness / ToHands * room);
        if (Tallness / ToHands * room <= room + height)
        {
            var large = Math.Min(room / ToWaist, (room + height - Shadow) / Tallness);
            return large >= LeastBustMetre ? (large, card + room - Tallness * large) : default;
        }
        var metre = Math.Min((room - Shadow) / Tallness, MostMetre);
        return metre >= LeastMetre ? (metre, card + Shadow) : default;
    }

    private void Follow()
    {
        var isHere = isShown && (Screen.IsWide || FindPlace().Metre > 0);
        _Stage.SetActive(isHere);
        _Dusk.SetActive(isShown && (Screen.IsWide || !isHere));
        if (_Plate) _Plate.Object.SetActive(isHere && friend is not null && hasPlate);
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
