/*
 * Clones one avatar template twice and reads the texture straight from each clone's shared
 * material, so a picture written into a material that both still used would show up on the wrong
 * figure.
 */
namespace Ostrelle.Game.Tests;

public sealed class ProfilePictureTests : FlowTest
{
    /// <summary>Two figures on the map are copies of one template, and each shows its own man.</summary>
    [Fact]
    public void The_players_own_picture_shows_on_his_things_only()
    {
        Launch("");
        PlayUntil(() => IsAtMenu, 5);
        var template = Bundle.Open(Path.Combine(ShippedData.Files, "uimapavatar.gpak"), out _).Get<SceneObject>("Pf-AvatarPlayer");
        var (own, other) = (Open(template), Open(template));
        var usual = Shown(own);
        var heard = 0;
        // Listening starts before the ID is set, so the first load counts as 1; the later changes
        // must leave it there.
        own.OnPicLoaded.Add(() => heard++);
        own.UserID = UserData.GetPlayerID();
        other.UserID = "Ostrelle-Bot-3";
        Assert.Equal((UserData.pAvatarPicture, usual, 1), (Shown(own), Shown(other), heard));
        // The comparison above would also hold if both sides were null.
        Assert.True(UserData.pAvatarPicture);
        own.UserID = "somebody";
        own.UpdatePicture();
        own.SetTexture(null);
        Assert.Equal((usual, 1), (Shown(own), heard));
    }

    private static UIProfilePicture3D Open(SceneObject template) => template.Clone().GetInChildren<UIProfilePicture3D>();

    private static Texture Shown(UIProfilePicture3D picture) => picture.Get<MeshRenderer>().SharedMaterial.MainTexture;
}
