using System.Collections;
using System.Text.Json;

namespace Ostrelle.Game;

public enum TournamentNotifyStatus
{
    NONE, LOADING, LOADED, SHOWING,
}

/// <summary>
/// Brings what the service has for the player: grants and messages of the team, the week's result in his league, the prize
/// of last week's event. One popup follows the other, and an award counts as given when its own begins.
/// </summary>
public sealed partial class UserNotifyTournamentRewards : UserNotify
{
    private const string Board = "ostrelle_special_mission_lb_overall";
    private const string AwardsKey = "WaitingAwards";

    /// <summary>What has come and not been shown. The service hands it out for a day, so it waits in the profile.</summary>
    private static List<ServerAwards> mServerAwards
    {
        get => UserData.HasKey(AwardsKey) ? UserData.pInstance.GetCustomData<List<ServerAwards>>(AwardsKey) ?? [] : [];
        set => UserData.pInstance.SaveObject(AwardsKey, value);
    }

    public TournamentNotifyStatus Status { get; private set; }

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

    /// <summary>The answer is to be there when the main menu opens.</summary>
    protected override void OnBegin() => StartRoutine(AskAtLogin());

    private IEnumerator AskAtLogin()
    {
        yield return Wait.Until(static () => UserData.pLoggedIn);
        Load();
    }

    private void OnAwards(WebServiceEvent inEvent, string inData, object inUserData)
    {
        if (!this || inEvent is not (WebServiceEvent.COMPLETE or WebServiceEvent.ERROR)) return;
        if (inEvent == WebServiceEvent.COMPLETE) Read(inData);
        Status = mServerAwards.Count > 0 || HasPrize || UiLeagueResultsPopup.HasBag ? TournamentNotifyStatus.LOADED : TournamentNotifyStatus.NONE;
        if (IsReady()) UserNotifyManager.CheckSoon();
    }

    private void Read(string data)
    {
        try
        {
            var arrived = Json.ReadList<ServerAwards>(data.StartsWith('[') ? data : $"[{data}]");
            if (arrived.Count > 0)
                mServerAwards = [.. mServerAwards.Concat(arrived).DistinctBy(static award => string.IsNullOrEmpty(award.id) ? award : (object)award.id)];
        }
        catch (JsonException e)
        {
            ZVDebug.LogError($"Failed to parse the awards, the user gets none: {e.Message}", Mask.UserNotify);
        }
    }

    /// <summary>Who leaves the main menu in between gets the rest when he comes back.</summary>
    private IEnumerator Present()
    {
        while (UserNotifyManager.pCanShowPopups && mServerAwards is [var award, .. var rest])
        {
            mServerAwards = rest;
            if (!award.Settle()) continue;
            Give(award);
            yield return Wait.Until(static () => IsScreenEmpty);
        }
        if (UserNotifyManager.pCanShowPopups && UiLeagueResultsPopup.HasBag)
        {
            UiLeagueResultsPopup.OpenBag();
            yield return Wait.Until(static () => IsScreenEmpty);
        }
        if (UserNotifyManager.pCanShowPopups && HasPrize)
        {
            ShowPrize();
            yield return Wait.Until(static () => IsScreenEmpty);
        }
        Status = mServerAwards.Count > 0 ? TournamentNotifyStatus.LOADED : TournamentNotifyStatus.NONE;
    }

    private static void Give(ServerAwards award)
    {
        switch (award.rewardName)
        {
            case AwardCategory.ServerAward: Grant(award); break;
            case AwardCategory.TournamentAward: KeepPrize(award); break;
            case AwardCategory.ServerMessage: Tell(award.rewardsType); break;
            case AwardCategory.LeagueReward: UiLeagueResultsPopup.ShowLeagueResults(award); break;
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
