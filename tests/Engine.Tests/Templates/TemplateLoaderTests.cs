/*
 * Checks how TemplateLoader turns XML into objects: ids, attributes and child elements fill
 * fields, parts and other templates are copied in, handler texts are bound to methods, and
 * mistakes come back as messages. Shop and Shelf are the components the templates fill, and Load
 * joins a template with a library of parts. Shop's methods write what they receive into the static
 * heard list. The constructor must register this assembly before a template can name its classes.
 */
namespace Ostrelle.Engine.Tests;

public sealed class TemplateLoaderTests : EngineTest
{
    private static readonly List<object?> heard = [];

    public TemplateLoaderTests()
    {
        // The list is static and would otherwise carry entries from one test into the next.
        heard.Clear();
        ComponentTypes.Register(typeof(TemplateLoaderTests).Assembly);
    }

    public sealed class Shop : Component
    {
        /// <summary>
        /// Without Optional an unfilled field is reported as "Shop._Gold is empty", which is why
        /// the templates here carry an object with this id. The list and the array below may stay
        /// empty.
        /// </summary>
        public SceneObject? _Gold;
        public List<Shelf> _Shelves = [];
        public Transform[] _Spots = [];
        [Optional] public Transform? _Spare;
        public float Price;
        public Item Best = new();
        public List<Item> Items = [];

        public void Buy(string what, int count) => heard.Add((what, count));
        public void Leave() => heard.Add("left");
        public void Chosen(object? value) => heard.Add(value);
        public void Picked(Shelf shelf, bool on, string why) => heard.Add((shelf, on, why));
    }

    public sealed class Item
    {
        public string Name = "";
        public Vector3 Place;
        public SceneObject? Picture;
    }

    public sealed class Shelf : Component
    {
        public ListenerList Clicked = new();
    }

    private static LoadedTemplate Load(string text, string parts = "<parts/>")
    {
        var library = new TemplateLibrary();
        // A faulty parts text fails here, so messages in the result stem from the template itself.
        Assert.Empty(library.Add(parts, "parts.ui.xml"));
        return TemplateLoader.Load(text, "test.ui.xml", (_, _) => null, library);
    }

    /// <summary>Scenes are put together from screens that have files of their own.</summary>
    [Fact]
    public void A_template_may_hold_a_copy_of_another()
    {
        var shelf = TemplateLoader.Load("""<object is="Shelf"><object name="Board" pos="1,0,0"/></object>""", "shelf.ui.xml", static (_, _) => null, new TemplateLibrary());
        // The lookup returns the same shelf for both uses, so each must become a copy with its own
        // position and active state. The brackets in "_Shelves[]" add an entry to the list instead
        // of filling a single field.
        var shop = TemplateLoader.Load("""
            <object is="Shop"><object id="_Gold"/><use of="shelf" id="_Shelves[]" pos="0,2,0"/><use of="shelf" id="_Shelves[]" active="false"/></object>
            """, "shop.ui.xml", (_, _) => shelf.Root, new TemplateLibrary());
        Assert.Empty(shop.Messages);
        var shelves = shop.Root!.Get<Shop>()!._Shelves;
        // The id stands on an object, but the list holds the Shelf component found on it.
        Assert.Equal([(new Vector3(0, 2, 0), true), (Vector3.Zero, false)], shelves.Select(s => (s.Transform.LocalPosition, s.Object.ActiveSelf)));
        Assert.All(shelves, s => Assert.Equal("Board", Assert.Single(s.Object.Children).Name));
    }

    [Fact]
    public void A_template_fills_fields_records_and_handlers()
    {
        // Each shelf element is replaced by the part of that name. {text} takes the attribute of
        // the element, and {count=3} falls back to 3 because neither shelf gives a count. The ids
        // inside the part fill the fields of the Shop above it.
        var loaded = Load("""
            <object is="Shop" Price="2.5">
              <object id="_Gold" pos="1,2,3"><object name="Picture"/></object>
              <shelf text="beer"/>
              <shelf text="bread"/>
              <Best Name="cup" Place="0,1,0" Picture="#Picture"/>
              <Items><item Name="a"/><item Name="b"/></Items>
            </object>
            """, """
            <parts>
              <part name="shelf"><object id="_Shelves[]"><Shelf Clicked="Buy('{text}', {count=3})"/><object id="_Spots[]"/></object></part>
            </parts>
            """);
        Assert.Empty(loaded.Messages);

        var shop = loaded.Root!.Clone().Get<Shop>()!;
        Assert.Equal(2.5f, shop.Price);
        Assert.Equal(new Vector3(1, 2, 3), shop._Gold!.Transform.LocalPosition);
        Assert.Equal(["a", "b"], shop.Items.Select(i => i.Name));
        // "#Picture" names an object in the template; after cloning, the reference must lead to
        // the clone's own child and not to the template's.
        Assert.Same(shop._Gold.Children[0], shop.Best.Picture);
        Assert.Equal(2, shop._Spots.Length);
        Assert.Same(shop.Object, shop._Shelves[1].Object.Parent);
        // The second shelf was written with "bread" and no count, so its click calls Buy("bread",
        // 3).
        shop._Shelves[1].Clicked.Raise();
        Assert.Equal([("bread", 3)], heard);
    }

    [Fact]
    public void A_handler_gets_components_and_the_events_value()
    {
        // Without quotes, value is what the event raises, here true; in quotes it is plain text.
        // #Top names an object, yet Picked gets its Shelf, as the parameter asks for.
        var loaded = Load("<object is='Shop'><object id='_Gold'/><object name='Top' is='Shelf' Clicked=\"Picked(#Top, value, 'value')\"/></object>");
        Assert.Empty(loaded.Messages);
        var shelf = loaded.Root!.Clone().GetInChildren<Shelf>()!;
        shelf.Clicked.Raise(true);
        Assert.Equal([(shelf, true, "value")], heard);
    }

    [Fact]
    public void A_handler_is_the_games_own_method_though_a_panel_on_the_way_has_one_of_that_name()
    {
        // The Panel sits on the same object as the Shelf, so the search for Leave meets it before
        // the Shop.
        var loaded = Load("<object is='Shop'><object id='_Gold'><Panel/><Shelf Clicked='Leave'/></object></object>");
        Assert.Empty(loaded.Messages);
        loaded.Root!.Clone().GetInChildren<Shelf>()!.Clicked.Raise();
        Assert.Equal(["left"], heard);
    }

    /// <summary>
    /// Each template has one mistake and must give exactly one message: the unknown wheel, for
    /// instance, must not also report _Gold as empty. The unclosed object expects "", which every
    /// text contains, so there only the count and the place are checked.
    /// </summary>
    [Theory]
    [InlineData("<object is='Nobody'/>", "There is no class 'Nobody'")]
    [InlineData("<object is='Shop'/>", "Shop._Gold is empty")]
    [InlineData("<object is='Shop'><wheel id='_Gold'/></object>", "There is no element <wheel>")]
    [InlineData("<object is='Shop' Price='dear'><object id='_Gold'/></object>", "'dear' is no Single for 'Price'")]
    [InlineData("<object is='Shop'><object id='_Gold'/><object id='_Silver'/></object>", "No component above has a field '_Silver'")]
    [InlineData("<object is='Shop'><object id='_Gold'/><object id='_Gold'/></object>", "'_Gold' is filled twice")]
    [InlineData("<object is='Shop' _Spare='#Door'><object id='_Gold'/></object>", "There is no object 'Door'")]
    [InlineData("<object is='Shop'><object id='_Gold'/><Shelf Clicked='Sell'/></object>", "has a public method 'Sell'")]
    [InlineData("<object><object></object>", "")]
    [InlineData("<object><spot at='far'/></object>", "'far' is no Vector3")]
    public void What_is_wrong_is_reported_with_its_place(string text, string expected)
    {
        var message = Assert.Single(Load(text, "<parts>\n<part name='spot'>\n<object><object pos='{at}'/></object></part></parts>").Messages);
        Assert.Contains(expected, message.Text);
        Assert.Equal(("test.ui.xml", 1), (message.File, message.Line));
    }
}
