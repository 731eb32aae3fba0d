/*
 * Checks an outfit's rules on a bare mannequin, without a room: when it counts as owned, which
 * parts it puts on and when it counts as worn. Every test gets a fresh outfit with filled, empty
 * and missing parts.
 */
namespace Ostrelle.Game.Tests;

public class OutfitTests : GameTest
{
    /// <summary>
    /// The hair exists but has no ID, and socks and shoes are missing; both count as parts that the
    /// outfit doesn't have.
    /// </summary>
    private readonly OutfitData outfit = new()
    {
        _Cost = 400,
        shirt = new() { ID = "Fire_Shirt" },
        shorts = new() { ID = "Fire_Shorts" },
        hair = new(),
        Ball = new() { ID = "Comet" },
        Face = new() { ID = "faceAda" },
    };

    /// <summary>It cost nothing then, and nothing for the next player of the same run either.</summary>
    [Fact]
    public void An_outfit_is_owned_with_all_its_parts_and_keeps_its_price()
    {
        Own("Fire_Shirt", "Fire_Shorts");
        outfit.Initialise();
        Assert.Equal((false, 400), (outfit.isOwned, outfit._Cost));
        Own("Comet");
        outfit.Initialise();
        // The face is still not owned, so it isn't needed for owning the outfit, nor is it among
        // the IDs.
        Assert.Equal((true, 400), (outfit.isOwned, outfit._Cost));
        Assert.Equal(["Fire_Shirt", "Fire_Shorts", "Comet"], outfit.GetOutfitIds());
    }

    [Fact]
    public void Wearing_an_outfit_leaves_what_it_does_not_have()
    {
        var mannequin = Mannequin.Instance;
        mannequin.hair = new Hair { ID = "Afro" };
        Assert.False(outfit.IsWearingOutfit(mannequin));
        outfit.WearOutfit(mannequin, updateJerseyText: false);
        Assert.Equal([null, "Afro", "Fire_Shirt", "Fire_Shorts", null, null, "Comet", "faceAda"], mannequin.GetArticleList().Select(a => a?.ID));
        Assert.True(Mannequin.IsEquippedItem(new Shirt { ID = "Fire_Shirt" }));

        mannequin.shirt = new Shirt { ID = "Ice_Shirt" };
        mannequin.face = new Face { ID = "faceBen" };
        // Another shirt or face doesn't end the wearing, but another ball does.
        Assert.True(outfit.IsWearingOutfit(mannequin));
        mannequin.ball = new BallStyle { ID = "Silk" };
        Assert.False(outfit.IsWearingOutfit(mannequin));
    }

    private static void Own(params string[] ids)
    {
        foreach (var id in ids) PlayerIOManager.UserData.AddToOwnedItems(id, 1, inSave: false);
    }
}
