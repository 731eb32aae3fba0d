/*
 * Reads a reward from its text, grants it once and shows it in a list row, then compares the
 * player's balances and articles. The row is filled twice, which must not pay again. The player
 * starts with 100 soft and 10 hard currency.
 */
namespace Ostrelle.Game.Tests;

public sealed class ItemListTests : EconomyTest
{
    /// <summary>A row may be filled again, as after a visit to the shop.</summary>
    [Theory]
    [InlineData(ItemListType.CROWNS, "30", "30", 130, 10, 0)]
    [InlineData(ItemListType.CASH, "5", "5", 100, 15, 0)]
    [InlineData(ItemListType.VIDEO, "2", "", 100, 10, 0)]
    [InlineData(ItemListType.EQUIPMENT, "comet/nothing/orbit", "3", 100, 10, 2)]
    public void A_reward_is_the_players_once(ItemListType kind, string text, string shown, int soft, int hard, int articles)
    {
        var row = new SceneObject("Row", null, widget: true);
        var slot = row.Add<ItemListSlot>(s => (s.quantityLabel, s.typeSprite) = (row.Add<Label>(), row.Add<SpriteWidget>()));
        List<Prize> prizes = [.. CollectibleRewards.Read([new() { _RewardType = kind, _Reward = text }])];
        prizes.ForEach(static prize => prize.Grant());
        for (var i = 0; i < 2; i++) slot.SetData(Assert.Single(Prize.AddUp(prizes)));
        // For equipment the row counts all three ids in the text, though only comet and orbit
        // reach the player; "nothing" is not found and leaves one log entry.
        Assert.Equal(shown, slot.quantityLabel.Text);
        Assert.Equal((soft, hard, soft - 100), (Player.SoftCurrency, Player.HardCurrency, Player.TotalSCWinningsMisc));
        Assert.Equal(articles, Data.Persistent._Articles.Count(static a => a._ArticleType == "ball"));
        Assert.Equal(articles, new[] { "comet", "orbit", "nothing" }.Sum(id => Player.GetOwnedItemCount(id)));
        Assert.Equal(articles > 0 ? 1 : 0, Logged.Count(static l => l.Text.StartsWith("couldn't find the Equipment")));
    }
}
