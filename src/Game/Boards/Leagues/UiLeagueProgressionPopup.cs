namespace Ostrelle.Game;

/// <summary>The feast of a promotion: the player climbs from the league that he leaves to his new one.</summary>
public sealed class UiLeagueProgressionPopup : GuiSingleton<UiLeagueProgressionPopup>
{
    private const string BundlePath = "leaderboard.gpak/Panel-LeagueProgressionPopup";

    private const float ClimbTime = 0.6f;
    private const float ClimbDelay = 0.5f;

    public LeagueLadder _Ladder;

    /// <summary>The new league in large. It lands when he has arrived.</summary>
    public LeagueTemplate _Own;

    /// <summary>The player, on the league in which he plays.</summary>
    public SceneObject _PlayerStatus;
    public TextureWidget _ProfilePic;

    public static void ShowPopUp() => GuiManager.Open<UiLeagueProgressionPopup>(BundlePath, static popup => popup.Climb());

    public void Close() => Hide(true);

    private void Climb()
    {
        _Own.Show(Leagues.Own);
        _ProfilePic.Texture = UserData.pPicture;
        var step = _Ladder._Grid.CellWidth;
        var place = new Vector3(_Ladder.Fill() * step, 0, 0);
        _PlayerStatus.Transform.LocalPosition = place - new Vector3(step, 0, 0);
        var climb = MoveTween.Begin(_PlayerStatus, ClimbTime, place);
        (climb.StartDelay, climb.Ease) = (ClimbDelay, Ease.EaseInOut);
        climb.Finished.AddForNext(static _ => AudioController.PlaySFX(Sounds.Win));
    }
}
