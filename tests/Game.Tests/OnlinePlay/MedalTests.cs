/*
 * Adds medals won per arena and kind of match, then checks when they make a bag and what is left
 * of them. The constructor loads the resources and the profile first and then steps frames until
 * MedalSystemManager is ready, because the tests call its static methods directly. Bags are asked
 * for in two ways: by state, which sums up the kinds of match that belong together, or by a single
 * kind.
 */
namespace Ostrelle.Game.Tests;

/// <summary>What medals buy, by the shipped rules: 24 of an arena's medals make a bag in the third one.</summary>
public class MedalTests : GameTest
{
    private const int Arena = 2;

    public MedalTests()
    {
        ResourceManager.Init();
        UserData.Load();
        MedalSystemManager.Init();
        // Getting ready takes frames. The limit of 100 keeps a load that never ends from hanging
        // the run.
        for (var i = 0; i < 100 && !MedalSystemManager.pIsReady; i++) Step();
    }

    /// <summary>
    /// The price is taken from the first kind, then from the second. 12 + 15 = 27: the first gives
    /// its 12, the second the other 12, and 3 stay. 11 + 12 = 23 is one short, so nothing is taken.
    /// </summary>
    [Theory]
    [InlineData("OneVsOne", GameType.OneVsOne, 11, GameType.OneVsThree, 12, false, 11, 12)]
    [InlineData("OneVsOne", GameType.OneVsOne, 12, GameType.OneVsThree, 15, true, 0, 3)]
    [InlineData("OneVsOne", GameType.OneVsOne, 14, GameType.OneVsThree, 14, true, 0, 4)]
    [InlineData("KOTournament", GameType.TwoRounds, 25, GameType.ThreeRounds, 0, true, 1, 0)]
    public void A_full_bag_is_paid_once_and_the_rest_stays(
        string state, GameType first, int wonFirst, GameType second, int wonSecond, bool isDue, int leftFirst, int leftSecond)
    {
        MedalSystemManager.AddAmountForTier(Arena, wonFirst, first);
        MedalSystemManager.AddAmountForTier(Arena, wonSecond, second);
        // IsBagDueForState only looks, so the total below is still whole. CanRewardBagForState
        // also takes the price when it says yes, which is why asking it again gives no.
        Assert.Equal(isDue, MedalSystemManager.IsBagDueForState(state, Arena));
        Assert.Equal(wonFirst + wonSecond, MedalSystemManager.GetTotalAmountWonForState(state, Arena));
        Assert.Equal(isDue, MedalSystemManager.CanRewardBagForState(state, Arena));
        Assert.False(MedalSystemManager.CanRewardBagForState(state, Arena));
        Assert.Equal((leftFirst, leftSecond), (MedalSystemManager.GetTotalAmountWonForTier(Arena, first), MedalSystemManager.GetTotalAmountWonForTier(Arena, second)));
    }

    [Fact]
    public void One_kind_of_match_can_fill_a_bag_by_itself()
    {
        MedalSystemManager.AddAmountForTier(Arena, 23, GameType.OneVsOne);
        Assert.False(MedalSystemManager.CanRewardBagForTier(Arena, GameType.OneVsOne));
        // 23 + 4 = 27, less the 24 for the bag, leaves 3.
        MedalSystemManager.AddAmountForTier(Arena, 4, GameType.OneVsOne);
        Assert.True(MedalSystemManager.CanRewardBagForTier(Arena, GameType.OneVsOne));
        Assert.Equal(3, MedalSystemManager.GetTotalAmountWonForTier(Arena, GameType.OneVsOne));
    }

    [Fact]
    public void Friends_play_for_no_bag()
    {
        // 30 medals would be enough, and they are added as OneVsOne. It is the current game type
        // that keeps them from earning a bag.
        KOTournamentManager.CurrentGameType = GameType.WithFriends;
        MedalSystemManager.AddAmountForTier(Arena, 30, GameType.OneVsOne);
        Assert.False(MedalSystemManager.CanRewardBagForState("OneVsOne", Arena));
        Assert.Equal(0, MedalSystemManager.GetAmountOnWinForMode(GameType.WithFriends, Arena));
    }

    [Fact]
    public void The_balance_never_falls_below_nothing()
    {
        MedalSystemManager.AddOrDeductCurrentAmount(3, add: true);
        MedalSystemManager.AddOrDeductCurrentAmount(5, add: false);
        Assert.Equal(0, MedalSystemManager.GetCurrentMedalCount());
    }

    /// <summary>A row that is missing would unlock for nothing, or pay nothing.</summary>
    [Fact]
    public void Every_kind_of_match_has_rules_for_every_city()
    {
        var cities = Enum.GetValues<Stage>().Where(static city => city is >= Stage.Street and <= Stage.International).ToList();
        Assert.All(Enum.GetValues<GameType>(), game => Assert.All(cities, city =>
        {
            Assert.True(MedalSystemManager.GetRequiredAmountToUnlockBagForTier((int)city, game) > 0);
            // Compares two truths: the first city must need no medals to unlock, and each later
            // one must need some.
            Assert.Equal(city > Stage.Street, MedalSystemManager.GetTotalAmountToUnlockTier((int)city, game) > 0);
            Assert.Equal(game != GameType.WithFriends, MedalSystemManager.GetAmountOnWinForMode(game, (int)city) > MedalSystemManager.GetAmountOnLoseForMode(game, (int)city));
        }));
    }
}
