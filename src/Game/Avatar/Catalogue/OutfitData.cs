namespace Ostrelle.Game;

/// <summary>A set of clothes, at most one article of a kind.</summary>
public sealed class OutfitData
{
    public string ID = "";
    public Shirt shirt;
    public Shorts shorts;
    public Socks socks;
    public Shoes shoes;
    public Hair hair;
}
