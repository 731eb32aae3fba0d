namespace Ostrelle.Game;

/// <summary>The places where up to three targets of a round are shown, each with the tick of a target reached.</summary>
public sealed class Objectives
{
    public List<ZVWidget> _Objectives = [];
    public List<SpriteWidget> _ObjectiveComplete = [];
}
