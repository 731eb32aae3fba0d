/*
 * Loads a picture of an owned shirt for each child hook and shows the hook when it arrives; the
 * paths are kept for unloading on removal.
 */
namespace Ostrelle.Game;

/// <summary>Hangs the player's shirts on the hooks, pictures that its children show. Who has few of them finds his team's.</summary>
public sealed class HungShirts : Component
{
    private readonly List<string> loaded = [];

    protected override void OnBegin()
    {
        // False sorts before true, so the shirt being worn comes last.
        var shirts = CatalogueManager.GetArticleList(ArticleType.shirt).Where(static shirt => PlayerIOManager.UserData.IsItemOwned(shirt.ID)).OrderBy(Mannequin.IsEquippedItem).ToArray();
        if (shirts.Length == 0) return;
        // Three shirts on five hooks hang as 0, 1, 2, 0, 1.
        foreach (var (i, hook) in Object.Children.Index()) Hang(CatalogueManager.GetBundleNameByType(ArticleType.shirt, shirts[i % shirts.Length].ID), hook);
    }

    protected override void OnRemoved()
    {
        foreach (var path in loaded) ResourceManager.Unload(path);
    }

    private void Hang(string path, SceneObject hook) => ResourceManager.Load<Texture>(path, picture =>
    {
        if (!picture) return;
        // OnRemoved has already gone through the list by now, so a late picture is unloaded here.
        if (!this)
        {
            ResourceManager.Unload(path);
            return;
        }
        loaded.Add(path);
        hook.Get<Flare>().Material.MainTexture = picture;
        hook.SetActive(true);
    });
}
