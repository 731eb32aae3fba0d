/*
 * Shows the footballer from several sides and close up, and holds the helpers with which other
 * showcase scenes open bundles and put players in place. Build and BuildNear each start from a
 * template, aim the camera and hand the players that Place returns to Footballer for hair, skin
 * and shape. Place clones the player asleep, so whoever needs it awake before the scene starts has
 * to wake the tree.
 */
using System.Numerics;

namespace Ostrelle.Desktop;

/// <summary>The footballer from the front, the side and the back, a woman beside him, and from near.</summary>
internal static class FigureScene
{
    public static SceneObject Build()
    {
        var scene = SceneObject.Template("figure");
        Showcase.AddStage(scene, new Vector3(0, 1.3f, -7), new Vector3(0, 0.95f, 0));
        scene.Find("Camera")!.Get<Camera>()!.FieldOfView = 22;
        var players = Open(Footballer.Bundle);
        var hair = Open("hair.gpak").Get<SceneObject>("Crop")!;
        Footballer.Wear(Place(scene, players, new Vector3(-1.45f, 0, 0), 170, 1), hair);
        Footballer.Wear(Place(scene, players, new Vector3(-0.80f, 0, 0), 110, 1), hair);
        // At a turn of 0 he looks along +Z, away from the camera, which shows his back. The others
        // stand near 180 to face it.
        var third = Place(scene, players, new Vector3(-0.15f, 0, 0), 0, 1);
        Footballer.Wear(third, hair);
        Footballer.Wear(third, players.Get<SceneObject>("Gloves")!);
        var woman = Place(scene, players, new Vector3(0.45f, 0, 0), 170, 1);
        // Skin and eyes come as a pair of materials with the same ending, and the shape "Ida"
        // below gives the head that belongs to them.
        Footballer.Dress(woman, Footballer.Skin, players.Get<Material>("Skin_Ida")!, players.Get<Material>("Eyes_Ida")!);
        Footballer.Shape(woman, "Ida", 100);
        Footballer.Wear(woman, hair);
        // The close view is a man 4.2 times as large, sunk by 6: a point 1.65 up his body comes to
        // -6 + 4.2 * 1.65 = 0.93, near the height the stage is set up for.
        Footballer.Wear(Place(scene, players, new Vector3(1.38f, -6.0f, 0), 160, 4.2f), hair);
        return scene;
    }

    /// <summary>Collar, shoulders and face at the distance of the locker room's nearest view.</summary>
    public static SceneObject BuildNear()
    {
        var scene = SceneObject.Template("near");
        Showcase.AddStage(scene, new Vector3(0, 1.6f, -3), new Vector3(0, 1.52f, 0));
        scene.Find("Camera")!.Get<Camera>()!.FieldOfView = 14;
        var players = Open(Footballer.Bundle);
        var hair = Open("hair.gpak").Get<SceneObject>("Quiff")!;
        foreach (var (x, turn) in new[] { (-0.34f, 165f), (0.34f, 20f) }) Footballer.Wear(Place(scene, players, new Vector3(x, 0, 0), turn, 1), hair);
        return scene;
    }

    /// <summary>
    /// Never returns null: a bundle that doesn't open becomes an exception with the reason given by
    /// Bundle.Open.
    /// </summary>
    public static Bundle Open(string name) =>
        Bundle.Open(Path.Combine(ShippedData.Files, name), out var error) is { } bundle ? bundle : throw new InvalidOperationException(error);

    /// <summary>The whole kit that a shirt belongs to, on anybody.</summary>
    public static OutfitData Wear(string shirt) => new()
    {
        shirt = (Shirt)CatalogueManager.GetArticleByID(ArticleType.shirt, shirt),
        shorts = (Shorts)CatalogueManager.GetArticleByID(ArticleType.shorts, shirt.Replace("Shirt", "Shorts")),
        socks = (Socks)CatalogueManager.GetArticleByID(ArticleType.socks, shirt.Replace("Shirt", "Socks")),
        shoes = (Shoes)CatalogueManager.GetArticleByID(ArticleType.shoes, shirt.Replace("Shirt", "Shoes")),
        hair = (Hair)Chance.Pick(CatalogueManager.GetArticleList(ArticleType.hair)),
        skin = (Skin)CatalogueManager.GetDefaultArticleByType(ArticleType.skin),
        Face = (Face)Chance.Pick(CatalogueManager.GetArticleList(ArticleType.face)),
        Ball = (BallStyle)CatalogueManager.GetDefaultArticleByType(ArticleType.ball),
    };

    public static SceneObject Place(SceneObject scene, Bundle players, Vector3 position, float turn, float scale)
    {
        // Works on a clone, so the template in the bundle keeps its pose and can be placed again
        // and again.
        var player = players.Get<SceneObject>(Footballer.Template)!.CloneAsleep();
        // The world pose is dropped because position, turn and scale are set next, relative to the
        // parent. Bag in IconScene counts on this to put a small wearer into a bag.
        player.SetParent(scene, keepWorldPose: false);
        player.Transform.LocalPosition = position;
        player.Transform.LocalEuler = new Vector3(0, turn, 0);
        player.Transform.LocalScale = new Vector3(scale);
        foreach (var (side, sign) in new[] { ("R", 1), ("L", -1) })
        {
            // The sign mirrors the roll of the upper arms, 11 degrees on the right and -11 on the
            // left. Both bones must exist, as a missing one fails here.
            player.FindDeep($"Bip001_{side}_UpperArm")!.Transform.LocalEuler = new Vector3(2, 0, 11 * sign);
            player.FindDeep($"Bip001_{side}_Forearm")!.Transform.LocalEuler = new Vector3(-18, 0, 0);
        }
        return player;
    }
}
