using System.Globalization;
using System.Text.Json;

namespace Ostrelle.Game;

/// <summary>The prize of a week's event, which the player collects on its own screen.</summary>
public sealed partial class UserNotifyTournamentRewards
{
    private const string EntryKey = "PlayerRankEntry";
    private const string PrizeScreen = "pftournamentreward.gpak/Panel - TournamentWeeklyRewards";

    /// <summary>Asking again would only fail again.</summary>
    private static bool mIsScreenMissing;

    /// <summary>The player's own entry of last week, for the screen of the prize.</summary>
    public static List<LBEntry> pLeaders { get; private set; } = [];

    private static bool CanShowPrize => !mIsScreenMissing && ReadEntry() is not null;

    /// <param name="pay">Gives the player the prize, unless he has got it already.</param>
    public static void CollectPrize(ServerAwards prize, Action pay)
    {
        WaitingAwards.Collect(prize, pay);
        if (!WaitingAwards.All.Exists(static award => award.rewardName == AwardCategory.TournamentAward)) Preferences.Delete(EntryKey);
    }

    /// <summary>Score and rank are those of the prize.</summary>
    private static void ShowPrize(ServerAwards prize)
    {
        pLeaders = [ReadEntry()];
        (pLeaders[0].score, pLeaders[0].rank) = (prize.score, prize.rank);
        GuiManager.Open<UiTournamentRewards>(
            PrizeScreen, screen => screen.SetReward(prize), GuiManager.Instance._StatePanels.Object, onFailed: static () => mIsScreenMissing = true);
    }

    private void OnWinners(WebServiceEvent inEvent, string inData, object inUserData)
    {
        if (inEvent != WebServiceEvent.COMPLETE) return;
        try
        {
            if (Json.ReadList<LBEntry>(inData).Find(static entry => entry.member == UserData.GetPlayerID()) is not { } own) return;
            pLeaders = [own];
            var about = own.member_data ?? new MemberData();
            Preferences.Set(EntryKey, string.Join('|', own.score, own.rank, own.member, about.goals, about.country, about.name?.Replace('|', ' '), about.picUrl));
            // A prize that has come before it can be shown now.
            if (this && Status == TournamentNotifyStatus.NONE) TellNews();
        }
        catch (JsonException e)
        {
            ZVDebug.LogException($"Exception : Failed to load leaderboard data : {e.Message}");
        }
    }

    private static LBEntry ReadEntry() =>
        Preferences.GetText(EntryKey).Split('|') is [_, _, var member, var goals, var country, var name, .. var picture] && picture.Length > 0
            ? new()
            {
                member = member,
                member_data = new MemberData { goals = ToNumber(goals), country = country, name = name, picUrl = string.Join('|', picture) },
            }
            : null;

    private static int ToNumber(string text) => int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : 0;
}
