namespace Ostrelle.Game;

/// <summary>The leagues in their order, with the player's own marked.</summary>
public sealed class LeagueLadder : BaseBehaviour
{
    /// <summary>As many find room; a longer ladder shows those around the player.</summary>
    private const int Steps = 5;

    public Grid _Grid;
    public LeagueTemplate _TemplateWidget;

    /// <summary>The highest league comes first.</summary>
    public bool _LeadsDown;

    /// <summary>How many steps the player's league stands above the middle of those shown.</summary>
    public float Fill()
    {
        var count = Math.Min(Steps, Leagues.Names.Length);
        var first = Leagues.GetLadderStart(UserData.pInstance.Zone, count);
        var own = Math.Max(1, Leagues.GetNumber(UserData.pInstance.Zone));
        for (var i = 0; _Grid.Object.Children.Count < count; i++)
        {
            var step = Utilities.AddChild(_Grid.Object, _TemplateWidget.Object).Get<LeagueTemplate>();
            step.Init(_LeadsDown ? first + count - 1 - i : first + i, first + count - 1, own);
            step.Object.SetActive(true);
        }
        _Grid.Reposition();
        return own - first - (count - 1) / 2f;
    }
}
