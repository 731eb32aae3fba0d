/*
 * Reads the skeleton text that lies among the game's content, builds its bones under a fresh
 * object and checks the paths, the rest matrices and the message for a broken line. xUnit makes a
 * new instance for each test case, so each one parses the text anew and shares no bones with
 * another.
 */
using System.Runtime.CompilerServices;

namespace Ostrelle.Engine.Tests;

public class SkeletonTests : EngineTest
{
    private readonly Skeleton skeleton = Skeleton.Parse(File.ReadAllText(Shipped()));

    [Theory]
    [InlineData("ROOT/Ball_root")]
    [InlineData("ROOT/Bip001/Bip001_Pelvis/Bip001_Spine/Bip001_R_Thigh/Bip001_R_Calf/Bip001_R_Foot/Bip001_R_Toe0")]
    [InlineData("ROOT/Bip001/Bip001_Pelvis/Bip001_Spine/Bip001_L_Thigh/Bip001_L_Calf/Bip001_L_Foot/Bip001_L_Toe0")]
    [InlineData("ROOT/Bip001/Bip001_Pelvis/Bip001_Spine/Bip001_Spine1/Bip001_Spine2/Bip001_Neck/Bip001_Head/Center_brow")]
    [InlineData("ROOT/Bip001/Bip001_Pelvis/Bip001_Spine/Bip001_Spine1/Bip001_Spine2/Bip001_R_Clavicle/Bip001_R_UpperArm/Bip001_R_Forearm/Bip001_R_Hand")]
    public void Game_code_finds_the_bones_by_these_paths(string path)
    {
        var figure = new SceneObject("Player");
        skeleton.Build(figure);
        Assert.NotNull(figure.Find(path));
    }

    [Fact]
    public void The_rest_matrices_are_the_poses_of_the_built_bones()
    {
        var bones = skeleton.Build(new SceneObject("Player"));
        var rest = skeleton.RestMatrices();
        // Matrix and bone of one index belong together, and Number gives that same index for a
        // name.
        for (var i = 0; i < bones.Length; i++)
            Assert.True(Vector3.Distance(rest[i].Translation, bones[i].Position) < 1e-4f, bones[i].Name);
        Assert.True(bones[skeleton.Number("Bip001_R_Hand")].Position.X > 0.3f, "His right hand is on the side of +x.");
    }

    [Fact]
    public void A_broken_line_is_named() =>
        Assert.Contains("Line 2", Assert.Throws<FormatException>(() => Skeleton.Parse("ROOT 0 0 0\n  Leg 0 x 0")).Message);

    /// <summary>
    /// The compiler fills in this source file's path, so the content is found from the source tree
    /// and not from the folder the tests run in. Moving the file to another depth breaks the three
    /// steps up.
    /// </summary>
    internal static string Shipped([CallerFilePath] string here = "") =>
        Path.Combine(Path.GetDirectoryName(here)!, "../../../content/match/players.gpak/skeleton.txt");
}
