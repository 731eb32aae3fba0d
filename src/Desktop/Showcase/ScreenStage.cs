using System.Collections;

namespace Ostrelle.Desktop;

/// <summary>What the game's screens need where a scene shows them without the game around them.</summary>
internal static class ScreenStage
{
    /// <summary>The root that screens open below; without a color they lie over what other cameras show.</summary>
    public static SceneObject AddRoot(SceneObject parent, string? color = null)
    {
        var root = new SceneObject("[UI]", parent, widget: true) { Layer = Layers.Number("UI") };
        root.Add<Camera>(camera =>
        {
            (camera.Clear, camera.Depth) = (color is null ? ClearMode.DepthOnly : ClearMode.Color, 10);
            if (color is not null) camera.Background = Color.Parse(color);
        });
        root.Add<WidgetRoot>();
        root.Add<WidgetCamera>();
        root.Add<GuiManager>(manager => (manager._Root, manager._StatePanels, manager._OverlayPanels) = (root, root.Transform, root.Transform));
        return root;
    }

    /// <summary>Reads the game's data and makes a player who knows his way about.</summary>
    /// <param name="service">Answers in the web service's place; without it there is none.</param>
    public static IEnumerator Load(Func<TransferRequest, TransferReply?>? service = null)
    {
        if (service is not null)
        {
            Transfer.Script = service;
            ProductConfig.ServiceAddress = "http://service";
            WebServiceConfig.SetDefaults();
        }
        Transfer.ReadsInPlace = true;
        ResourceManager.Init();
        yield return Wait.Until(static () => ResourceManager.pIsReady);
        GameDataConfig.Init();
        ArticleCatalogue.LoadCatalogues("catalogue.gpak");
        BagManager.Init();
        BoosterManager.Init();
        SaleBagManager.Init();
        ZVStoreData.Init();
        MedalSystemManager.Init();
        new SceneObject("Energy").Add<EnergyManager>();
        yield return Wait.Until(static () =>
            GameDataConfig.pIsReady && ArticleCatalogue.pIsReady && BagManager.pIsReady && ZVStoreData.pCatalogue is not null && EnergyManager.pIsReady && MedalSystemManager.pIsReady);
        TutorialManager._TutorialsComplete = true;
        UserData.Load();
    }
}
