namespace Ostrelle.Game;

/// <summary>The leagues in their order, with the player's own marked.</summary>
public sealed class LeagueLadder : BaseBehaviour
{
    /// <summary>As many find room; a longer ladder shows those from the league below the player's up.</summary>
    public int _Steps = 5;

    public Grid _Grid;
    public LeagueTemplate _TemplateWidget;

    /// <summary>The highest league comes first.</summary>
    public bool _LeadsDown;

    /// <summary>How many steps the player's league stands above the middle of those shown.</summary>
    public float Fill()
    {
        var count = Math.Min(_Steps, Leagues.Names.Length);
        var first = Leagues.GetLadderStart(UserData.pInstance.Zone, count);
        var own = Leagues.Own;
        while (_Grid.Object.Children.Count < count) Utilities.AddChild(_Grid.Object, _TemplateWidget.Object).SetActive(true);
        // He may have been promoted since it was last seen.
        for (var i = 0; i < count; i++)
            _Grid.Object.Children[i].Get<LeagueTemplate>().Init(_LeadsDown ? first + count - 1 - i : first + i, first + count - 1, own);
        _Grid.Reposition();
        return own - first - (count - 1) / 2f;
    }
}
