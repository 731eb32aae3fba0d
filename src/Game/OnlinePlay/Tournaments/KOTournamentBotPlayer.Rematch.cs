namespace Ostrelle.Game;

/// <summary>After the match a bot may ask for another one, answers those who ask, or leaves.</summary>
public sealed partial class KOTournamentBotPlayer
{
    /// <summary>Who wants to leave goes first: with one of three opponents gone, the player would be asked in vain.</summary>
    private const float TimeForLeavers = 1.5f;

    private int? mMaxRematchAccept;

    /// <summary>What the bot will do, and when by the game's clock; every game knows it, whoever is master then does it.</summary>
    private (float Time, Action Act)? plan;

    /// <summary>The results have been shown.</summary>
    public void RequestRematchOrLeaveRoom()
    {
        if (KOTournamentManager.Mode != StageManager.Mode.PvP || BasicsTutorialFlowManager.IsLeading || !BasicsTutorialFlowManager.IsFirstMatchOver) return;
        if (Chance.Value > 0.5f) PlanTo(AskForRematch, DrawPause() + TimeForLeavers);
        else PlanTo(LeaveOthersAlone, DrawPause());
    }

    /// <summary>Somebody wants to play again.</summary>
    public void DecideRematchRequest() => PlanTo(AnswerRematch, MultiplayerBotManager.pInstance.GetBotRematchDuration);

    protected override void OnStatusChanged()
    {
        base.OnStatusChanged();
        if (ToldStatus == Status.PostGamePlay) PlanTo(DisconnectPermanently, DrawPause());
        else if (ToldStatus == Status.InitCompleted) plan = null;
    }

    /// <summary>Two people may want to play again, and would lack him.</summary>
    private static bool HasCompany => PlayerManager.Players.Count(static player => !player.IsBot && !player.HasLeft && !player.IsAway) > 1;

    private static float DrawPause() => GameDataConfig.GetIntArray("BotDisconnectTime", [12, 4, 6]) is [_, var min, var max, ..] ? Chance.Range(min, max) : 0;

    private void PlanTo(Action act, float pause) => plan = (Clock.Time + pause, act);

    private void AnswerWhenDue()
    {
        if (plan is not { } due || Clock.Time < due.Time) return;
        plan = null;
        due.Act();
    }

    private void LeaveOthersAlone()
    {
        if (HasCompany) PlanTo(LeaveOthersAlone, DrawPause());
        else DisconnectPermanently();
    }

    private void AskForRematch()
    {
        if (pStatus == Status.Ended) pStatus = Status.RematchAccepted;
    }

    private void AnswerRematch()
    {
        if (pStatus != Status.Ended) return;
        mMaxRematchAccept ??= MultiplayerBotManager.pInstance.GetBotMaxRematchAllowed;
        if (HasCompany || mMaxRematchAccept-- > 0) pStatus = Status.RematchAccepted;
        else
        {
            pStatus = Status.RematchRejected;
            PlanTo(DisconnectPermanently, DrawPause());
        }
    }
}
