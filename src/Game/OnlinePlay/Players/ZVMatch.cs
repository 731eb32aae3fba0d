namespace Ostrelle.Game;

/// <summary>
/// An online match between a fixed number of players. Every game runs its own copy; nothing of it travels. It goes on when all
/// its players have come far enough, and since all games hear of that in the same order, all copies take the same way.
/// </summary>
public abstract partial class ZVMatch
{
    public enum Status
    {
        WaitingForPlayers = 0, PlayersReadyForMatch = 1, BeginningMatch = 2, PlayersReadyToPlay = 3, Started = 4, Aborted = 5, Ended = 6, Tied = 7,
    }

    public readonly Signal<ZVMatch> OnMatchStatusChanged = new();
    public readonly Signal<Player> OnAddingPlayerToMatch = new();

    /// <summary>In the order in which they came.</summary>
    protected readonly List<Player> mPlayers = [];

    /// <summary>Once there is a tie, only they play on.</summary>
    protected readonly List<Player> mScoreTiedPlayers = [];

    /// <summary>They still have the status of their last match: who wins because all others have left never gets to its end.</summary>
    private readonly HashSet<Player> arriving = [];

    private Status mStatus;
    private Player mWinner;

    /// <summary>When the period began, by the server's clock: the device's date may be set, or jump while the machine sleeps.</summary>
    private double? startedAt;

    public abstract int MaxPlayersCount { get; }

    public int pPlayersCountInMatch => mPlayers.Count;

    /// <summary>Seconds since the period began; they go on after its end.</summary>
    public double mMatchElapsedTime => ZVMultiplayerManager.pServerTime - startedAt ?? 0;

    /// <summary>Seats whose players will never come, since the match that should have sent them had no winner.</summary>
    public int VacantSeats { get; private set; }

    public bool IsFull => mPlayers.Count + VacantSeats >= MaxPlayersCount;

    public bool IsOver => mStatus is Status.Aborted or Status.Ended;

    public bool HasLocalWinner => mWinner && mWinner.IsLocal;

    public bool HasLocalPlayer => mPlayers.Exists(static player => player.IsLocal);

    /// <summary>Those for whom the result of the period waits.</summary>
    public List<Player> Awaited => Playing.FindAll(IsAwaited);

    /// <summary>Some period of the match has begun.</summary>
    protected bool HasStarted => startedAt is not null;

    /// <summary>Those who may still win and haven't left.</summary>
    protected List<Player> Playing => Contenders.FindAll(static player => !player.HasLeft);

    /// <summary>All is there that is needed to play.</summary>
    protected virtual bool IsPrepared => true;

    private List<Player> Contenders => mScoreTiedPlayers.Count > 0 ? mScoreTiedPlayers : mPlayers;

    public Status GetStatus() => mStatus;

    public Player GetWinner() => mWinner;

    public List<T> GetPlayersInMatch<T>() where T : Player => [.. mPlayers.OfType<T>()];

    public List<T> GetTiedPlayersInMatch<T>() where T : Player => [.. mScoreTiedPlayers.OfType<T>()];

    public bool Has(Player player) => mPlayers.Contains(player);

    public bool IsTied(Player player) => mScoreTiedPlayers.Contains(player);

    public bool IsLocalPlayerTied() => mScoreTiedPlayers.Exists(static player => player.IsLocal);

    public virtual void DeInit()
    {
        foreach (var player in mPlayers.ToArray()) RemovePlayerFromMatch(player);
    }

    /// <summary>Each frame.</summary>
    public virtual void OnUpdate() { }

    /// <summary>In each frame without a line: the clock waits for who plays alone. In real time, for game time all but stands still while he aims.</summary>
    public virtual void AwaitLine()
    {
        if (mStatus == Status.Started && mPlayers.Count == 1) startedAt += Clock.RealDelta;
    }

    public virtual void AddPlayersToMatch(Player player)
    {
        player.OnPlayerStatusChange.Add(HandleNewsOf);
        player.OnAppStatusChange.Add(HandleNewsOf);
        mPlayers.Add(player);
        // Nobody can come further before he has a seat.
        if (player.ToldStatus > Player.Status.GamePlaySetupDone) arriving.Add(player);
        OnAddingPlayerToMatch.Raise(player);
        Advance();
    }

    public void RemovePlayerFromMatch(Player player)
    {
        player.OnPlayerStatusChange.Remove(HandleNewsOf);
        player.OnAppStatusChange.Remove(HandleNewsOf);
        mPlayers.Remove(player);
        arriving.Remove(player);
    }

    public void AddVacantSeat()
    {
        VacantSeats++;
        Advance();
    }

    /// <summary>This game has lost its room for good: an only opponent has won, and several play on without it. Who plays alone has the points that he has.</summary>
    public void OnLocalPlayerFailedToRejoinMatch()
    {
        if (IsOver) return;
        if (mPlayers.FindAll(static player => !player.IsLocal) is [{ HasLeft: false } opponent]) SetWinner(opponent);
        if (mWinner || MaxPlayersCount == 1) OnMatchEnded();
        else SetStatus(Status.Aborted);
    }

    protected void SetStatus(Status status)
    {
        mStatus = status;
        OnMatchStatusChanged.Raise(this);
    }

    protected void SetWinner(Player player) => mWinner = player;

    /// <summary>
    /// Takes all steps for which the players are ready. Whatever may have made them ready calls this; only what everybody has
    /// been told may decide.
    /// </summary>
    protected void Advance()
    {
        if (!IsFull) return;
        for (var before = (Status)(-1); before != mStatus && !IsOver;)
        {
            before = mStatus;
            if (!EndEarly()) TakeStep();
        }
    }

    protected virtual bool IsAwaited(Player player) => player.ToldStatus < Player.Status.Ended;

    /// <summary>Sets a winner, or <see cref="mScoreTiedPlayers"/>; neither if nobody is left.</summary>
    protected abstract void IdentifyWinner();

    protected virtual void OnPlayersReadyForMatch() => SetStatus(Status.PlayersReadyForMatch);

    protected virtual void OnPlayersEnteringGamePlay() => SetStatus(Status.BeginningMatch);

    protected virtual void OnPlayersReadyToPlay() => SetStatus(Status.PlayersReadyToPlay);

    protected virtual void OnMatchStart()
    {
        startedAt = ZVMultiplayerManager.pServerTime;
        SetStatus(Status.Started);
    }

    protected virtual void OnMatchTied() => SetStatus(Status.Tied);

    protected virtual void OnMatchEnded() => SetStatus(Status.Ended);

    /// <summary>What the player has reached in this match, of all that his status says.</summary>
    protected Player.Status Reached(Player player, Player.Status status) => status > Player.Status.GamePlaySetupDone && arriving.Contains(player) ? Player.Status.None : status;

    private void HandleNewsOf(Player player)
    {
        if (player.ToldStatus <= Player.Status.GamePlaySetupDone) arriving.Remove(player);
        Advance();
    }

    private void TakeStep()
    {
        switch (mStatus)
        {
            case Status.WaitingForPlayers when IsPrepared && HaveReached(Player.Status.GamePlaySetupDone):
            case Status.Tied when HaveReached(Player.Status.GamePlaySetupDone): OnPlayersReadyForMatch(); break;
            case Status.PlayersReadyForMatch when HaveReached(Player.Status.EnteringGamePlay): OnPlayersEnteringGamePlay(); break;
            case Status.BeginningMatch when HaveReached(Player.Status.ReadyToPlay): OnPlayersReadyToPlay(); break;
            case Status.PlayersReadyToPlay when HaveReached(Player.Status.PlayerCountDownDone): OnMatchStart(); break;
            case Status.Started when Awaited.Count == 0: Decide(); break;
        }
    }

    /// <summary>Those who have ended their last period have a higher status, but are not ready for this one.</summary>
    private bool HaveReached(Player.Status step) => Playing.TrueForAll(player => Reached(player, player.ToldStatus) is var reached && reached >= step && reached <= Player.Status.InMenu);

    /// <summary>Where all others have left, the last one wins. Who leaves while others play on sees the end of the match for himself.</summary>
    private bool EndEarly()
    {
        var playing = Playing;
        if (playing.Count >= Math.Min(2, MaxPlayersCount))
        {
            if (!mPlayers.Exists(static player => player.IsLocal && player.HasLeft)) return false;
            SetStatus(Status.Aborted);
            return true;
        }
        SetWinner(playing.FirstOrDefault());
        var left = string.Join(", ", mPlayers.FindAll(static player => player.HasLeft).Select(static player => player.Name));
        ZVDebug.LogError($"{left} : Match is aborted, so the winner is {(mWinner ? mWinner.Name : "None")}", Mask.KOTournament);
        SetStatus(Status.Aborted);
        if (mWinner) OnMatchEnded();
        return true;
    }

    private void Decide()
    {
        if (MaxPlayersCount > 1) IdentifyWinner();
        if (mWinner || MaxPlayersCount < 2) OnMatchEnded();
        else if (mScoreTiedPlayers.Count > 1) OnMatchTied();
        else SetStatus(Status.Aborted);
    }
}
