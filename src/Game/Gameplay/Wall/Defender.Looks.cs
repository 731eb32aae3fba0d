namespace Ostrelle.Game;

/// <summary>A defender's face and clothes.</summary>
public sealed partial class Defender
{
    private void Dress(DefenderOutfit outfit)
    {
        shirtRenderer.Materials = outfit.shirt;
        shoesRenderer.Materials = outfit.shoes;
        shortsRenderer.Materials = outfit.shorts;
        socksRenderer.Materials = outfit.socks;
    }

    /// <summary>His template brings several haircuts; one of them shows.</summary>
    private void TakeRandomHair()
    {
        var haircuts = Object.Find(Spine + Head).GetAllInChildren<SkinnedRenderer>(includeInactive: true);
        var chosen = Chance.Range(0, haircuts.Count);
        for (var i = 0; i < haircuts.Count; i++) haircuts[i].Enabled = i == chosen;
    }

    private void TakeRandomFace()
    {
        if (CatalogueManager.GetArticleList(ArticleType.face) is not { Length: > 0 } faces) return;
        var face = (Face)Chance.Pick(faces);
        for (var shape = 0; shape < skinRenderer.Mesh.Shapes.Length; shape++)
            for (var i = 0; i < face._BlendWeights.Count; i++)
                if (face._BlendNames[i] == skinRenderer.Mesh.Shapes[shape].Name) skinRenderer.SetShape(shape, face._BlendWeights[i]);
        if (ContentLoader.skinLoader) skinRenderer.Materials = ContentLoader.skinLoader.GetPlayerSkin(face.ID);
    }

    private void ResetFace()
    {
        for (var shape = 0; shape < skinRenderer.Mesh.Shapes.Length; shape++) skinRenderer.SetShape(shape, 0);
    }
}
