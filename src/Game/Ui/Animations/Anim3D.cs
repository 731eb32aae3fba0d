namespace Ostrelle.Game;

/// <summary>Named clips that move, turn, scale and colour the object they sit on.</summary>
public sealed class Anim3D : BaseBehaviour
{
    public void Play(string name) { }
}
