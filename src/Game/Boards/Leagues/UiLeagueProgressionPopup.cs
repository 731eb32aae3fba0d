namespace Ostrelle.Game;

/// <summary>The ladder of the leagues, with the player on it. After a promotion he climbs to his new one.</summary>
public sealed class UiLeagueProgressionPopup : GuiSingleton<UiLeagueProgressionPopup>
{
    private const string BundlePath = "leaderboard.gpak/Panel-LeagueProgressionPopup";

    private const float ClimbTime = 0.9f;
    private const float ClimbDelay = 0.7f;

    public LeagueLadder _Ladder;

    /// <summary>The player's league in large, beside the ladder of a wide window.</summary>
    public LeagueTemplate _Own;
    public Label _Winnings;

    /// <summary>The player, beside the league in which he plays.</summary>
    public SceneObject _PlayerStatus;
    public TextureWidget _ProfilePic;

    /// <summary>The player has just gone up.</summary>
    public static void ShowPopUp() => GuiManager.Open<UiLeagueProgressionPopup>(BundlePath, static popup =>
    {
        popup.Fill();
        popup.Climb();
    });

    public static void ShowLeagueNames() => GuiManager.Open<UiLeagueProgressionPopup>(BundlePath, static popup => popup.Fill());

    public void Close() => Hide(true);

    private void Climb()
    {
        var place = _PlayerStatus.Transform.LocalPosition;
        _PlayerStatus.Transform.LocalPosition = place - new Vector3(0, _Ladder._Grid.CellHeight, 0);
        var climb = MoveTween.Begin(_PlayerStatus, ClimbTime, place);
        (climb.StartDelay, climb.Ease) = (ClimbDelay, Ease.EaseInOut);
        climb.Finished.AddForNext(static _ => AudioController.PlaySFX(Sounds.Win));
    }

    private void Fill()
    {
        var height = _Ladder.Fill() * _Ladder._Grid.CellHeight;
        _PlayerStatus.Transform.LocalPosition = _PlayerStatus.Transform.LocalPosition with { Y = height };
        _Own.Show(Math.Max(1, Leagues.GetNumber(UserData.pInstance.Zone)));
        _Winnings.Text = Utilities.GetNumInUSFormat(UserData.pInstance.TotalWinningsLB);
        _ProfilePic.Texture = UserData.pPicture;
    }
}
