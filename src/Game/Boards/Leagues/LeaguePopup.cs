namespace Ostrelle.Game;

/// <summary>All leagues with what leads out of each, and the player beside his own.</summary>
public sealed class LeaguePopup : GuiSingleton<LeaguePopup>
{
    private const string BundlePath = "leaderboard.gpak/Panel-LeaguePopup";

    public LeagueLadder _Ladder;

    /// <summary>The player's league in large, beside the ladder of a wide window.</summary>
    public LeagueTemplate _Own;
    public Label _Winnings;
    public SceneObject _PlayerStatus;
    public TextureWidget _ProfilePic;

    public static void ShowLeagueNames() => GuiManager.Open<LeaguePopup>(BundlePath, static popup => popup.Fill());

    public void Close() => Hide(true);

    private void Fill()
    {
        var height = _Ladder.Fill() * _Ladder._Grid.CellHeight;
        _PlayerStatus.Transform.LocalPosition = _PlayerStatus.Transform.LocalPosition with { Y = height };
        _Own.Show(Leagues.Own);
        _Winnings.Text = Utilities.GetNumInUSFormat(WeeklyLeague.pWinnings);
        _ProfilePic.Texture = UserData.pPicture;
    }
}
