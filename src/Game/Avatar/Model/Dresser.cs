namespace Ostrelle.Game;

/// <summary>
/// Dresses one footballer from the catalogue. Every slot keeps what it holds until the next piece has arrived, so that
/// nobody ever stands there without a shirt, and a piece that arrives after another was asked for is let go of.
/// </summary>
public sealed class Dresser
{
    private sealed class Slot(string part)
    {
        /// <summary>The renderer of the footballer himself, which a model of its own replaces.</summary>
        public readonly string Part = part;

        /// <summary>Paths of what was asked for last, and of what he has on.</summary>
        public string Wanted = "", Worn = "";
        public SceneObject Model;
    }

    private readonly SceneObject figure;
    private readonly Renderer[] balls;

    /// <summary>What he looked like before he was dressed.</summary>
    private readonly List<(Renderer Part, Material[] Look)> first;

    private readonly Dictionary<ArticleType, Slot> slots = new()
    {
        [ArticleType.hair] = new(""),
        [ArticleType.shirt] = new(Footballer.Shirt),
        [ArticleType.shorts] = new(Footballer.Shorts),
        [ArticleType.socks] = new(Footballer.Socks),
        [ArticleType.shoes] = new(Footballer.Shoes),
        [ArticleType.ball] = new(""),
    };

    /// <param name="balls">What shows the ball that he plays with; they may be none.</param>
    public Dresser(SceneObject figure, params Renderer[] balls)
    {
        (this.figure, this.balls) = (figure, balls);
        first = [.. slots.Values.Select(static slot => slot.Part).Append(Footballer.Skin).Select(part => Footballer.RendererOf(figure, part)).Concat(balls)
            .Where(static part => part).Select(static part => (part, part.Materials))];
        var ownHair = figure.FindDeep(Footballer.Head) is { } head ? head.GetInChildren<SkinnedRenderer>(includeInactive: true) : null;
        if (ownHair) slots[ArticleType.hair].Model = ownHair.Object;
    }

    /// <summary>What the log says before the path of a piece that can't be loaded.</summary>
    public string Complaint { get; init; } = "Failed to load : ";

    /// <summary>He has on all that he was asked to wear. A piece that can't be loaded keeps this from coming true.</summary>
    public bool IsReady => slots.Values.All(static slot => slot.Worn == slot.Wanted);

    /// <summary>Whether he has on this very article of a kind that is loaded.</summary>
    public bool HasOn(AbstractArticle article) =>
        slots.TryGetValue(article.type, out var slot) && slot.Worn.Length > 0 && slot.Worn == PathOf(article.type, article.ID);

    /// <summary>Starts loading a piece; what he has on already stays as it is.</summary>
    public void Wear(ArticleType type, string id)
    {
        var slot = slots[type];
        var path = slot.Wanted = PathOf(type, id);
        if (slot.Worn != path) ResourceManager.Load<EngineObject>(path, piece => Take(type, path, piece));
    }

    /// <summary>Gives him a head, and the skin and eyes of the man whose head it is.</summary>
    /// <param name="skin">Its tone; empty for any.</param>
    public void SetFace(Face face, string skin)
    {
        if (!Footballer.RendererOf(figure, Footballer.Skin)) return;
        Footballer.Shape(figure, face);
        if (!ContentLoader.skinLoader) return;
        var materials = face ? ContentLoader.skinLoader.GetPlayerSkin(face.ID, Skin.ToneOf(skin)) : ContentLoader.skinLoader.GetPlayerSkin();
        if (materials.Length > 0) Footballer.Dress(figure, Footballer.Skin, materials);
    }

    /// <summary>Lets go of the files; he keeps on what he wears.</summary>
    public void Release()
    {
        foreach (var slot in slots.Values)
        {
            if (slot.Worn.Length > 0) ResourceManager.Unload(slot.Worn);
            slot.Worn = slot.Wanted = "";
        }
    }

    /// <summary>He stands there as before he was dressed, but without hair.</summary>
    public void TakeOff()
    {
        foreach (var slot in slots.Values)
        {
            if (slot.Model) slot.Model.Destroy();
            slot.Model = null;
        }
        foreach (var (part, look) in first) (part.Enabled, part.Materials) = (true, look);
        Release();
    }

    private static string PathOf(ArticleType type, string id) => ArticleCatalogue.GetBundleNameByArticleType(type, id) + id;

    private void Take(ArticleType type, string path, EngineObject piece)
    {
        if (!piece)
        {
            ZVDebug.LogError(Complaint + path);
            return;
        }
        var slot = slots[type];
        if (!figure || slot.Wanted != path || slot.Worn == path || !PutOn(type, slot, piece))
        {
            ResourceManager.Unload(path);
            return;
        }
        if (slot.Worn.Length > 0) ResourceManager.Unload(slot.Worn);
        slot.Worn = path;
    }

    private bool PutOn(ArticleType type, Slot slot, object loaded)
    {
        SceneObject model = null;
        if (loaded is Material material) Colour(type, slot, AssetBundleShaderFix.FixShader(material));
        else if (loaded is SceneObject template && template.GetInChildren<SkinnedRenderer>(includeInactive: true)) model = Footballer.Wear(figure, template);
        else
        {
            ZVDebug.LogWarning($"'{loaded}' is nothing that can be worn.");
            return false;
        }
        if (slot.Model) slot.Model.Destroy();
        slot.Model = model;
        var own = Footballer.RendererOf(figure, slot.Part);
        if (own) own.Enabled = !model;
        return true;
    }

    private void Colour(ArticleType type, Slot slot, Material material)
    {
        if (type == ArticleType.ball)
            foreach (var ball in balls.Where(static ball => ball)) ball.Materials = [material];
        var own = Footballer.RendererOf(figure, slot.Part);
        // The second material of a shirt is the print on its back, which stays from shirt to shirt.
        if (own) own.Materials = type == ArticleType.shirt ? [material, .. own.Materials.Skip(1).Take(1)] : [material];
    }
}
