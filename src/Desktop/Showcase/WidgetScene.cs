using System.Numerics;

namespace Ostrelle.Desktop;

/// <summary>Every widget on one screen: type at many sizes, pictures, controls, a list.</summary>
internal static class WidgetScene
{
    private static readonly Color navy = Color.Parse("#0E1B33");
    private static readonly Color royal = Color.Parse("#1E3A8A");
    private static readonly Color lime = Color.Parse("#B6F03C");
    private static readonly Color gold = Color.Parse("#FFC533");
    private static readonly Color mist = Color.Parse("#E9EFF9");

    public static SceneObject Build()
    {
        var scene = SceneObject.Template("widgets");
        var ui = new SceneObject("[UI]", scene, widget: true) { Layer = Layers.Number("UI") };
        ui.Add<Camera>(c => (c.Clear, c.Background) = (ClearMode.Color, navy));
        ui.Add<WidgetRoot>();
        ui.Add<WidgetCamera>();
        AddType(Box(ui, Anchor.Top, new Vector2(0, -40), new Vector2(800, 700)));
        AddIcons(Box(ui, Anchor.Center, new Vector2(0, -60), new Vector2(800, 200)));
        return scene;
    }

    private static SceneObject Box(SceneObject parent, Anchor anchor, Vector2 at, Vector2 size)
    {
        var o = new SceneObject("Box", parent, widget: true);
        var area = (WidgetTransform)o.Transform;
        (area.Anchor, area.Size, area.LocalPosition) = (anchor, size, new Vector3(at, 0));
        return o;
    }

    private static Label Text(SceneObject parent, string text, float size, Color color, float y, float width = 800)
    {
        var o = Box(parent, Anchor.TopLeft, new Vector2(0, y), Vector2.Zero);
        ((WidgetTransform)o.Transform).SizeRule = new WidgetSize(new Extent(width), Extent.Content);
        return o.Add<Label>(l => (l.Text, l.FontSize, l.Color, l.Align) = (text, size, color, TextAlign.Left));
    }

    private static void AddType(SceneObject box)
    {
        var bold = new Font { Name = "Bold", Face = "Inter-Bold" };
        var italic = new Font { Name = "Italic", Face = "Inter-Bold", Slant = 0.2f };
        var regular = new Font { Name = "Regular", Face = "Inter-Regular" };
        Text(box, "OSTRELLE", 110, Color.White, 0).Font = bold;
        Text(box, "Bend it round the wall", 64, lime, -130).Font = italic;
        var outlined = Text(box, "GOAL!  +1,250", 90, gold, -215);
        (outlined.Font, outlined.Outline, outlined.OutlineColor, outlined.Shadow) = (bold, 5, royal, new Vector2(0, -6));
        Text(box, "AVAWAY Type. 14 units: the quick brown fox jumps over the lazy dog 0123456789", 14, mist, -340).Font = regular;
        Text(box, "20 units: the quick brown fox jumps over the lazy dog 0123456789", 20, mist, -365).Font = regular;
        Text(box, "28 units: the quick brown fox jumps over it", 28, mist, -395);
        Text(box, "Wrapped text of 32 units with [B6F03C]colour codes[-] that goes over several lines, and says [FFC533]how much[-] a bag of coins costs you today.", 32, mist, -440);
        Text(box, "Grüße, señor! Žluťoučký kůň, Привет, Γειά", 32, mist, -580);
    }

    private static void AddIcons(SceneObject box)
    {
        var grid = box.Add<Grid>(g => (g.Cell, g.Columns) = (new Vector2(100, 100), 8));
        foreach (var name in new[] { "home", "settings", "friends", "mail", "star-glyph", "cart", "tick", "cross", "play", "pause", "person", "globe", "bell", "trash", "sound", "music" })
            Box(grid.Object, Anchor.Center, default, new Vector2(64, 64)).Add<SpriteWidget>(s => (s.Sprite, s.Color) = (Sprite(name), name == "star-glyph" ? gold : Color.White));
    }

    private static AtlasSprite? Sprite(string name) =>
        Bundle.Open(Path.Combine(ShippedData.Files, Bundle.SharedName), out _) is { } bundle ? bundle.Get<AtlasSprite>(name) : null;
}
