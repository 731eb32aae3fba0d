using System.Globalization;

namespace Ostrelle.Game;

/// <summary>
/// The awards that the service has handed out and the player hasn't collected, the oldest first. The service forgets them some day, so they
/// lie in the profile. An older game reads the same records.
/// </summary>
public static class WaitingAwards
{
    private const string Key = "WaitingAwards";

    /// <summary>A list of its own for each who asks.</summary>
    public static List<ServerAwards> All =>
        UserData.HasKey(Key) ? UserData.pInstance.GetCustomData<List<ServerAwards>>(Key)?.FindAll(static award => !IsCollected(award)) ?? [] : [];

    /// <summary>Until he has collected them the service hands out the same ones again and again.</summary>
    public static void Add(IEnumerable<ServerAwards> arrived)
    {
        var waiting = All;
        var news = arrived.Where(award => !IsCollected(award) && !waiting.Exists(known => Name(known) is { } name && name == Name(award))).ToList();
        if (news.Count > 0) UserData.pInstance.SaveObject(Key, waiting.Concat(news).ToList());
    }

    /// <summary>Gives the player what is in an award, once. What he has then, that he has got it and that it no longer waits reach the disk together.</summary>
    public static void Collect(ServerAwards award, Action grant)
    {
        var rest = All;
        if (!rest.Remove(award)) return;
        new Purchase(Money.Cash, price: 0, () =>
        {
            UserData.AddData(Key, rest);
            grant();
        }, Name(award)).Pay();
    }

    /// <summary>Once all of this lay on the device. It belongs to the profile that lies there, and to no other one that comes later.</summary>
    internal static void TakeFromDevice()
    {
        const string settled = "SettledAwards", prize = AwardCategory.TournamentAward, bag = "LeagueRewardBag";
        foreach (var id in Preferences.GetText(settled).Split('\n', StringSplitOptions.RemoveEmptyEntries))
            new Purchase(Money.Cash, price: 0, static () => { }, Name(new() { id = id })).Pay();
        if (Preferences.GetText(prize).Split('|') is [var type, var value, var score, var rank, ..])
            Add([new() { rewardName = prize, rewardsType = type, rewardsValue = ToNumber(value), score = ToNumber(score), rank = ToNumber(rank) }]);
        if (Preferences.Has(bag))
            Add([new() { rewardName = AwardCategory.LeagueReward, rewardsType = Preferences.GetText(bag), Zone = UserData.pInstance.Zone }]);
        foreach (var key in (ReadOnlySpan<string>)[settled, prize, bag]) Preferences.Delete(key);

        static int ToNumber(string text) => int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : 0;
    }

    private static bool IsCollected(ServerAwards award) => Name(award) is { } name && Purchase.IsSettled(name);

    /// <summary>By which the profile remembers that it was collected; none for an award that has no id.</summary>
    private static string Name(ServerAwards award) => string.IsNullOrEmpty(award.id) ? null : "Award-" + award.id;
}
