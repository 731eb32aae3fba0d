using System.Globalization;

namespace Ostrelle.Game;

/// <summary>The tabs with the figures of the player's online matches.</summary>
public sealed partial class UiProfile
{
    public class StatsData
    {
        public Label _MatchesPlayed;
        public Label _MatchesWon;
        public Label _WinPercentage;
        public Label _WinStreak;

        public void Show(ProfileStats stats)
        {
            _MatchesPlayed.Text = Utilities.GetNumInUSFormat(stats.Played);
            _MatchesWon.Text = Utilities.GetNumInUSFormat(stats.Won);
            _WinPercentage.Text = stats.WinPercentage.ToString(CultureInfo.InvariantCulture) + "%";
            _WinStreak.Text = stats.Streak.ToString(CultureInfo.InvariantCulture);
        }
    }

    public sealed class OverallData : StatsData
    {
        public Label _TotalGoals;
        public Label _TotalMedalsWon;
    }

    public SceneObject _OverAllGroup;
    public SceneObject _ModeStatGroup;
    public OverallData _OverallData = new();
    public StatsData _ModeData = new();
    public CheckBox _OverAll;
    public CheckBox _Global;
    public CheckBox _Tournament;
    public CheckBox _VsFriends;

    public void OnTabChanege()
    {
        var mode = _Global.Value ? States.OneVsOne : _Tournament.Value ? States.KOTournament : _VsFriends.Value ? States.ChallengeFriends : null;
        _OverAllGroup.SetActive(mode is null);
        _ModeStatGroup.SetActive(mode is not null);
        if (mode is null) SetOverAllStats();
        else _ModeData.Show(ProfileStats.Of(mPlayer, mode));
    }

    private void SetOverAllStats()
    {
        _OverallData.Show(mBotProfileStats is { } bot ? new ProfileStats(bot.TotalMatchesPlayed, bot.TotalMatchesWon, bot.WinningStreak) : ProfileStats.Overall(mPlayer));
        _OverallData._TotalGoals.Text = Utilities.GetNumInUSFormat(mBotProfileStats?.TotalGoals ?? mPlayer.TotalGoals);
        _OverallData._TotalMedalsWon.Text = (mBotProfileStats?.TotalMedalsWon ?? mPlayer.TotalMedals).ToString(CultureInfo.InvariantCulture);
    }
}
