/*
 * Checks on a bare hierarchy that a worn part is bound to the player's own bones and that face
 * shapes are set by name. No shipped files are needed, since meshes with only bone or shape names
 * suffice.
 */
namespace Ostrelle.Game.Tests;

public class FootballerTests : GameTest
{
    private readonly SceneObject player;

    public FootballerTests() => player = new SceneObject("Player");

    [Fact]
    public void Worn_parts_take_the_players_bones_and_follow_them()
    {
        var neck = new SceneObject("Neck", new SceneObject("ROOT", player));
        var head = new SceneObject("Head", neck);
        var template = SceneObject.Template("Cap");
        // The mesh gives bones by name only; Wear has to find the player's transforms for them, in
        // the same order.
        template.Add<SkinnedRenderer>(r => r.Mesh = new Mesh { BoneNames = ["Neck", "Head"] });

        var cap = Footballer.Wear(player, template);
        player.Transform.Position = new Vector3(3, 0, 0);

        Assert.Equal([neck.Transform, head.Transform], cap.Get<SkinnedRenderer>().Bones);
        Assert.True(cap.Active);
        Assert.Equal(head, cap.Parent);
        Assert.Equal(3, cap.Transform.Position.X);
    }

    [Fact]
    public void A_shape_is_set_by_its_name()
    {
        var skin = new SceneObject(Footballer.Skin, player).Add<SkinnedRenderer>(r =>
            r.Mesh = new Mesh { Shapes = [new BlendShape("Sad", []), new BlendShape("Smile", [])] });
        Footballer.Shape(player, "Smile", 60);
        // An unknown name must change nothing and not throw.
        Footballer.Shape(player, "Unknown", 60);
        Assert.Equal((0, 60), (skin.GetShape(0), skin.GetShape(1)));
    }
}
