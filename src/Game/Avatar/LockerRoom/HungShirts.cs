namespace Ostrelle.Game;

/// <summary>Hangs the player's shirts on the hooks, pictures that its children show. Who has few of them finds his team's.</summary>
public sealed class HungShirts : Component
{
    private readonly List<string> loaded = [];

    protected override void OnBegin()
    {
        var shirts = CatalogueManager.GetArticleList(ArticleType.shirt).Where(static shirt => PlayerIOManager.UserData.IsItemOwned(shirt.ID)).OrderBy(Mannequin.IsEquippedItem).ToArray();
        if (shirts.Length == 0) return;
        foreach (var (i, hook) in Object.Children.Index()) ResourceManager.Load(CatalogueManager.GetBundleNameByType(ArticleType.shirt, shirts[i % shirts.Length].ID), OnLoaded, hook);
    }

    protected override void OnRemoved()
    {
        foreach (var path in loaded) ResourceManager.Unload(path);
    }

    private void OnLoaded(ResourceEvent inEvent, string path, object picture, object hook)
    {
        if (inEvent != ResourceEvent.COMPLETE) return;
        if (!this)
        {
            ResourceManager.Unload(path);
            return;
        }
        loaded.Add(path);
        var place = (SceneObject)hook;
        place.Get<Flare>().Material.MainTexture = picture as Texture;
        place.SetActive(true);
    }
}
