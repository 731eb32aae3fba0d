namespace Ostrelle.Game;

/// <summary>A league on the ladder, or by itself.</summary>
public sealed class LeagueTemplate : BaseBehaviour
{
    public Label _LeagueName;

    /// <summary>Long names side by side need the room that small letters leave.</summary>
    public bool _InCapitals = true;

    [Optional] public Label _LeagueDescription;

    /// <summary>Says that the description leads up. Nothing leads out of the last league.</summary>
    [Optional] public Label _Goal;

    /// <summary>Stands before the description: a league asks for money, the last one for nothing any more.</summary>
    [Optional] public SpriteWidget _Icon;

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
        var isLast = Leagues.GetWinningsToAdvance(Leagues.Names[index - 1]) is null;
        _LeagueName.Text = _InCapitals ? name.InCapitals() : name;
        if (_LeagueDescription) _LeagueDescription.Text = Leagues.Describe(index);
        if (_Goal) _Goal.Object.SetActive(!isLast);
        if (_Icon) _Icon.SpriteName = isLast ? "crown" : "CashIcon";
        _Trophy.SpriteName = Leagues.GetShield(index);
        if (index <= _Metals.Length) Object.Get<SpriteWidget>().Color = _Metals[index - 1];
    }
}
