using System.Globalization;
using System.Text.Json;

namespace Ostrelle.Game;

/// <summary>The prize of last week's event. It stays on the device until the player collects it on its own screen.</summary>
public sealed partial class UserNotifyTournamentRewards
{
    private const string PrizeKey = AwardCategory.TournamentAward;
    private const string EntryKey = "PlayerRankEntry";
    private const string PrizeScreen = "pftournamentreward.gpak/Panel - TournamentWeeklyRewards";

    /// <summary>Asking again would only fail again.</summary>
    private static bool mIsScreenMissing;

    /// <summary>The player's own entry of last week, for the screen of the prize.</summary>
    public static List<LBEntry> pLeaders { get; private set; } = [];

    private static bool HasPrize => Preferences.Has(PrizeKey) && !mIsScreenMissing && ReadEntry() is not null;

    private static void KeepPrize(ServerAwards award)
    {
        Preferences.Set(PrizeKey, $"{award.rewardsType}|{award.rewardsValue}|{award.score}|{award.rank}");
        Preferences.Save();
    }

    /// <returns>False when it has been collected already.</returns>
    public static bool ForgetPrize()
    {
        var hadPrize = Preferences.Has(PrizeKey);
        Preferences.Delete(PrizeKey);
        Preferences.Delete(EntryKey);
        return hadPrize;
    }

    private static void ShowPrize()
    {
        pLeaders = [ReadEntry()];
        GuiManager.Open<UiTournamentRewards>(
            PrizeScreen,
            static screen => screen.SetReward(Preferences.GetText(PrizeKey)),
            GuiManager.Instance._StatePanels.Object,
            onFailed: static () => mIsScreenMissing = true);
    }

    private static void OnWinners(WebServiceEvent inEvent, string inData, object inUserData)
    {
        if (inEvent != WebServiceEvent.COMPLETE) return;
        try
        {
            if (Json.ReadList<LBEntry>(inData).Find(static entry => entry.member == UserData.GetPlayerID()) is not { } own) return;
            pLeaders = [own];
            var about = own.member_data ?? new MemberData();
            Preferences.Set(EntryKey, string.Join('|', own.score, own.rank, own.member, about.goals, about.country, about.name?.Replace('|', ' '), about.picUrl));
        }
        catch (JsonException e)
        {
            ZVDebug.LogException($"Exception : Failed to load leaderboard data : {e.Message}");
        }
    }

    /// <summary>Score and rank are those of the prize.</summary>
    private static LBEntry ReadEntry()
    {
        if (Preferences.GetText(EntryKey).Split('|') is not [_, _, var member, var goals, var country, var name, .. var picture] || picture.Length == 0) return null;
        var entry = new LBEntry
        {
            member = member,
            member_data = new MemberData { goals = ToNumber(goals), country = country, name = name, picUrl = string.Join('|', picture) },
        };
        if (Preferences.GetText(PrizeKey).Split('|') is [_, _, var score, var rank, ..]) (entry.score, entry.rank) = (ToNumber(score), ToNumber(rank));
        return entry;
    }

    private static int ToNumber(string text) => int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : 0;
}
