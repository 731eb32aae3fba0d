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

    /// <summary>What he has won in his league; nothing yet in the one to which he climbs.</summary>
    public SceneObject _Week;

    /// <summary>Seen when he has arrived.</summary>
    public SceneObject _Feast;
    public Label _Title;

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
        _Title.Text = Localization.Get("league_promoted");
        _Week.SetActive(false);
        var place = _PlayerStatus.Transform.LocalPosition;
        _PlayerStatus.Transform.LocalPosition = place - new Vector3(0, _Ladder._Grid.CellHeight, 0);
        var climb = MoveTween.Begin(_PlayerStatus, ClimbTime, place);
        (climb.StartDelay, climb.Ease) = (ClimbDelay, Ease.EaseInOut);
        climb.Finished.AddForNext(_ =>
        {
            _Feast.SetActive(true);
            AudioController.PlaySFX(Sounds.Win);
        });
    }

    private void Fill()
    {
        var height = _Ladder.Fill() * _Ladder._Grid.CellHeight;
        _PlayerStatus.Transform.LocalPosition = _PlayerStatus.Transform.LocalPosition with { Y = height };
        _Own.Show(Leagues.Own);
        _Winnings.Text = Utilities.GetNumInUSFormat(UserData.pInstance.TotalWinningsLB);
        _ProfilePic.Texture = UserData.pPicture;
    }
}
