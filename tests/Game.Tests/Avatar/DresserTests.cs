/*
 * Dresses the shipped figure through Dresser and checks its materials, its renderers and the
 * bundles held in ResourceManager. Pieces arrive some frames after Wear, so the tests step between
 * asking and looking. Bundle counts are checked as well as looks, because a piece that was
 * replaced, taken off or came too late must let go of its file.
 */
namespace Ostrelle.Game.Tests;

public sealed class DresserTests : GameTest
{
    private readonly SceneObject figure;
    private readonly SkinnedRenderer shirt, shoes;

    public DresserTests()
    {
        // The resource manager is started and given a few frames before anything is asked of it.
        ResourceManager.Init();
        Step(3);
        LockerRoomLogic.articleCat = new ArticleCatalogue();
        figure = Bundle.Open(Path.Combine(ShippedData.Files, Footballer.Bundle), out _).Get<SceneObject>(Footballer.Template).Clone();
        (shirt, shoes) = (Footballer.RendererOf(figure, Footballer.Shirt), Footballer.RendererOf(figure, Footballer.Shoes));
        // The second material stands for the print, which a change of shirt must leave in place.
        shirt.Materials = [new Material("Cloth"), new Material("Lit", "Print")];
    }

    [Fact]
    public void The_last_choice_wins_however_the_files_arrive()
    {
        var dresser = new Dresser(figure);
        var before = shirt.Materials[0];
        foreach (var id in new[] { "Samba_Shirt", "Tango_Shirt", "Samba_Shirt", "Hive_Shirt", "Tango_Shirt" }) dresser.Wear(ArticleType.shirt, id);
        // Nothing changes before a file has arrived; the old shirt stays on meanwhile.
        Assert.Equal(before, shirt.Materials[0]);
        Step(30);
        Assert.Equal("Tango_Shirt", shirt.Materials[0].Name);
        Assert.Equal("Print", shirt.Materials[1].Name);
        Assert.True(dresser.IsReady);
        // Five requests went to the same bundle, yet only the shirt he wears may still hold it.
        Assert.Equal(1, ResourceManager.GetResource("shirt.gpak").pRefCount);
    }

    [Fact]
    public void A_missing_piece_leaves_the_old_one_on()
    {
        var dresser = new Dresser(figure);
        dresser.Wear(ArticleType.shirt, "Samba_Shirt");
        Step(10);
        dresser.Wear(ArticleType.shirt, "Torn");
        Step(10);
        Assert.Equal("Samba_Shirt", shirt.Materials[0].Name);
        // Not ready means that the last wish was not met, even though he is dressed. Asking again
        // for the shirt he has on settles it without a frame passing.
        Assert.False(dresser.IsReady);
        dresser.Wear(ArticleType.shirt, "Samba_Shirt");
        Assert.True(dresser.IsReady);
    }

    [Fact]
    public void Shoes_with_a_shape_of_their_own_hide_his_usual_ones()
    {
        var dresser = new Dresser(figure);
        dresser.Wear(ArticleType.shoes, "Clown_01_Shoes");
        Step(10);
        Assert.False(shoes.Enabled);
        dresser.Wear(ArticleType.shoes, "Midas_Shoes");
        Step(10);
        Assert.True(shoes.Enabled);
        // Counting inactive renderers too shows that the clown shoes were removed and not merely
        // hidden.
        Assert.Equal(5, figure.GetAllInChildren<SkinnedRenderer>(includeInactive: true).Count);
    }

    [Fact]
    public void He_can_take_everything_off_again()
    {
        var dresser = new Dresser(figure);
        Material[] before = [.. shirt.Materials, .. shoes.Materials];
        dresser.Wear(ArticleType.shirt, "Samba_Shirt");
        dresser.Wear(ArticleType.shoes, "Clown_01_Shoes");
        Step(10);
        dresser.TakeOff();
        Step();
        Assert.True(shoes.Enabled);
        Assert.Equal(before, [.. shirt.Materials, .. shoes.Materials]);
        Assert.Null(ResourceManager.GetResource("shoes.gpak"));
    }

    [Fact]
    public void What_arrives_after_he_has_gone_is_given_back()
    {
        var dresser = new Dresser(figure);
        dresser.Wear(ArticleType.shirt, "Samba_Shirt");
        // Destroyed while the load is still under way, so its arrival finds nobody to dress.
        figure.DestroyNow();
        Step(10);
        Assert.Null(ResourceManager.GetResource("shirt.gpak"));
    }
}
