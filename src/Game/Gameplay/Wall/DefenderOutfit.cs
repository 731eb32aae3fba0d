namespace Ostrelle.Game;

/// <summary>What all defenders of a match wear.</summary>
public sealed class DefenderOutfit : Component
{
    public Material[] shirt = new Material[1];
    public Material[] shorts = new Material[1];
    public Material[] socks = new Material[1];
    public Material[] shoes = new Material[1];
}
