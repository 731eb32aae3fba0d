namespace Ostrelle.Game;

/// <summary>How a week ended: the player's rank, and his league with the next one.</summary>
public sealed class UiLeaguePromotion : BaseBehaviour
{
    public Label _Rank;
    public Label _Winnings;
    public SpriteWidget _CurrentTrophy;
    public Label _CurrentLeague;
    [Optional] public SpriteWidget _RewardingTrophy;
    [Optional] public Label _RewardingLeague;
    [Optional] public TextureWidget _Bag;

    /// <summary>The table with which the week ended.</summary>
    [Optional] public LastLeagueWeek _Table;

    /// <summary>Where his mood depends on his place.</summary>
    [Optional] public WholePlayer _Player;

    /// <summary>Out of his league, in the week that begins.</summary>
    [Optional] public WayUp _WayUp;

    /// <param name="league">The one in which he played.</param>
    public void UpdateInfo(ServerAwards reward, int league)
    {
        _Rank.Text = "#" + reward.rank;
        _Winnings.Text = Localization.Number(reward.score);
        Show(league, _CurrentTrophy, _CurrentLeague);
        if (_RewardingTrophy) Show(league + 1, _RewardingTrophy, _RewardingLeague);
        if (_Table) _Table.pResult = reward;
        if (_WayUp) _WayUp.Show(league, WeeklyLeague.pWinnings);
        if (_Bag) ResourceManager.Show($"bagicons.gpak/Bag-{reward.rewardsType}", _Bag);
    }

    private static void Show(int league, SpriteWidget shield, Label name) =>
        (shield.SpriteName, name.Text) = (Leagues.GetShield(league), Localization.Get(Leagues.GetNameKey(league)).InCapitals());
}
