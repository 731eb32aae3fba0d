namespace Ostrelle.Game;

/// <summary>The places of all players of a match, the own one first. There is one layout for two players and one for four.</summary>
public sealed class UiVersusLayout : Component
{
    /// <summary>In degrees; the viewer still sees their faces.</summary>
    private const float Turn = 38;

    /// <summary>Face to face, the player's hands and knees would get into the other's way if he went on warming up.</summary>
    private const string Calm = "IdleCrossed";

    /// <summary>Nobody among those whom he may meet stands like this.</summary>
    private const string Waiting = "HoldBall";

    public List<UiVersusCard> _Players = [];

    /// <summary>Flares up between them.</summary>
    [Optional][Clips("Clash")] public Anim3D _Versus;

    /// <summary>In the same place, as long as somebody is missing.</summary>
    [Optional] public SceneObject _Pulse;

    /// <summary>Shine behind the players meanwhile.</summary>
    [Optional] public SceneObject _Rays;

    public UiVersusCard Own => _Players[0];

    public IEnumerable<UiVersusCard> Opponents => _Players.Skip(1);

    public UiVersusCard Find(KOTournamentPlayer player) => _Players.Find(card => card.Player == player);

    /// <summary>When everybody is here they turn to each other, and back to the viewer if somebody leaves.</summary>
    public void Confront(bool on)
    {
        if (_Versus.Object.Active == on) return;
        ShowVersus(on);
        if (on) _Versus.Play("Clash");
        foreach (var card in _Players) card.Turn((card == Own) == on ? -Turn : Turn);
        if (on) PassTimeWith(Calm);
    }

    /// <summary>The player of this game waits for the others. Beside more than one he has no room to warm up, and upright none for a ball under his arm.</summary>
    public void ShowOwn(int fee)
    {
        Own.ShowOwn(fee);
        if (_Players.Count > 2) PassTimeWith(Screen.IsWide ? Waiting : Calm);
    }

    public void ShowVersus(bool on)
    {
        _Versus.Object.SetActive(on);
        _Rays.SetActive(on);
    }

    public void Leave()
    {
        foreach (var card in _Players) card.Leave();
    }

    /// <summary>Shows the one that has room for all.</summary>
    public static UiVersusLayout Choose(int players, UiVersusLayout two, UiVersusLayout four)
    {
        two.Object.SetActive(players <= 2);
        four.Object.SetActive(players > 2);
        var chosen = players <= 2 ? two : four;
        chosen.Arrange();
        return chosen;
    }

    protected override void OnWake() => Screen.ShapeChanged.Add(Arrange);

    /// <summary>Everybody stands above his card.</summary>
    public void Arrange()
    {
        var view = GetInChildren<StandingView>(includeInactive: true);
        view.Fit();
        foreach (var card in _Players) card.StandIn(view);
    }

    private static void PassTimeWith(string clip)
    {
        if (PlayerModelAligner.HasInstance()) PlayerModelAligner.Instance.PassTimeWith(clip);
    }
}
