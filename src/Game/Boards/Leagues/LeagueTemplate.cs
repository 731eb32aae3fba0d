namespace Ostrelle.Game;

/// <summary>A league on the ladder, or by itself.</summary>
public sealed class LeagueTemplate : BaseBehaviour
{
    public Label _LeagueName;
    [Optional] public Label _LeagueDescription;
    public SpriteWidget _Trophy;

    /// <summary>Leads to the next league.</summary>
    [Optional] public SpriteWidget _Arrow;
    [Optional] public SceneObject _Highlight;

    public void Init(int index, bool isTop, bool isOwn)
    {
        Show(index);
        _Arrow.Object.SetActive(!isTop);
        _Highlight.SetActive(isOwn);
    }

    public void Show(int index)
    {
        _LeagueName.Text = Localization.Get(Leagues.GetNameKey(index)).InCapitals();
        if (_LeagueDescription) _LeagueDescription.Text = Leagues.Describe(index);
        _Trophy.SpriteName = Leagues.GetShield(index);
    }
}
