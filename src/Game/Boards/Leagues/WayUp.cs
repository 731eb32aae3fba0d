namespace Ostrelle.Game;

/// <summary>What leads to the next league, ticked off as far as it is reached, and what comes with it.</summary>
public sealed class WayUp : BaseBehaviour
{
    public SceneObject _Points;
    public Label _Winnings;
    public SceneObject _WinningsReached;
    public SceneObject _PlaceReached;

    /// <summary>Nothing leads out of the last league: it is praised instead.</summary>
    public Label _Top;

    public void Show(int league, long winnings)
    {
        var toAdvance = Leagues.GetWinningsToAdvance(Leagues.Names[league - 1]);
        _Points.SetActive(toAdvance is not null);
        _Top.Object.SetActive(toAdvance is null);
        _Top.Text = Localization.Get(Leagues.GetDescriptionKey(league));
        _Winnings.Text = string.Format(Localization.Get("league_winnings"), Localization.Number(toAdvance ?? 0));
        _WinningsReached.SetActive(winnings >= toAdvance);
    }
}
