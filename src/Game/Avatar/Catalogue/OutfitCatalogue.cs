namespace Ostrelle.Game;

/// <summary>The outfits that can be bought and worn as a whole, in the order in which they are shown.</summary>
public sealed class OutfitCatalogue : DataAsset
{
    public List<OutfitData> outfits = [];
}
