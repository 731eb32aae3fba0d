/*
 * Builds picture scenes from the bundles: a grid of dressed players, the same grid turned for
 * printed backs, rows of shoes and rows of balls. The public Build and BuildBacks both go through
 * the private Build, which places one player per shirt, gives him skin and shape, then the set
 * through DressInSet, and hair or hat last. BuildShoes shares DressInSet, while BuildBalls needs
 * only materials. OwnPrints is added once the grid stands, because its routine finds the shirts by
 * their part name.
 */
using System.Collections;
using System.Numerics;

namespace Ostrelle.Desktop;

/// <summary>All sets of the catalogue with the hair or hat that belongs to them, worn by all faces in turn.</summary>
internal static class KitsScene
{
    private const int Columns = 13;
    private const float RowHeight = 2.05f;

    public static SceneObject Build() => Build(180);

    public static SceneObject BuildBacks()
    {
        var scene = Build(20);
        new SceneObject("Prints", scene).Add<OwnPrints>();
        return scene;
    }

    /// <summary>All shoes, each pair at the feet of a man.</summary>
    public static SceneObject BuildShoes()
    {
        var scene = SceneObject.Template("shoes");
        Showcase.AddStage(scene, new Vector3(0, 1.9f, -6), new Vector3(0, 0.16f, 1.1f));
        scene.Find("Camera")!.Get<Camera>()!.FieldOfView = 22;
        // Eight stand in a row, 0.42 apart and centred on x 0, with each new row 0.9 further from
        // the camera: index 9 gets x (1 - 3.5) * 0.42 = -1.05 and z 0.9.
        foreach (var (i, shirt) in Shirts().Index())
            DressInSet(FigureScene.Place(scene, FigureScene.Open(Footballer.Bundle), new Vector3((i % 8 - 3.5f) * 0.42f, 0, i / 8 * 0.9f), 235, 1), shirt);
        return scene;
    }

    public static SceneObject BuildBalls()
    {
        var scene = SceneObject.Template("balls");
        Showcase.AddStage(scene, new Vector3(0, 2.2f, -2.6f), new Vector3(0, 0.2f, 0.3f));
        foreach (var (i, leather) in FigureScene.Open("balls.gpak").GetAll<Material>().Index())
        {
            // The height 0.22 is half the scale 0.44, so a sphere of diameter 1 just touches y 0;
            // change both together.
            var ball = new SceneObject(leather.Name, scene) { Transform = { LocalPosition = new Vector3((i % 5 - 2) * 0.5f, 0.22f, i / 5 * 0.6f), LocalScale = new Vector3(0.44f), LocalEuler = new Vector3(20, 40, 10) } };
            ball.Add<MeshRenderer>(r => (r.Mesh, r.SharedMaterial) = (Primitives.Sphere(), leather));
        }
        return scene;
    }

    /// <summary>Puts on everything that belongs to a shirt.</summary>
    public static void DressInSet(SceneObject player, Shirt shirt)
    {
        Put(ArticleType.shirt, Footballer.Shirt, "Shirt");
        Put(ArticleType.shorts, Footballer.Shorts, "Shorts");
        Put(ArticleType.socks, Footballer.Socks, "Socks");
        Put(ArticleType.shoes, Footballer.Shoes, "Shoes");

        void Put(ArticleType type, string part, string garment)
        {
            // The garments of a set share one id but for this word, so "Red_Shirt" would give
            // "Red_Socks". The match is case-sensitive, and the shirt keeps its id.
            var id = shirt.ID.Replace("Shirt", garment);
            var bundle = FigureScene.Open(shirt.isShippedWithApp ? "defaultavataritems.gpak" : type + ".gpak");
            // A garment is stored as a model or as a material under the same id. The model wins;
            // without one the material has to exist.
            if (bundle.Get<SceneObject>(id) is { } model)
            {
                Footballer.Dress(player, part);
                Footballer.Wear(player, model);
            }
            else Footballer.Dress(player, part, bundle.Get<Material>(id)!);
        }
    }

    private static SceneObject Build(float turn)
    {
        var scene = SceneObject.Template("kits");
        var shirts = Shirts();
        // Integer division gives the last row's index here, but the size below rounds up to count
        // rows. With 27 shirts the last index is 2, so the middle is -2.05 + 0.95 = -1.1, and 3
        // rows give a size of 3.075.
        var middle = (shirts.Count - 1) / Columns * -RowHeight / 2 + 0.95f;
        Showcase.AddStage(scene, new Vector3(0, middle, -20), new Vector3(0, middle, 0));
        var camera = scene.Find("Camera")!.Get<Camera>()!;
        (camera.IsOrthographic, camera.OrthographicSize) = (true, (shirts.Count + Columns - 1) / Columns * RowHeight / 2);
        scene.Find("Ground")!.SetActive(false);
        var players = FigureScene.Open(Footballer.Bundle);
        var outfits = FigureScene.Open("catalogue.gpak").Get<OutfitCatalogue>("OutfitCatalogue")!.outfits;
        var skins = players.GetAll<Material>().Where(m => m.Name.StartsWith("Skin_", StringComparison.Ordinal)).ToArray();
        var hair = FigureScene.Open("hair.gpak").GetAll<SceneObject>();
        foreach (var (i, shirt) in shirts.Index())
        {
            var place = new Vector3((i % Columns - (Columns - 1) / 2f) * 0.82f, i / Columns * -RowHeight, 0);
            var player = FigureScene.Place(scene, players, place, turn, 1);
            var skin = skins[i % skins.Length];
            // Each "Skin_" material needs an "Eyes_" partner with the same ending. That ending,
            // after the five letters of the prefix, also names the shape.
            Footballer.Dress(player, Footballer.Skin, skin, players.Get<Material>(skin.Name.Replace("Skin_", "Eyes_"))!);
            Footballer.Shape(player, skin.Name[5..], 100);
            DressInSet(player, shirt);
            var own = outfits.Find(o => o.shirt.ID == shirt.ID)?.hair?.ID;
            // Without a matching outfit, or hair of that name, the choice goes 0, 3, 6, 9, 2 and
            // so on, through ten entries before one repeats. The bundle must hold at least ten.
            Footballer.Wear(player, hair.Find(h => h.Name == own) ?? hair[i * 3 % 10]);
        }
        return scene;
    }

    /// <summary>Prints the player's name and number on all shirts, in each colour in turn.</summary>
    private sealed class OwnPrints : Component
    {
        protected override void OnBegin() => StartRoutine(PrintAll());

        private IEnumerator PrintAll()
        {
            var colors = Enum.GetValues<CustomJerseyColor>();
            var shirts = Scenes.FindAll<SkinnedRenderer>().Where(r => r.Object.Name == Footballer.Shirt).ToArray();
            // ToArray makes the clones now, one per shirt; left lazy, they would only come into
            // being in the loop, after the name and number are set.
            var prints = shirts.Select(_ => FigureScene.Open("main.gpak").Get<SceneObject>("JerseyPrint")!.Clone(Object).GetInChildren<JerseyLogic>()!).ToArray();
            JerseyManager.UpdateJerseyName("PLAYER");
            JerseyManager.UpdateJerseyNumber("10");
            yield return null;
            foreach (var (i, (shirt, print)) in shirts.Zip(prints).Index())
            {
                // The colour is shared by the prints, so it has to be set before each Draw.
                JerseyManager.SetJerseyColor(colors[i % colors.Length]);
                print.Draw(shirt.SharedMaterial!);
                print.PrintOn(shirt);
            }
        }
    }

    private static List<Shirt> Shirts() => FigureScene.Open("catalogue.gpak").Get<ArticleCatalogue>("ArticleCatalogue")!.shirts;
}
