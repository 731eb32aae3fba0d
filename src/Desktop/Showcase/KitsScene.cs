using System.Numerics;
using Ostrelle.Game;

namespace Ostrelle.Desktop;

/// <summary>All shirts with shorts, socks, shoes and men to them, as a squad.</summary>
internal static class KitsScene
{
    private const int Columns = 7;

    public static SceneObject Build()
    {
        var scene = SceneObject.Template("kits");
        Showcase.AddStage(scene, new Vector3(0, 2.9f, -9), new Vector3(0.2f, 0.75f, 0));
        scene.Find("Camera")!.Get<Camera>()!.FieldOfView = 20;
        var players = FigureScene.Open(Footballer.Bundle);
        var skins = players.GetAll<Material>().Where(m => m.Name.StartsWith("Skin_", StringComparison.Ordinal)).ToArray();
        var hair = FigureScene.Open("hair.gpak").GetAll<SceneObject>();
        var shirts = FigureScene.Open("shirt.gpak").GetAll<Material>();
        var (shorts, socks, shoes) = (FigureScene.Open("shorts.gpak").GetAll<Material>(), FigureScene.Open("socks.gpak").GetAll<Material>(), FigureScene.Open("shoes.gpak"));
        var (boots, models) = (shoes.GetAll<Material>(), shoes.GetAll<SceneObject>());
        for (var i = 0; i < shirts.Count; i++)
        {
            var (column, row) = (i % Columns, i / Columns);
            var player = FigureScene.Place(scene, players, new Vector3((column - 3 + row * 0.5f) * 0.78f, 0, 1.2f - row * 2.4f), row == 0 ? 180 : 205, 1);
            var skin = skins[i % skins.Length];
            Footballer.Dress(player, Footballer.Skin, skin, players.Get<Material>(skin.Name.Replace("Skin_", "Eyes_"))!);
            Footballer.Shape(player, skin.Name[5..], 100);
            Footballer.Dress(player, Footballer.Shirt, shirts[i]);
            Footballer.Dress(player, Footballer.Shorts, shorts[i % shorts.Count]);
            Footballer.Dress(player, Footballer.Socks, socks[i % socks.Count]);
            Footballer.Dress(player, Footballer.Shoes, boots[i % boots.Count]);
            if (i < models.Count)
            {
                Footballer.Dress(player, Footballer.Shoes);
                Footballer.Wear(player, models[i]);
            }
            Footballer.Wear(player, hair[i % hair.Count]);
        }
        return scene;
    }

    /// <summary>All shoes, each pair at the feet of a man.</summary>
    public static SceneObject BuildShoes()
    {
        var scene = SceneObject.Template("shoes");
        Showcase.AddStage(scene, new Vector3(0, 0.9f, -4), new Vector3(0, 0.16f, 0.3f));
        scene.Find("Camera")!.Get<Camera>()!.FieldOfView = 19;
        var players = FigureScene.Open(Footballer.Bundle);
        var shoes = FigureScene.Open("shoes.gpak");
        var models = shoes.GetAll<SceneObject>();
        var boots = shoes.GetAll<Material>().Where(m => !models.Exists(o => o.Name == m.Name)).ToArray();
        for (var i = 0; i < boots.Length + models.Count; i++)
        {
            var player = FigureScene.Place(scene, players, new Vector3((i % 5 - 2) * 0.42f, 0, i / 5 * 0.9f), 235, 1);
            if (i >= models.Count) Footballer.Dress(player, Footballer.Shoes, boots[i - models.Count]);
            else
            {
                Footballer.Dress(player, Footballer.Shoes);
                Footballer.Wear(player, models[i]);
            }
        }
        return scene;
    }
}
