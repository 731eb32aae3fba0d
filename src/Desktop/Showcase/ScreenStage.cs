using System.Collections;
using System.Text.Json.Nodes;
using Ostrelle.Backend.World;

namespace Ostrelle.Desktop;

/// <summary>What the game's screens need where a scene shows them without the game around them.</summary>
internal static class ScreenStage
{
    private static readonly string[] women = ["Mia", "Aylin", "Zoë", "Lina"];

    /// <summary>The numbers of their looks.</summary>
    private static readonly Dictionary<string, int> guests = [];

    /// <summary>The root that screens open below; without a color they lie over what other cameras show.</summary>
    public static SceneObject AddRoot(SceneObject parent, string? color = null)
    {
        var root = new SceneObject("[UI]", parent, widget: true) { Layer = Layers.Number("UI") };
        root.Add<Camera>(camera =>
        {
            (camera.Clear, camera.Depth) = (color is null ? ClearMode.DepthOnly : ClearMode.Color, 10);
            if (color is not null) camera.Background = Color.Parse(color);
        });
        var widgets = root.Add<WidgetRoot>();
        root.Add<UIDisplay>(display => display.root = widgets);
        root.Add<WidgetCamera>();
        root.Add<GuiManager>(manager => (manager._Root, manager._StatePanels, manager._OverlayPanels) = (root, root.Transform, root.Transform));
        return root;
    }

    /// <summary>For screens that say how something went.</summary>
    public static void AddPopup(SceneObject root)
    {
        var popup = FigureScene.Open(Bundle.SharedName).Get<SceneObject>("Popup")!.Clone(root).Get<PopupPanel>()!;
        popup.Init();
        root.Get<GuiManager>()!.popupPanel = popup;
    }

    /// <summary>Without them all footballers have the skin and the eyes of one man.</summary>
    public static void AddSkins(SceneObject? parent) =>
        new SceneObject("Content", parent).Add<ContentLoader>(static content => content._skinLoader = FigureScene.Open(Footballer.Bundle).Get<SceneObject>("SkinLoader")!.Get<SkinLoader>()!);

    /// <summary>The loot bags, with their looks.</summary>
    public static void AddBags()
    {
        var bundle = FigureScene.Open("bag.gpak");
        var looks = new[] { ("Free", "lime"), ("FTUE", "red"), ("Common", "blue"), ("Rare", "violet"), ("Premium", "gold"), ("National", "orange") };
        new SceneObject("Bags").Add<UIBagController>(bags => bags._BagTextureInfo = [.. looks.Select(look => new UIBagController.BagTextureInfo
        {
            ID = look.Item1, _BagMaterial = bundle.Get<Material>("Bag-" + look.Item1), _SagaBagMaterial = bundle.Get<Material>("Bag-" + look.Item1), _BagTexture = bundle.Get<Texture>("Picture-" + look.Item2),
        })]);
    }

    /// <summary>Reads the game's data and makes a player who knows his way about.</summary>
    /// <param name="service">Answers in the web service's place, with the data for each kind of request; without it there is none.</param>
    public static IEnumerator Load(Func<string, string>? service = null)
    {
        if (service is not null)
        {
            new SceneObject("Net").Add<ReachabilityVerifier>();
            new SceneObject("Monitor").Add<ConnectivityMonitor>();
            ReachabilityVerifier.ForcedStatus = ReachabilityStatus.NetVerified;
            Transfer.Script = request => Transfer.IsWeb(request.Address) ? Answer(request, service) : null;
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

    /// <summary>Gives them looks of their own, whoever of them is seen first.</summary>
    public static void Meet(IEnumerable<string> ids)
    {
        foreach (var id in ids) LooksOf(id);
    }

    /// <summary>As the service shows it.</summary>
    public static byte[] PictureOf(string id) => Portraits.Of(LooksOf(id));

    /// <summary>Each who is asked for looks unlike the one before. Whoever has an id that begins with a woman's name is one.</summary>
    private static Looks LooksOf(string id)
    {
        lock (guests)
        {
            if (!guests.TryGetValue(id, out var number)) guests[id] = number = 2 * guests.Count + (women.Any(name => id.StartsWith(name, StringComparison.Ordinal)) ? 0 : 1);
            return Looks.Of(number % Looks.Count);
        }
    }

    private static TransferReply Answer(TransferRequest request, Func<string, string> service)
    {
        var question = Path.GetFileName(request.Address);
        if (question.EndsWith(".png", StringComparison.Ordinal))
        {
            var id = Uri.UnescapeDataString(Path.GetFileNameWithoutExtension(question));
            return new(PictureOf(id));
        }
        var data = question == "getUserImageURL" ? $"\"http://service/userImages/{AskedFor(request)}.png\"" : service(question);
        if (question == "getUserByUUID" && JsonNode.Parse(data) is JsonObject profile) data = Dress(profile, Uri.UnescapeDataString(AskedFor(request)));
        return new($$"""{"code":200,"message":"Success","data":{{data}}}""");
    }

    /// <summary>A player looks as he does on his picture.</summary>
    private static string Dress(JsonObject profile, string id)
    {
        profile["CustomizationData"] = LooksOf(id).Dress();
        return profile.ToJsonString();
    }

    /// <summary>The field "data" of the form, still escaped.</summary>
    private static string AskedFor(TransferRequest request) => request.BodyText.Split('&').First(static field => field.StartsWith("data=", StringComparison.Ordinal))[5..];
}
