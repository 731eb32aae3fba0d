/*
 * Dresses the kicker in the player's own articles and finds an outfit for the defenders. Prepare
 * calls DressKicker once the pitch stands, then awaits DressDefenders, which tries the opponents'
 * outfits, the match's own bundle, a catalogue set and at last a named outfit. LoadPieces or
 * LoadOutfit leaves the result in defenderOutfit, which SetUp uses for the keeper and
 * StartFirstShot for the first shot.
 */
using System.Collections;

namespace Ostrelle.Game;

/// <summary>What the wall wears: one outfit a match.</summary>
public sealed partial class MatchLogic
{
    /// <summary>
    /// LoadPieces matches articles and slots to this order by index: place 2 is socks in all three.
    /// </summary>
    private static readonly ArticleType[] pieces = [ArticleType.shirt, ArticleType.shorts, ArticleType.socks, ArticleType.shoes];

    public string _DefenderOutfitBundle = "DefenderOutfits.gpak/";
    public string defaultOutfitName = "DefenderOutfit_Test";

    /// <summary>For the cities from the third on.</summary>
    public string[] _OutfitNames = [];

    /// <summary>The outfits of the opponents, set before a match against others.</summary>
    [Runtime] public OutfitData[] _DefenderOutfitdata;

    private DefenderOutfit defenderOutfit;
    private Dresser kicker;

    private static string OwnShirt => UserData.IsReady ? PlayerIOManager.UserData.GetCustomizationName(UserData.SHIRT_KEY) : "";

    /// <summary>The man who kicks is the player himself.</summary>
    private void DressKicker()
    {
        if (!scenarioLogic.player || !Mannequin.HasInstance()) return;
        kicker ??= new Dresser(scenarioLogic.player.Object, scenarioLogic.ball.GetInChildren<MeshRenderer>(), scenarioLogic.player.ghostBall.GetInChildren<MeshRenderer>());
        var own = Mannequin.Instance.GetOutfitData();
        foreach (var part in new AbstractArticle[] { own.shirt, own.shorts, own.socks, own.shoes, own.hair, own.Ball })
            if (part is { ID.Length: > 0 }) kicker.Wear(part.type, part.ID);
        kicker.SetFace(own.Face, own.skin?.ID ?? "");
    }

    /// <summary>
    /// Not an iterator itself: the old outfit is dropped and the choice made at the call, and only
    /// the loading is left to the returned routine.
    /// </summary>
    private IEnumerator DressDefenders()
    {
        DropOutfit();
        if (_DefenderOutfitdata is { Length: > 0 } opponents)
        {
            var outfit = Chance.Pick(opponents);
            return LoadPieces([outfit.shirt, outfit.shorts, outfit.socks, outfit.shoes]);
        }
        if (mMatchData.defenderUniformBundleName is { Length: > 0 } own) return LoadOutfit(own);
        if (!TutorialManager.IsTutorialComplete("TutorialWelcomeGuest") && PickFromCatalogue() is { } articles) return LoadPieces(articles);
        return LoadOutfit(ChooseOutfit());
    }

    /// <summary>
    /// The field is cleared too, so that SetUp finds null if no new outfit loads.
    /// </summary>
    private void DropOutfit()
    {
        if (defenderOutfit) defenderOutfit.Object.Destroy();
        defenderOutfit = null;
    }

    /// <summary>A set that the player himself doesn't wear; none unless it is complete.</summary>
    private static AbstractArticle[] PickFromCatalogue()
    {
        var set = CatalogueManager.GetRandomAvatarSet(OwnShirt, "Event_Shirt_01");
        // A piece is found by its name within an ID, as "shirt" is in "Event_Shirt_01"; one that
        // isn't found becomes null and fails the whole set.
        var articles = Array.ConvertAll(pieces, piece =>
            set.Find(id => id.Contains(piece.ToString(), StringComparison.OrdinalIgnoreCase)) is { } id ? CatalogueManager.GetArticleByID(piece, id) : null);
        return Array.TrueForAll(articles, static article => article is not null) ? articles : null;
    }

    private string ChooseOutfit() => StageManager.currentStage switch
    {
        Stage.FTUE => defaultOutfitName,
        >= Stage.OverSea => _OutfitNames.Length > 0 ? Chance.Pick(_OutfitNames) : defaultOutfitName,
        var city => $"DefenderOutfit_{city}_Mixed{Chance.Range(1, 3)}",
    };

    /// <summary>A wall in the wrong shirts is better than no match, and one in the player's own is his mates.</summary>
    private IEnumerator LoadOutfit(string name)
    {
        var load = new AssetLoad<SceneObject>(_DefenderOutfitBundle + name);
        yield return load;
        var template = load.Asset;
        if (!template) ZVDebug.LogError("Failed to load defenders out fit " + _DefenderOutfitBundle + name);
        var isOwn = template && template.Get<DefenderOutfit>().shirt is [var shirt, ..] && shirt && shirt.Name == OwnShirt;
        // The default replaces a missing outfit or the player's own, but never itself, which ends
        // the recursion: a default in the player's shirt is worn all the same, and a missing one
        // leaves no outfit.
        if ((!template || isOwn) && name != defaultOutfitName) yield return LoadOutfit(defaultOutfitName);
        else if (template) defenderOutfit = template.Clone(ContentLoader.HasInstance() ? ContentLoader.Instance.contentParent : null).Get<DefenderOutfit>();
    }

    private IEnumerator LoadPieces(AbstractArticle[] articles)
    {
        defenderOutfit = new SceneObject("DefenderOutfit").Add<DefenderOutfit>();
        var slots = new[] { defenderOutfit.shirt, defenderOutfit.shorts, defenderOutfit.socks, defenderOutfit.shoes };
        // A missing article gets an empty path rather than being left out, or the later pieces
        // would land in the wrong slots.
        var loads = articles.Select(static (article, i) =>
            new AssetLoad<Material>(article ? ArticleCatalogue.GetBundleNameByArticleType(pieces[i], article.ID) + article.ID : "")).ToArray();
        foreach (var (i, load) in loads.Index())
        {
            yield return load;
            // A load without a result leaves the slot's material as it is.
            if (load.Asset) slots[i][0] = load.Asset;
        }
    }
}
