namespace Ostrelle.Game;

/// <summary>A defender's face and clothes.</summary>
public sealed partial class Defender
{
    /// <summary>Those of players who stand in walls.</summary>
    private static readonly int[] numbers = [4, 5, 2, 8, 3, 6, 11, 7, 10, 9];

    private int number = numbers[0];

    /// <summary>What he came in. Who waits for his next match has nothing else on: outfits are large, and change with each match.</summary>
    private (SkinnedRenderer Part, Material[] Cloth)[] ownClothes = [];

    /// <summary>Gives him a number of his own by his place in the wall, counted from 0.</summary>
    public void SetNumber(int place) => number = place < numbers.Length ? numbers[place] : place + 2;

    /// <summary>His template brings several haircuts; one of them shows.</summary>
    private void TakeRandomHair()
    {
        var haircuts = Object.Find(Spine + Head).GetAllInChildren<SkinnedRenderer>(includeInactive: true);
        var chosen = Chance.Range(0, haircuts.Count);
        for (var i = 0; i < haircuts.Count; i++) haircuts[i].Enabled = i == chosen;
        Footballer.MatchHair(haircuts[chosen]);
    }

    private void TakeRandomFace()
    {
        if (CatalogueManager.GetArticleList(ArticleType.face) is not { Count: > 0 } faces) return;
        var face = (Face)Chance.Pick(faces);
        Footballer.Shape(skinRenderer.Object.Parent, face);
        if (ContentLoader.skinLoader) Footballer.Dress(skinRenderer.Object.Parent, Footballer.Skin, ContentLoader.skinLoader.GetPlayerSkin(face.ID));
    }
}
