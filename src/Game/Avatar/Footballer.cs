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

    public static void Dress(SceneObject player, string part, params Material[] materials)
    {
        var renderer = RendererOf(player, part);
        if (renderer) renderer.Materials = materials;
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
        if (player.IsSleeping) part.SetParent(bones[^1].Object, keepWorldPose: false);
        else part.WakeTree(bones[^1].Object);
        return part;
    }

    /// <summary>Sets a blend shape of the face by its name, from 0 to 100.</summary>
    public static void Shape(SceneObject player, string shape, float weight)
    {
        var renderer = RendererOf(player, Skin);
        if (!renderer || !renderer.Mesh) return;
        var index = Array.FindIndex(renderer.Mesh.Shapes, s => s.Name == shape);
        if (index >= 0) renderer.SetShape(index, weight);
    }

    private static SkinnedRenderer RendererOf(SceneObject player, string part) =>
        player.Find(part) is { } o ? o.Get<SkinnedRenderer>() : null;
}
