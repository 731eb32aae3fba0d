namespace Ostrelle.Game;

/// <summary>A league on the ladder, or by itself.</summary>
public sealed class LeagueTemplate : BaseBehaviour
{
    public Label _LeagueName;
    [Optional] public Label _LeagueDescription;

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
        _LeagueName.Text = Localization.Get(Leagues.GetNameKey(index)).InCapitals();
        if (_LeagueDescription) _LeagueDescription.Text = Leagues.Describe(index);
        if (_Icon) _Icon.SpriteName = Leagues.GetWinningsToAdvance(Leagues.Names[index - 1]) is null ? "crown" : "CashIcon";
        _Trophy.SpriteName = Leagues.GetShield(index);
        if (index <= _Metals.Length) Object.Get<SpriteWidget>().Color = _Metals[index - 1];
    }
}
