using static Ostrelle.Game.Player.Status;

namespace Ostrelle.Game;

/// <summary>The match of one group in one stage of a tournament. It leads on the players whom this game looks after.</summary>
public abstract class ZVKOTournamentStageMatch : ZVMatch
{
    public TournamentStages pStage { get; init; }

    /// <summary>Counted from 1 within the stage.</summary>
    public int pGroupId { get; init; }

    /// <summary>More points than anybody can have by the end of this period.</summary>
    protected abstract int MostPoints { get; }

    public override void AddPlayersToMatch(Player player)
    {
        if (player is ZVKOTournamentPlayer seated && seated.ToldGroup != pGroupId)
        {
            ZVDebug.LogError($"Adding player with group id{seated.ToldGroup}\tto wrong group {pGroupId}");
            return;
        }
        base.AddPlayersToMatch(player);
    }

    public override void OnUpdate()
    {
        if (!ZVPhotonPlayer.CanReachRoom) return;
        for (var i = 0; i < mPlayers.Count; i++)
            if (mPlayers[i] is KOTournamentPlayer { IsMine: true, HasLeft: false } player) LeadOn(player);
    }

    /// <summary>All are there, and this player can do no more: the next step is up to the others.</summary>
    public bool KeepsWaiting(Player player) => IsFull && !IsOver && GetStatus() != Status.Started && FindStep(player) is null;

    /// <summary>Some of the room's properties have changed.</summary>
    public virtual void OnRoomPropertiesUpdated(Dictionary<string, object> properties) { }

    /// <summary>Who leads, or is level, loses nothing because his line breaks over the final whistle: he has as long to come back as always.</summary>
    protected override bool IsAwaited(Player player) => base.IsAwaited(player) || player.IsAway && FindBest().Contains(player);

    /// <summary>He may have led, but he doesn't come back any more.</summary>
    protected abstract bool IsLost(Player player);

    /// <summary>Several are tied.</summary>
    protected override void IdentifyWinner()
    {
        var best = FindBest();
        if (best.Count == 0) return;
        if (best is [var winner]) SetWinner(winner);
        mScoreTiedPlayers.Clear();
        if (best.Count > 1) mScoreTiedPlayers.AddRange(best);
    }

    protected override void OnMatchEnded()
    {
        base.OnMatchEnded();
        if (HasLocalPlayer) PowerupManager.Deinitialize();
    }

    /// <summary>Those with the most points. Who tells of a score that nobody can shoot has lost.</summary>
    private List<Player> FindBest()
    {
        var candidates = Playing.FindAll(player => player.ToldScore <= MostPoints && !IsLost(player));
        return candidates.FindAll(player => candidates.TrueForAll(other => other.ToldScore <= player.ToldScore));
    }

    private void LeadOn(KOTournamentPlayer player)
    {
        if (FindStep(player) is not { } step) return;
        if (step == WaitingGamePlaySetup) player.TakeSeat();
        else if (step != Exited && step > player.MayReach) return;
        else if (step == Ended) player.End();
        else player.pStatus = step;
    }

    /// <summary>
    /// What comes next for a player. It follows from how things stand, so whoever comes back after a broken connection, or
    /// takes over the bots from a master who has gone, just goes on.
    /// </summary>
    private Player.Status? FindStep(Player player)
    {
        // The others may have begun their extra time before he hears that there is one.
        if (mScoreTiedPlayers.Count > 0 && !IsTied(player)) return Exited;
        // Whoever has ended an earlier period begins this one like all others.
        var status = player.pStatus >= Ended && GetStatus() < Status.Started ? None : Reached(player, player.pStatus);
        return GetStatus() switch
        {
            Status.WaitingForPlayers when status < WaitingGamePlaySetup => WaitingGamePlaySetup,
            Status.WaitingForPlayers when status < GamePlaySetupDone => GamePlaySetupDone,
            Status.PlayersReadyForMatch when status < EnteringGamePlay => EnteringGamePlay,
            Status.BeginningMatch when status < ReadyToPlay => ReadyToPlay,
            Status.PlayersReadyToPlay when status < PlayerCountDownDone => PlayerCountDownDone,
            Status.Started when status < StartedPlaying => StartedPlaying,
            Status.Started when status < Ended => Ended,
            Status.Tied when status >= Ended => GamePlaySetupDone,
            _ => null,
        };
    }
}
