namespace Ostrelle.Game;

/// <summary>
/// Dresses the footballer of "players.gpak/Player": an object with the bones below "ROOT" and a skinned renderer for
/// each of his parts, named as here.
/// </summary>
public static class Footballer
{
    public const string Bundle = "players.gpak";
    public const string Template = "Player";

    public const string Skin = "Player_Geo";
    public const string Shirt = "Shirt_Geo";
    public const string Shorts = "Pants_Geo";
    public const string Socks = "Socks_Geo";
    public const string Shoes = "Shoe_Geo";
    public const string Head = "Bip001_Head";

    /// <summary>What a face forms: the head, and the body that goes with it below the clothes.</summary>
    private static readonly string[] formed = [Skin, Shirt, Shorts, Socks];

    /// <summary>A colour of the material of skin, and of those of haircuts and hats.</summary>
    private const string HairColor = "_Hair";

    /// <summary>None when he has no such part.</summary>
    public static SkinnedRenderer RendererOf(SceneObject player, string part) =>
        player.Find(part) is { } o ? o.Get<SkinnedRenderer>() : null;

    public static void Dress(SceneObject player, string part, params Material[] materials)
    {
        var renderer = RendererOf(player, part);
        if (!renderer) return;
        var before = renderer.SharedMaterial;
        renderer.Materials = materials;
        // He still has the same hair.
        if (part == Skin && before) TintHair(renderer, before);
    }

    /// <summary>
    /// Puts on a model that brings its own renderer: hair, gloves, some shoes. Its bones are replaced by those of the
    /// same names, and it hangs below the last of them.
    /// </summary>
    public static SceneObject Wear(SceneObject player, SceneObject template)
    {
        var part = template.CloneAsleep();
        var renderer = part.GetInChildren<SkinnedRenderer>(includeInactive: true);
        var bones = renderer.Mesh.BoneNames
            .Select(name => player.FindDeep(name) is { } bone ? bone.Transform : throw new InvalidOperationException($"'{player.Name}' has no bone '{name}'."))
            .ToArray();
        renderer.Bones = bones;
        renderer.Below = RendererOf(player, Skin);
        if (player.IsSleeping) part.SetParent(bones[^1].Object, keepWorldPose: false);
        else part.WakeTree(bones[^1].Object);
        if (renderer.SharedMaterial is { } look && look && look.Has(HairColor)) MatchHair(renderer);
        return part;
    }

    /// <summary>Brows, beard and shaved scalp take the colour of a haircut.</summary>
    public static void MatchHair(SkinnedRenderer haircut)
    {
        if (haircut.Below) TintHair(haircut.Below, haircut.SharedMaterial);
    }

    private static void TintHair(SkinnedRenderer skin, Material like)
    {
        if (skin.Material is { } material && material) material.Set(HairColor, like.GetColor(HairColor));
    }

    /// <summary>Sets a blend shape by its name, from 0 to 100.</summary>
    public static void Shape(SceneObject player, string shape, float weight)
    {
        foreach (var part in formed)
        {
            var renderer = RendererOf(player, part);
            if (!renderer || !renderer.Mesh) continue;
            var index = Array.FindIndex(renderer.Mesh.Shapes, s => s.Name == shape);
            if (index >= 0) renderer.SetShape(index, weight);
        }
    }

    /// <summary>Gives him the shape of a face; shapes that the face doesn't name are taken back.</summary>
    public static void Shape(SceneObject player, Face face)
    {
        foreach (var part in formed) Shape(RendererOf(player, part), face);
    }

    /// <summary>The same for one of his parts.</summary>
    public static void Shape(SkinnedRenderer part, Face face)
    {
        var shapes = part && part.Mesh ? part.Mesh.Shapes : [];
        for (var i = 0; i < shapes.Length; i++)
        {
            var entry = face ? face._BlendNames.LastIndexOf(shapes[i].Name) : -1;
            part.SetShape(i, entry >= 0 && entry < face._BlendWeights.Count ? face._BlendWeights[entry] : 0);
        }
    }
}
