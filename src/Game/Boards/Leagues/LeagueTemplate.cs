namespace Ostrelle.Game;

/// <summary>A league on the ladder, or by itself.</summary>
public sealed class LeagueTemplate : BaseBehaviour
{
    public Label _LeagueName;

    /// <summary>Long names side by side need the room that small letters leave.</summary>
    public bool _InCapitals = true;

    /// <summary>What leads out of the league: money, and the place that its description names.</summary>
    [Optional] public SceneObject _Goal;
    [Optional] public Label _Winnings;
    [Optional] public Label _LeagueDescription;

    /// <summary>Nothing leads out of the last league: it is praised instead.</summary>
    [Optional] public SceneObject _Top;
    [Optional] public Label _Praise;

    public SpriteWidget _Trophy;

    /// <summary>Leads to the next league.</summary>
    [Optional] public SpriteWidget _Arrow;
    [Optional] public SceneObject _Highlight;

    /// <summary>What the league's own card is made of, from the lowest up; without any it stays as it is drawn.</summary>
    public Color[] _Metals = [];

    /// <summary>How clearly one sees the shields that the player hasn't reached yet.</summary>
    public float _Ahead = 1;

    /// <summary>A step of the ladder.</summary>
    public void Init(int index, int top, int own)
    {
        Show(index);
        _Arrow.Object.SetActive(index < top);
        if (_Highlight) _Highlight.SetActive(index == own);
        _Trophy.Color = Color.White.WithAlpha(index > own ? _Ahead : 1);
    }

    public void Show(int index)
    {
        var name = Localization.Get(Leagues.GetNameKey(index));
        _LeagueName.Text = _InCapitals ? name.InCapitals() : name;
        if (_Goal) ShowGoal(index);
        _Trophy.SpriteName = Leagues.GetShield(index);
        if (index <= _Metals.Length) Object.Get<SpriteWidget>().Color = _Metals[index - 1];
    }

    private void ShowGoal(int index)
    {
        var winnings = Leagues.GetWinningsToAdvance(Leagues.Names[index - 1]);
        _Goal.SetActive(winnings is not null);
        _Top.SetActive(winnings is null);
        _Winnings.Text = Localization.Number(winnings ?? 0);
        _LeagueDescription.Text = _Praise.Text = Localization.Get(Leagues.GetDescriptionKey(index));
    }
}
