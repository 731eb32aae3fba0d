namespace Ostrelle.Game;

/// <summary>Drives the state "Post Match", to which a level leads that has been won.</summary>
public sealed class PostMatchLogic : StateBase
{
    public override void Init() => ResultPopup.ShowWon();

    public override void DeInit() { }
}
