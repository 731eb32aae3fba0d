namespace Ostrelle.Game;

/// <summary>The card of one of two players: his points, and a mark while it is about him.</summary>
public sealed class UITurnPlayer : Component
{
    public Label _Name;
    public Label _Score;
    public SceneObject _InTurn;

    public void Show(string name, int score, bool isMarked)
    {
        _Name.Text = name;
        _Score.Text = Localization.Number(score);
        _InTurn.SetActive(isMarked);
    }
}
