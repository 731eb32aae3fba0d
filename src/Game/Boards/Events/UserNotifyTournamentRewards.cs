using System.Collections;
using System.Text.Json;

namespace Ostrelle.Game;

public enum TournamentNotifyStatus
{
    NONE, LOADING, LOADED, SHOWING,
}

/// <summary>
/// Brings what the service has for the player: grants and messages of the team, the week's result in his league, the prize
/// of last week's event. One popup follows the other, and each award waits until he has collected it.
/// </summary>
public sealed partial class UserNotifyTournamentRewards : UserNotify
{
    private const string Board = "ostrelle_special_mission_lb_overall";

    public TournamentNotifyStatus Status { get; private set; }

    /// <summary>The next one that can be shown now.</summary>
    private static ServerAwards Next => WaitingAwards.All.Find(static award => award.rewardName != AwardCategory.TournamentAward || CanShowPrize);

    /// <summary>Whatever was shown has gone, its way out included.</summary>
    private static bool IsScreenEmpty =>
        IsScreenFree && !GuiManager.pProcessing && !GuiManager.Instance.Popup.Object.Active && !GuiManager.Instance._VideoRewardPopupPanel.Object.Active
        && !UIBagController.pIsBagShowing && !UiLeagueResultsPopup.HasInstance() && !UiLeagueProgressionPopup.HasInstance() && !UiTournamentRewards.HasInstance();

    /// <summary>Asks the service in the background; what it answers is shown when this kind's turn comes next.</summary>
    public override void Load()
    {
        if (!ConnectivityMonitor.pIsInternetAvailable || Status != TournamentNotifyStatus.NONE || ZVUI.pCurrentExclusiveUI) return;
        Status = TournamentNotifyStatus.LOADING;
        WSLeague.GetLastWeekWinners(OnWinners, Board, null);
        WebService.RequestAwardStatus(OnAwards, null);
    }

    public override bool IsNews => true;

    public override bool IsReady() => Status == TournamentNotifyStatus.LOADED;

    public override bool CanShow() => IsReady();

    public override void Show()
    {
        Status = TournamentNotifyStatus.SHOWING;
        StartRoutine(Present());
    }

    /// <summary>What has come too late for its turn waits for the next one and holds nobody up.</summary>
    public override bool IsDone() => Status is TournamentNotifyStatus.NONE or TournamentNotifyStatus.LOADED;

    /// <summary>The answer is to be there when the main menu opens, or as soon as there is a connection.</summary>
    protected override void OnBegin() => StartRoutine(AskAtLogin());

    private IEnumerator AskAtLogin()
    {
        yield return Wait.Until(static () => UserData.pLoggedIn);
        WaitingAwards.TakeFromDevice();
        for (Load(); Status == TournamentNotifyStatus.NONE; Load()) yield return null;
    }

    private void OnAwards(WebServiceEvent inEvent, string inData, object inUserData)
    {
        if (!this || inEvent is not (WebServiceEvent.COMPLETE or WebServiceEvent.ERROR)) return;
        if (inEvent == WebServiceEvent.COMPLETE) Read(inData);
        TellNews();
    }

    private void TellNews()
    {
        LookForNext();
        if (IsReady()) UserNotifyManager.CheckSoon(this);
    }

    private void LookForNext() => Status = Next is null ? TournamentNotifyStatus.NONE : TournamentNotifyStatus.LOADED;

    private static void Read(string data)
    {
        try
        {
            WaitingAwards.Add(Json.ReadList<ServerAwards>(data.StartsWith('[') ? data : $"[{data}]"));
        }
        catch (JsonException e)
        {
            ZVDebug.LogError($"Failed to parse the awards, the user gets none: {e.Message}", Mask.UserNotify);
        }
    }

    /// <summary>Who leaves the main menu in between, or doesn't collect an award, gets that and the rest when he comes back.</summary>
    private IEnumerator Present()
    {
        while (UserNotifyManager.pCanShowPopups && Next is { } award)
        {
            Give(award);
            yield return Wait.Until(static () => IsScreenEmpty);
            if (WaitingAwards.All.Contains(award)) break;
        }
        LookForNext();
    }

    private static void Give(ServerAwards award)
    {
        switch (award.rewardName)
        {
            case AwardCategory.ServerAward: WaitingAwards.Collect(award, () => Grant(award)); break;
            case AwardCategory.TournamentAward: ShowPrize(award); break;
            case AwardCategory.ServerMessage: WaitingAwards.Collect(award, () => Tell(award.rewardsType)); break;
            case AwardCategory.LeagueReward: UiLeagueResultsPopup.ShowLeagueResults(award); break;
            default: WaitingAwards.Collect(award, static () => { }); break;
        }
    }

    private static void Tell(string type)
    {
        var (title, message) = type switch
        {
            ServerAwardType.Kick => ("server_kick_title", "server_kick_msg"),
            ServerAwardType.Ban => ("server_kick_title", "server_ban_msg"),
            ServerAwardType.Unban => ("server_unban_title", "server_unban_msg"),
            _ => (null, null),
        };
        if (title is null) ZVDebug.LogError("Invalid type of reward : " + type, Mask.UserNotify);
        else ShowMessage(Localization.Get(title), Localization.Get(message));
    }

    private static void ShowMessage(string title, string message) =>
        GuiManager.Instance.Popup.ShowPanel(new PopupData { title = title, message = message, showOk = true }, localize: false);
}
