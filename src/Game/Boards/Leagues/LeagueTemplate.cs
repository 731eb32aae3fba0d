namespace Ostrelle.Game;

/// <summary>A league on the ladder.</summary>
public sealed class LeagueTemplate : BaseBehaviour
{
    public Label _LeagueName;
    public Label _LeagueDescription;
    public SpriteWidget _Trophy;

    /// <summary>Leads to the next league.</summary>
    public SpriteWidget _Arrow;
    public SceneObject _Highlight;

    public void Init(int index, bool isTop, bool isOwn)
    {
        _LeagueName.Text = Localization.Get(Leagues.GetNameKey(index)).InCapitals();
        _LeagueDescription.Text = Leagues.Describe(index);
        _Trophy.SpriteName = Leagues.GetShield(index);
        _Arrow.Object.SetActive(!isTop);
        _Highlight.SetActive(isOwn);
    }
}
