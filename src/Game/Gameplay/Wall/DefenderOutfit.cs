/*
 * Puts one set of materials on a model, garment by garment, through Footballer.Dress.
 * Defender.Initialize calls it once the man's own clothes are noted, so that Deinitialize can
 * bring them back.
 */
namespace Ostrelle.Game;

/// <summary>What all defenders of a match wear.</summary>
public sealed class DefenderOutfit : Component
{
    public Material[] shirt = new Material[1];
    public Material[] shorts = new Material[1];
    public Material[] socks = new Material[1];
    public Material[] shoes = new Material[1];

    public void Dress(SceneObject player)
    {
        Footballer.Dress(player, Footballer.Shirt, shirt);
        Footballer.Dress(player, Footballer.Shorts, shorts);
        Footballer.Dress(player, Footballer.Socks, socks);
        Footballer.Dress(player, Footballer.Shoes, shoes);
    }
}
