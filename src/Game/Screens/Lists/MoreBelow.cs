namespace Ostrelle.Game;

/// <summary>A list that ends with a whole row looks complete: a sign at its lower edge tells that it goes on.</summary>
public sealed class MoreBelow : Component
{
    public ScrollView _List;
    public SceneObject _Sign;

    protected override void OnFrame() => _Sign.SetActive(_List.HasMoreBelow);
}
