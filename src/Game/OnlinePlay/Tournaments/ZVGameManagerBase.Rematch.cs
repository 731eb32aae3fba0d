namespace Ostrelle.Game;

/// <summary>After a match, all players of the room may play it again. Somebody asks, and everybody has to agree. Who gets no answer may ask again.</summary>
public abstract partial class ZVGameManagerBase
{
    private enum Vote
    {
        None, Open, Over,
    }

    private Vote vote;

    /// <summary>To a rematch, or asked for one.</summary>
    protected bool HasAgreed { get; private set; }

    /// <summary>Seconds left to answer; then nobody has asked.</summary>
    protected float mWaitCountDown { get; private set; }

    /// <summary>Asks, or agrees.</summary>
    public void RequestRematch() => AnswerRematch(accepts: true);

    public void AnswerRematch(bool accepts)
    {
        HasAgreed = accepts;
        if (ZVPhotonPlayer.LocalPlayer is var player && player) player.pStatus = accepts ? Player.Status.RematchAccepted : Player.Status.RematchRejected;
        else Log.Error("ZVGameManagerBase: Local Player is null, ignoring rematch request");
    }

    /// <summary>The first one has asked.</summary>
    protected virtual void OnRequestingRematch(KOTournamentPlayer player) { }

    /// <summary>All have agreed: the tournament begins anew in the same room.</summary>
    protected virtual void OnPlayersReadyForRematch() => CreateTournamentStageMatches();

    /// <summary>Somebody doesn't want to, or nobody has answered.</summary>
    protected virtual void OnPlayersRejectingRematch() { }

    /// <summary>A player has come further, or has gone or come back.</summary>
    protected virtual void OnPlayerStatusChanged(Player player)
    {
        // Until the next match has begun, the answers still stand.
        if (vote == Vote.Over || mLocalMatch is not { IsOver: true }) return;
        var players = PlayerManager.GetPlayersAs<KOTournamentPlayer>();
        if (players.Count != mArena._PlayersCount || players.Exists(static known => known.ToldStatus <= Player.Status.InMenu && !known.HasLeft)) return;
        var willing = players.FindAll(static known => known.ToldStatus == Player.Status.RematchAccepted && !known.IsAway);
        // One no settles it for all.
        var isRefused = players.Exists(static known => known.ToldStatus is Player.Status.RematchRejected or Player.Status.PostGamePlay || known.HasLeft);
        if (willing.Count == players.Count) OnPlayersReadyForRematch();
        else if (isRefused && (willing.Count > 0 || vote == Vote.Open)) Reject(players);
        else if (willing.Count == 0 && vote == Vote.Open) Close(Vote.None);
        else if (willing is [var asking] && vote == Vote.None) Open(asking, players);
    }

    private void Open(KOTournamentPlayer asking, List<KOTournamentPlayer> players)
    {
        vote = Vote.Open;
        mWaitCountDown = GameDataConfig.GetInt("RematchWaitDuration", 15);
        foreach (var bot in players.OfType<KOTournamentBotPlayer>()) bot.DecideRematchRequest();
        OnRequestingRematch(asking);
    }

    private void Reject(List<KOTournamentPlayer> players)
    {
        Close(Vote.Over);
        foreach (var player in players)
            if (player.IsMine && !player.HasLeft) player.pStatus = Player.Status.PostGamePlay;
    }

    private void Close(Vote outcome)
    {
        (vote, mWaitCountDown) = (outcome, 0);
        OnPlayersRejectingRematch();
        HasAgreed = false;
    }

    /// <summary>Whoever has waited in vain is where he was before. With the last one of them the question goes, in all games.</summary>
    private void CountDownVote()
    {
        if (mWaitCountDown <= 0 || (mWaitCountDown -= Clock.Delta) > 0) return;
        foreach (var player in ZVPhotonPlayer.Players)
            if (player.IsMine && player.pStatus == Player.Status.RematchAccepted) player.pStatus = Player.Status.Ended;
    }
}
