/*
 * OnTabChanege turns the chosen tab into figures, taking the overall ones from the bot's stats if
 * there are any and otherwise from mPlayer. It then decides which group or placeholder is visible,
 * and StatsData.Show writes the labels and moves the ring.
 */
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

        /// <summary>Closes with the share of matches that he has won.</summary>
        public SpriteWidget _WinRing;

        public void Show(ProfileStats stats)
        {
            _MatchesPlayed.Text = Utilities.GetNumInUSFormat(stats.Played);
            _MatchesWon.Text = Utilities.GetNumInUSFormat(stats.Won);
            _WinPercentage.Text = stats.WinPercentage.ToString(CultureInfo.InvariantCulture) + "%";
            // The ring takes a share from 0 to 1, made from the rounded percentage so that it
            // agrees with the label: 2 wins in 3 matches give 66 and 0.66.
            FillTween.Begin(_WinRing.Object, 0.6f, stats.WinPercentage / 100f);
            _WinStreak.Text = stats.Streak.ToString(CultureInfo.InvariantCulture);
        }
    }

    /// <summary>
    /// ProfileStats has neither goals nor medals, so Show leaves these two labels alone and
    /// OnTabChanege fills them.
    /// </summary>
    public sealed class OverallData : StatsData
    {
        public Label _TotalGoals;
        public Label _TotalMedalsWon;
    }

    /// <summary>The tabs and what they switch.</summary>
    public SceneObject _Matches;

    /// <summary>In their place until the first match.</summary>
    public SceneObject _Beginner;
    public SceneObject _OverAllGroup;
    public SceneObject _ModeStatGroup;

    /// <summary>In place of noughts.</summary>
    public SceneObject _Newcomer;
    public OverallData _OverallData = new();
    public StatsData _ModeData = new();
    public CheckBox _OverAll;
    public CheckBox _Global;
    public CheckBox _Tournament;
    public CheckBox _VsFriends;

    public void OnTabChanege()
    {
        // Null stands for the overall figures, and is also the result when none of these three
        // boxes is ticked.
        var mode = _Global.Value ? States.OneVsOne : _Tournament.Value ? States.KOTournament : _VsFriends.Value ? States.ChallengeFriends : null;
        var overall = mBotProfileStats is { } bot ? new ProfileStats(bot.TotalMatchesPlayed, bot.TotalMatchesWon, bot.WinningStreak) : ProfileStats.Overall(mPlayer);
        var stats = mode is null ? overall : ProfileStats.Of(mPlayer, mode);
        var goals = mBotProfileStats?.TotalGoals ?? mPlayer.TotalGoals;
        // Judged by the overall figures whatever the tab, so that somebody with 10 matches but no
        // tournament keeps the tabs and sees _Newcomer only under the tournaments.
        var isBeginner = overall.Played == 0 && goals == 0;
        // Goals aren't split by mode, so they count only for the overall tab: 3 goals and no
        // matches show that group, but no group of a mode.
        var hasPlayed = stats.Played > 0 || (mode is null && goals > 0);
        _Matches.SetActive(!isBeginner);
        _Beginner.SetActive(isBeginner);
        _OverAllGroup.SetActive(hasPlayed && mode is null);
        _ModeStatGroup.SetActive(hasPlayed && mode is not null);
        _Newcomer.SetActive(!hasPlayed);
        (mode is null ? _OverallData : _ModeData).Show(stats);
        _OverallData._TotalGoals.Text = Utilities.GetNumInUSFormat(goals);
        _OverallData._TotalMedalsWon.Text = Localization.Number(mBotProfileStats?.TotalMedalsWon ?? mPlayer.TotalMedals);
    }
}
