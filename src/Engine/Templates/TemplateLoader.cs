/*
 * Builds a tree of objects from a template's text. Load makes a loader for one file, and Read
 * parses the XML, replaces parts and creates the root. BuildObject then goes down the elements,
 * with BuildChild deciding whether a child is a field, a component or an object. Plain values are
 * set at once, while ids, references and handlers go into lists, because their targets may not
 * stand yet. Wire works these lists off at the end. All steps share the list of messages, so one
 * bad attribute doesn't stop the rest.
 */
using System.Collections;
using System.Xml;

namespace Ostrelle.Engine;

/// <summary>Where a template's names of textures, materials, sounds and the like are looked up.</summary>
public delegate EngineObject? AssetFinder(Type type, string name);

/// <summary>
/// Turns a template file into a sleeping object tree. It never throws: what can't be read becomes a message with its
/// place, and the member stays empty. docs/screens.md describes the format.
/// </summary>
public sealed partial class TemplateLoader
{
    /// <summary>The element for a copy of another file's template.</summary>
    private const string Copy = "use";

    /// <summary>The element for an object that such a copy has brought along.</summary>
    private const string Present = "the";

    /// <summary>Before the name of an attribute: its value in wide windows.</summary>
    private const string Wide = "wide-";

    private readonly TemplateLibrary library;
    private readonly AssetFinder findAsset;
    private readonly List<TemplateMessage> messages = [];
    /// <summary>
    /// Each component that an element has asked for, with that element. AddComponent looks here to
    /// see what is already taken, and Check goes through it at the end.
    /// </summary>
    private readonly List<(Component Component, MarkupNode Node)> components = [];

    /// <summary>Whose records are being filled: the handlers in them are looked for from there.</summary>
    private Component? recordOwner;

    private TemplateLoader(TemplateLibrary library, AssetFinder findAsset)
    {
        this.library = library;
        this.findAsset = findAsset;
    }

    /// <summary>
    /// A new loader for each call, since its lists are never emptied. Root is null only when the
    /// text is no valid XML; other mistakes leave a tree and messages.
    /// </summary>
    public static LoadedTemplate Load(string text, string file, AssetFinder findAsset, TemplateLibrary? library = null)
    {
        var loader = new TemplateLoader(library ?? TemplateLibrary.Shared, findAsset);
        var root = loader.Read(text, file);
        return new LoadedTemplate(root, loader.messages);
    }

    private SceneObject? Read(string text, string file)
    {
        try
        {
            var node = Expand(MarkupNode.Read(new StringReader(text), file));
            var root = Create(node, null);
            // "shop.screen.xml" names the root "shop". It comes before BuildObject, so that a name
            // or id on the root element can still replace it.
            root.Name = Path.GetFileName(file).Split('.')[0];
            BuildObject(node, root);
            Wire(root);
            return root;
        }
        catch (XmlException e)
        {
            messages.Add(new TemplateMessage(file, e.LineNumber, e.Message));
            return null;
        }
    }

    /// <summary>Replaces a part's use by the part, until a plain element is left.</summary>
    private MarkupNode Expand(MarkupNode use)
    {
        // A part's only element may itself be the use of a part, so this goes on until the name is
        // none. Children aren't replaced here but when their turn comes in BuildObject.
        for (var depth = 0; library.Part(use.Name) is { } part; depth++)
        {
            if (depth == 20)
            {
                Report(use, $"The part '{use.Name}' contains itself.");
                // A plain box takes the place, so that the rest of the template is still built and
                // checked.
                return new MarkupNode("box", use.File, use.Line);
            }
            var used = new HashSet<string>();
            var filled = part.Fill(use, used);
            var node = new MarkupNode(filled.Name, use.File, use.Line) { Text = filled.Text };
            // The part's attribute stays unless the use gives its own. With <box width="{w=100}"
            // color="red"/> and the use w="50" color="blue", width becomes 50 and the red drops
            // out. An attribute that is also a parameter stays, as the use's value is already
            // filled in.
            foreach (var attribute in filled.Attributes)
                if (used.Contains(attribute.Name) || !IsGiven(attribute.Name, use)) node.Attributes.Add(attribute);
            // Parameters have done their work inside the part, so w isn't passed on, while
            // color="blue" is.
            foreach (var attribute in use.Attributes)
                if (!used.Contains(attribute.Name)) node.Attributes.Add(attribute);
            // The part's children come before those of the use.
            node.Children.AddRange(filled.Children);
            node.Children.AddRange(use.Children);
            use = node;
        }
        return use;
    }

    /// <summary>An object of its own, or a copy of another file's template.</summary>
    private SceneObject Create(MarkupNode node, SceneObject? parent)
    {
        // A root has no parent, so both ways of creating an object must do without one. When the
        // template to copy isn't found, a plain object stands in for it, and the element's
        // children still have a place.
        if (node.Name == Copy)
        {
            if (findAsset(typeof(SceneObject), node["of"] ?? "") is SceneObject template)
            {
                var copy = template.CloneAsleep();
                if (parent) copy.SetParent(parent, keepWorldPose: false);
                return copy;
            }
            Report(node, $"There is no template '{node["of"]}'.");
        }
        return parent ? new SceneObject(node.Name, parent, IsOnScreen(node)) : SceneObject.Template(node.Name, IsOnScreen(node));
    }

    /// <summary>
    /// Works on an object that a copy has brought along, at any depth below. Nothing is created,
    /// but attributes, components and children are added as for any element.
    /// </summary>
    private void BuildPresent(MarkupNode node, SceneObject o)
    {
        if (node["name"] is { } name && o.FindDeep(name) is { } present) BuildObject(node, present);
        else Report(node, $"There is no '{node["name"]}' below '{o.Name}'.");
    }

    private void BuildObject(MarkupNode node, SceneObject o)
    {
        // The name wins over the id. From an id only the last piece counts: "_Player1._Label"
        // names the object "_Label", and "_Images[]" names it "_Images". References look for this
        // name.
        if (node["name"] is { } name) o.Name = name;
        else if (node["id"] is { } id) o.Name = id.Replace("[]", "").Split('.')[^1];
        // Only "false" switches the object off; any other text switches it on.
        if (node["active"] is { } active) o.SetActive(active != "false");
        if (node["layer"] is { } layer) o.Layer = Layers.Number(layer);
        if (node["tag"] is { } tag) o.Tag = tag;

        // The order decides who gets an attribute, as SetAny gives it to the first that knows it:
        // the element's component, its companions, the class from "is", and last the transform.
        var targets = new List<Component>();
        if (ComponentTypes.FindElement(node.Name, out var type, out var element))
        {
            targets.Add(AddComponent(o, type, node));
            foreach (var companion in element.With) targets.Add(AddComponent(o, companion, node));
        }
        else if (node.Name == "screen")
        {
            targets.Add(AddComponent(o, typeof(Panel), node));
            ((WidgetTransform)o.Transform).SizeRule = WidgetSize.Fill;
        }
        else if (node.Name is not ("box" or "object" or "scene" or Copy or Present)) Report(node, $"There is no element <{node.Name}>.");
        if (node["is"] is { } className) AddNamed(o, className, node, targets);
        // Taken here because the class from "is" is the last target at this moment; the lines
        // below append more. Child elements can fill its fields.
        var owner = node["is"] is null || targets.Count == 0 ? null : targets[^1];
        // A copy brings components that this element doesn't name, so all of them can be set from
        // here, the last one first.
        if (node.Name is Copy or Present) targets.AddRange(o.Components.Reverse());
        else targets.Add(o.Transform);

        if (node["style"] is { } style) ApplyStyle(node, style, targets);
        foreach (var (key, value) in node.Attributes)
            if (!IsReserved(key)) SetAny(targets, key, value, node);
        // The entrance goes into group 1 and the exit into group 2. The exit is played backwards
        // by its values, so one anim can serve for both.
        if (node["in"] is { } entrance) AddTweens(o, entrance, group: 1, reversed: false, node);
        if (node["out"] is { } exit) AddTweens(o, exit, group: 2, reversed: true, node);
        // Noted before the children are built, which keeps the ids in the order of the template.
        if (node["id"] is { } field) ids.Add((o, field, node));

        foreach (var child in node.Children) BuildChild(Expand(child), o, owner);
    }

    /// <summary>
    /// The name of the element decides, and the order of the tests matters: a field of the owner
    /// goes before a component of the same name, and only what is nothing else becomes a child
    /// object.
    /// </summary>
    private void BuildChild(MarkupNode node, SceneObject o, Component? owner)
    {
        if (node.Name[0] == '_' || (owner is not null && IsRecord(MarkupMembers.Find(owner.GetType(), node.Name))))
        {
            if (owner is null) Report(node, $"<{node.Name}> is a field, but its element has no class.");
            else FillMember(owner, node);
        }
        else if (char.IsUpper(node.Name[0])) BuildComponent(o, ComponentTypes.Find(node.Name), node);
        else if (ComponentTypes.FindElement(node.Name, out var type, out var element) && element.Joins) BuildComponent(o, type, node);
        else if (node.Name == Present) BuildPresent(node, o);
        else BuildObject(node, Create(node, o));
    }

    /// <summary>
    /// Puts a component on the object itself. Its attributes go to it alone, not to the other
    /// components, and its child elements are its members. An id on it names a field for the
    /// object, as on an element.
    /// </summary>
    private void BuildComponent(SceneObject o, Type? type, MarkupNode node)
    {
        if (type is null)
        {
            Report(node, $"There is no component '{node.Name}'.");
            return;
        }
        var component = AddComponent(o, type, node);
        foreach (var (key, value) in node.Attributes)
            if (key == "id") ids.Add((o, value, node));
            else SetAny([component], key, value, node);
        foreach (var child in node.Children) FillMember(component, child);
    }

    private Component AddComponent(SceneObject o, Type type, MarkupNode node)
    {
        var present = o.Get(type);
        // A component is reused if it is of a derived class, or if no element has claimed it yet,
        // as when a copied template brought it along. An exact match that is already claimed means
        // a second one is wanted: two elements of the same class give two components.
        var isAtHand = present && (type != present.GetType() || !components.Exists(c => c.Component == present));
        var component = isAtHand ? present! : o.Add(type);
        components.Add((component, node));
        return component;
    }

    private void AddNamed(SceneObject o, string className, MarkupNode node, List<Component> targets)
    {
        if (ComponentTypes.Find(className) is { } type) targets.Add(AddComponent(o, type, node));
        else Report(node, $"There is no class '{className}'.");
    }

    /// <summary>
    /// Gives the element what it doesn't have itself. With a style of size="20" color="red" and an
    /// element with color="blue", only the size is set. Mistakes are reported at the element, not
    /// at the style.
    /// </summary>
    private void ApplyStyle(MarkupNode node, string style, List<Component> targets)
    {
        if (library.Style(style) is not { } attributes) Report(node, $"There is no style '{style}'.");
        else
            foreach (var (key, value) in attributes.Attributes)
                if (key != "name" && !IsGiven(key, node)) SetAny(targets, key, value, node);
    }

    private void AddTweens(SceneObject o, string name, int group, bool reversed, MarkupNode node)
    {
        if (library.Tween(name) is not { } tweens)
        {
            Report(node, $"There is no anim '{name}'.");
            return;
        }
        foreach (var tween in tweens.Children)
        {
            // The library's node serves other templates too, so it is copied rather than changed.
            // The copy stands at the element that names the anim, and messages lead there.
            var copy = new MarkupNode(tween.Name, node.File, node.Line);
            copy.Attributes.Add(("group", group.ToString(System.Globalization.CultureInfo.InvariantCulture)));
            // For an exit, from="0" to="1" becomes to="0" from="1"; other attributes keep their
            // names.
            foreach (var (key, value) in tween.Attributes)
                copy.Attributes.Add((reversed ? key switch { "from" => "to", "to" => "from", _ => key } : key, value));
            BuildChild(copy, o, null);
        }
    }

    /// <summary>Whether an element has an attribute of its own; its size also stands for the size in wide windows.</summary>
    private static bool IsGiven(string attribute, MarkupNode node) =>
        node[attribute] is not null || IsWide(attribute) && node[attribute[Wide.Length..]] is not null;

    private static bool IsWide(string attribute) => attribute.StartsWith(Wide, StringComparison.Ordinal);

    /// <summary>
    /// The first target with such a member gets the text, and the search ends there even if the
    /// text can't be read. A name that none of them knows is reported.
    /// </summary>
    private void SetAny(List<Component> targets, string name, string text, MarkupNode node)
    {
        if (IsWide(name))
        {
            SetWide(targets, name[Wide.Length..], text, node);
            return;
        }
        foreach (var target in targets)
            if (MarkupMembers.Find(target.GetType(), name) is { } member)
            {
                SetMember(target, member, text, node);
                return;
            }
        Report(node, $"<{node.Name}> has no attribute '{name}'.");
    }

    /// <summary>
    /// The value isn't set on the member but handed to the object's WideLayout, which is added at
    /// the first such attribute. "wide-width" looks for the member "width"; members without a
    /// setter are passed over.
    /// </summary>
    private void SetWide(List<Component> targets, string name, string text, MarkupNode node)
    {
        foreach (var target in targets)
            if (MarkupMembers.Find(target.GetType(), name) is { Set: not null } member)
            {
                if (ReadValue(text, member.Type, out var value)) target.Object.GetOrAdd<WideLayout>().Set(target, member, value);
                else Report(node, $"'{text}' is no {member.Type.Name} for '{member.Name}'.");
                return;
            }
        Report(node, $"<{node.Name}> has no attribute '{name}' for wide windows.");
    }

    /// <summary>
    /// Sorts a text into what must wait and what can be set now. Event lists come first because
    /// they are bound to and need no setter. A record is no component, so its handlers start from
    /// recordOwner. "#Name" waits only if the member can hold a reference; for a string it is plain
    /// text.
    /// </summary>
    private void SetMember(object target, MarkupMember member, string text, MarkupNode node)
    {
        if (typeof(ListenerList).IsAssignableFrom(member.Type)) handlers.Add((target as Component ?? recordOwner!, (ListenerList)member.Get(target)!, text, node));
        else if (text.StartsWith('#') && IsReference(member.Type)) references.Add((target, member, text[1..], node));
        else if (member.Set is null) Report(node, $"'{member.Name}' can't be set.");
        else if (ReadValue(text, member.Type, out var value)) Assign(() => member.Set(target, value), node);
        else Report(node, $"'{text}' is no {member.Type.Name} for '{member.Name}'.");
    }

    /// <summary>
    /// Assets and scene objects are looked up by name through the finder; anything else is read
    /// from the text itself.
    /// </summary>
    private bool ReadValue(string text, Type type, out object? value)
    {
        if (!typeof(Asset).IsAssignableFrom(type) && type != typeof(SceneObject)) return MarkupValues.TryRead(text, type, out value);
        value = findAsset(type, text);
        return (EngineObject?)value;
    }

    /// <summary>
    /// Runs code of the classes being filled, so that an exception costs one member and not the
    /// whole template.
    /// </summary>
    private void Assign(Action set, MarkupNode node)
    {
        try
        {
            set();
        }
        catch (Exception e)
        {
            // Calls by reflection wrap the real exception, whose message says more.
            Report(node, (e.InnerException ?? e).Message);
        }
    }

    /// <summary>Fills a record or list from an element named after the member.</summary>
    private void FillMember(object owner, MarkupNode node)
    {
        // Stays at the last component while nested records are filled, so handlers deep inside
        // them still have a place to start from.
        recordOwner = owner as Component ?? recordOwner;
        if (MarkupMembers.FindItems(owner.GetType(), node.Name) is { } items)
        {
            AddItem(owner, items, node);
            return;
        }
        if (MarkupMembers.Find(owner.GetType(), node.Name) is not { } member)
        {
            Report(node, $"{owner.GetType().Name} has no field '{node.Name}'.");
            return;
        }
        // Lists go first. An element with neither attributes nor children is a plain value:
        // <_Speed>3</_Speed> does the same as the attribute _Speed="3". Anything else is a record.
        if (ItemType(member.Type) is { } item) FillList(owner, member, item, node);
        else if (node.Children.Count == 0 && node.Attributes.Count == 0) SetMember(owner, member, node.Text, node);
        else
        {
            var record = member.Get(owner) ?? Activator.CreateInstance(member.Type)!;
            FillRecord(record, node);
            // Needed for a new record and for a value type, which was filled in a boxed copy.
            member.Set?.Invoke(owner, record);
        }
    }

    /// <summary>One more record of a list whose items are elements of their own.</summary>
    private void AddItem(object owner, MarkupMember list, MarkupNode node)
    {
        var item = Activator.CreateInstance(ItemType(list.Type)!)!;
        // Filled before it is added: a list of value types stores a copy, which later changes
        // wouldn't reach.
        FillRecord(item, node);
        ((IList)list.Get(owner)!).Add(item);
    }

    /// <summary>
    /// Attributes are set before child elements, so where both name a member, the element comes
    /// last. Data assets are filled through this method too.
    /// </summary>
    private void FillRecord(object record, MarkupNode node)
    {
        foreach (var (key, value) in node.Attributes)
            if (MarkupMembers.Find(record.GetType(), key) is { } member) SetMember(record, member, value, node);
            else Report(node, $"{record.GetType().Name} has no field '{key}'.");
        foreach (var child in node.Children) FillMember(record, child);
    }

    /// <summary>
    /// An item is a reference, a plain text or a record. Unreadable texts are reported and left
    /// out, so the list gets shorter.
    /// </summary>
    private void FillList(object owner, MarkupMember member, Type item, MarkupNode node)
    {
        var items = new ArrayList();
        foreach (var child in node.Children)
            if (child.Text.StartsWith('#') && IsReference(item))
            {
                // The index is that of the null added next. Left-out items don't count: with "#A",
                // an unreadable text and "#B", the two references get 0 and 1.
                listReferences.Add((owner, member, items.Count, child.Text[1..], child));
                items.Add(null);
            }
            else if (child.Attributes.Count == 0 && child.Children.Count == 0)
            {
                if (ReadValue(child.Text, item, out var value)) items.Add(value);
                else Report(child, $"'{child.Text}' is no {item.Name}.");
            }
            else
            {
                var record = Activator.CreateInstance(item)!;
                FillRecord(record, child);
                items.Add(record);
            }
        SetList(owner, member, item, items);
    }

    /// <summary>
    /// An array is replaced, as its length is fixed. A list is emptied and filled in place, so a
    /// member without a setter works if it already has one. What it held before, such as defaults,
    /// is gone.
    /// </summary>
    private static void SetList(object owner, MarkupMember member, Type item, ArrayList items)
    {
        if (member.Type.IsArray) member.Set!(owner, items.ToArray(item));
        else
        {
            var list = (IList)(member.Get(owner) ?? Activator.CreateInstance(member.Type)!);
            list.Clear();
            foreach (var value in items) list.Add(value);
            member.Set?.Invoke(owner, list);
        }
    }

    /// <summary>
    /// Null means no list. Only arrays and List&lt;&gt; itself count, not classes derived from it.
    /// </summary>
    private static Type? ItemType(Type type) =>
        type.IsArray ? type.GetElementType()
        : type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GetGenericArguments()[0]
        : null;

    /// <summary>
    /// Interfaces count because an object can be asked for a component by one.
    /// </summary>
    private static bool IsReference(Type type) =>
        type == typeof(SceneObject) || typeof(Component).IsAssignableFrom(type) || type.IsInterface;

    /// <summary>Whether a field can be written as an element: not so a reference, for which the element is an object.</summary>
    private static bool IsRecord(MarkupMember? member) => member is not null && !typeof(EngineObject).IsAssignableFrom(member.Type);

    /// <summary>
    /// Tells Create which kind of object to make; "object" and "scene" are the two elements that
    /// don't belong to the screen.
    /// </summary>
    private static bool IsOnScreen(MarkupNode node) => node.Name is not ("object" or "scene");

    /// <summary>
    /// These are dealt with by name in Create and BuildObject. Without this test they would be
    /// looked for as members as well and mostly be reported as unknown.
    /// </summary>
    private static bool IsReserved(string attribute) =>
        attribute is "name" or "id" or "of" or "active" or "layer" or "tag" or "is" or "style" or "in" or "out";

    private void Report(MarkupNode node, string text) => messages.Add(new TemplateMessage(node.File, node.Line, text));
}

/// <summary>A template's sleeping tree, none if the file is no XML, and what is wrong with it.</summary>
public sealed record LoadedTemplate(SceneObject? Root, IReadOnlyList<TemplateMessage> Messages);
