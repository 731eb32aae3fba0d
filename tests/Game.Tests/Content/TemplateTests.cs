/*
 * Puts each scene object of the shipped bundles through a set of theories, one row per bundle file
 * and asset name. Read fetches the original; what has to wake or move happens on a clone. Plain
 * leaves a bare GuiPanel with its clips for the tests that show and hide, while ShowAll removes
 * the game's components and wakes all parts so that texts can be measured. KeysIn, SoundsOf and
 * SpriteNamesOf gather the names that components hold for later use. The facts check the text
 * table, the lessons and the list of components.
 */
namespace Ostrelle.Game.Tests;

/// <summary>Reads every screen and scene file of the content: whatever it names has to be there.</summary>
public sealed class TemplateTests : GameTest
{
    /// <summary>
    /// A limit for shrinking, not for design: a label of size 40 may shrink to 24, but one designed
    /// at 20 may not shrink at all.
    /// </summary>
    private const float SmallestReadable = 24;
    /// <summary>
    /// Compared with the fitted size times the label's own scale, so a large font on a scaled-down
    /// label can still fail.
    /// </summary>
    private const float SmallestOnMonitor = 29.5f;

    /// <summary>
    /// Kept for the whole class, since finding these fields reads all the sources again.
    /// </summary>
    private static readonly HashSet<string> fieldsOfKeys = ShippedContent.FieldsOfKeys();

    /// <summary>
    /// Holds names instead of the objects themselves, so each test reads its template afresh
    /// through Read.
    /// </summary>
    public static TheoryData<string, string> Templates
    {
        get
        {
            var templates = new TheoryData<string, string>();
            foreach (var (file, bundle) in ShippedContent.Bundles())
                foreach (var name in bundle.Names.Distinct().Where(name => bundle.Get<SceneObject>(name))) templates.Add(file, name);
            // The getter is static and reads assets without any test's set-up around it. The reset
            // comes after the loop because the bundles are opened lazily, while it runs.
            ClassState.Reset();
            return templates;
        }
    }

    /// <summary>
    /// The runner makes a new instance for each test, so the source is set again before each one.
    /// </summary>
    public TemplateTests() => Localization.Source = Startup.ReadTexts;

    /// <summary>The loader itself reports unknown elements, fields, methods, pictures and broken rules with file and line.</summary>
    [Theory]
    [MemberData(nameof(Templates))]
    public void Every_template_is_whole(string file, string name)
    {
        // Reading comes first because it fills the log that the next line wants empty.
        var root = Read(file, name);
        Assert.Empty(Logged);
        // An empty key is allowed: such a label has no text to look up.
        Assert.All(root.GetAllInChildren<Label>(includeInactive: true), label => Assert.True(label.Key.Length == 0 || Localization.Has(label.Key), label.Key));
        Assert.All(root.GetAllInChildren<TextInput>(includeInactive: true), input => Assert.True(input.Hint.Length == 0 || Localization.Has(input.Hint), input.Hint));
        Assert.All(KeysIn(root), key => Assert.True(Localization.Has(key), key));
        // Sounds on the list of what is to come pass as well, not just those that ship.
        Assert.All(SoundsOf(root), sound => Assert.True(ShippedContent.IsKnown("sounds.gpak/" + sound), sound));
        // It's enough that any one sprite widget of the template knows the picture. Which widget
        // will show it later isn't checked.
        var sprites = root.GetAllInChildren<SpriteWidget>(includeInactive: true);
        Assert.All(SpriteNamesOf(root), name => Assert.True(sprites.Exists(sprite => sprite.HasSprite(name)), name));
    }

    /// <summary>Whatever its tweens and clips are, a panel has to arrive and to leave, once each.</summary>
    [Theory]
    [MemberData(nameof(Templates))]
    public void Every_panel_shows_and_hides(string file, string name)
    {
        // Templates without a panel at their root pass here unchecked.
        if (Read(file, name).Get<GuiPanel>() is not { } original) return;
        (Screen.Width, Screen.Height) = (864, 1536);
        var panel = Plain(original);
        panel.Object.WakeTree(WidgetRoot.Create().Object);
        // Counters rather than flags, so that an event raised twice fails too.
        var (shown, hidden) = (0, 0);
        panel.OnDidShow.Add(_ => shown++);
        panel.OnDidHide.Add(_ => hidden++);
        panel.Show(true);
        StepSeconds(2);
        // Two seconds after the call the panel must have arrived, and showing must not have raised
        // the hide event.
        Assert.Equal((1, 0), (shown, hidden));
        // Has to be asked while the panel stands, before Hide. Only panels that can be exclusive
        // are asked for their back button.
        var isBackKeyDead = panel._CanSetToExclusive && panel._BackButton.Object.Active && WidgetCamera.IsCovered(panel._BackButton.Object);
        Assert.False(isBackKeyDead, "Something lies over the middle of the button that the back key presses.");
        panel.Hide(true);
        StepSeconds(2);
        Assert.Equal((1, 1), (shown, hidden));
    }

    /// <summary>What has faded or moved out with its panel has to be back with it: screens are kept and shown again.</summary>
    [Theory]
    [MemberData(nameof(Templates))]
    public void Every_panel_looks_the_same_again_when_it_comes_back(string file, string name)
    {
        // A panel that is destroyed on hiding never comes back, so there is nothing to compare.
        if (Read(file, name).Get<GuiPanel>() is not { _DestroyOnHide: false } original) return;
        var panel = Plain(original);
        panel.Object.WakeTree(WidgetRoot.Create().Object);
        // The tuple is evaluated from left to right on the same panel, so the second look follows
        // a full round of showing and hiding.
        var (first, second) = (ShowAndLook(panel), ShowAndLook(panel));
        // Only lines that are new in the second look count. A part left faded reads "alpha 0.000"
        // where the first look had "alpha 1.000", and is reported; a line that is merely absent
        // the second time isn't.
        Assert.True(second.TrueForAll(first.Contains), string.Join('\n', second.Except(first)));
    }

    /// <summary>In every language and window each text has room to be read: none is cut off or shrunk beyond recognition.</summary>
    [Theory]
    [MemberData(nameof(Templates))]
    public void Every_text_fits(string file, string name)
    {
        // Only templates laid out with a WidgetTransform are measured; others pass.
        if (Read(file, name) is not { Transform: WidgetTransform } original) return;
        var cramped = new List<string>();
        foreach (var language in Localization.Languages)
            foreach (var (width, height) in new[] { (864, 1536), (1152, 1536), (1280, 720), (1440, 1080) })
            {
                (Screen.Width, Screen.Height, Localization.Language) = (width, height, language);
                // A fresh copy for each language and window, made after both are set, so that no
                // text keeps a size fitted under earlier ones.
                var copy = ShowAll(original);
                // With a font size of 40, a fitted 30 passes and a fitted 22 is cramped; with a
                // font size of 20, 19 already is.
                foreach (var label in copy.GetAllInChildren<Label>(includeInactive: true))
                    if (label.Text.Length > 0 && label.FittedSize < Math.Min(label.FontSize, SmallestReadable))
                        cramped.Add($"{language}, {width}x{height}, {label.Object.Path}: {label.Text}");
            }
        Assert.True(cramped.Count == 0, string.Join('\n', cramped));
    }

    /// <summary>A monitor stands further away than a hand: there all texts are at least 14 pixels high in a window of 1280x720.</summary>
    [Theory]
    [MemberData(nameof(Templates))]
    public void No_text_is_tiny_in_a_wide_window(string file, string name)
    {
        // Decided by name first, so that these templates aren't even read.
        var isForDevelopers = name.StartsWith("Gallery", StringComparison.Ordinal) || name.StartsWith("PfUiSceneObjects", StringComparison.Ordinal);
        if (isForDevelopers || Read(file, name) is not { Transform: WidgetTransform } original) return;
        (Screen.Width, Screen.Height) = (1280, 720);
        // A fitted size of 40 at scale 0.7 counts as 28 and is too small; 30 at scale 1 passes.
        // Scales of parents are left out of the sum.
        var tiny = ShowAll(original).GetAllInChildren<Label>().FindAll(static label => label.FittedSize * label.Transform.Scale.Y < SmallestOnMonitor);
        Assert.True(tiny.Count == 0, string.Join('\n', tiny.ConvertAll(static label => $"{label.Object.Path}: {label.Text}")));
    }

    [Fact]
    public void The_list_of_components_names_only_what_there_is()
    {
        // The search climbs from the folder of the test's binaries, so the documentation has to
        // lie in that folder or above it.
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(folder.FullName, "docs", "components.md"))) folder = folder.Parent;
        var rows = File.ReadLines(Path.Combine(folder.FullName, "docs", "components.md")).Where(static line => line.StartsWith("| `"));
        // Takes the names in backticks from the first column: splitting "`A`, `B.C`" at the
        // backticks leaves A and B.C at the odd places, and the text between them at the even
        // ones.
        Assert.All(rows.SelectMany(static row => row.Split('|')[1].Split('`').Where(static (_, i) => i % 2 == 1)), static name => Assert.True(IsThere(name), name));
    }

    /// <summary>A template doesn't say what will stand in its bubble.</summary>
    [Fact]
    public void Every_lesson_fits_its_bubble()
    {
        // Made a list because it is gone through once per language.
        var lessons = KeysIn(Read("en-US/Data/main.gpak", "Lessons")).ToList();
        var panel = Read("en-US/Data/main.gpak", "TutorialPanel").CloneAsleep();
        panel.WakeTree(WidgetRoot.Create().Object);
        var words = panel.Get<TutorialPanel>()._MiniInstructionsLabel;
        var cramped = new List<string>();
        foreach (var language in Localization.Languages)
        {
            // Has to precede Localization.Get and Localization.Number, which the inner loop calls
            // for the current language.
            Localization.Language = language;
            foreach (var lesson in lessons)
            {
                // The number stands in for what the game fills into gap 0. A lesson without a gap
                // ignores it.
                words.Text = string.Format(Localization.Get(lesson), Localization.Number(1200));
                // Stricter than the test of all templates: any shrinking counts, even if the text
                // stays readable.
                if (words.FittedSize < words.FontSize) cramped.Add(words.Text);
            }
        }
        // Without this, an empty list of lessons would pass as if all had fitted.
        Assert.NotEmpty(lessons);
        Assert.Empty(cramped);
    }

    /// <summary>The back of a tile is small, and German words are long.</summary>
    [Fact]
    public void What_is_told_about_an_article_fits_the_back_of_its_tile()
    {
        // ShowAll has removed the game's components, so none of them overwrites the texts that the
        // loop puts in. Find takes the first label of that name, which stands for all tiles.
        var tile = ShowAll(Read("en-US/Data/lockerpanel.gpak", "Panel - LockerRoom")).GetAllInChildren<Label>().Find(static label => label.Name == "infoLabel");
        var rows = Csv.Read(File.ReadAllText(Path.Combine(ShippedData.Files, "Localization.csv"))).FindAll(static row => row[0].StartsWith("about_", StringComparison.Ordinal));
        Assert.NotEmpty(rows);
        var cramped = new List<string>();
        // Skips the key, so the languages are measured as plain texts without switching
        // Localization.
        foreach (var text in rows.SelectMany(static row => row.Skip(1)))
        {
            tile.Text = text;
            if (tile.FittedSize < tile.FontSize) cramped.Add(text);
        }
        Assert.Empty(cramped);
    }

    [Fact]
    public void Every_text_is_there_in_every_language()
    {
        var rows = Csv.Read(File.ReadAllText(Path.Combine(ShippedData.Files, "Localization.csv")));
        // The first row sets the width for all others: the key and at least two languages.
        Assert.True(rows[0].Length > 2);
        Assert.All(rows, row => Assert.True(row.Length == rows[0].Length && row.All(text => text.Length > 0), row[0]));
        // A key that occurs twice makes the distinct count smaller than the count of rows.
        Assert.Equal(rows.Count, rows.Select(row => row[0]).Distinct().Count());
    }

    [Fact]
    public void Every_text_that_the_code_names_is_there()
    {
        var keys = Csv.Read(File.ReadAllText(Path.Combine(ShippedData.Files, "Localization.csv"))).ConvertAll(static row => row[0]);
        // A text such as "arena_" that the code continues with a plus isn't whole: it passes if at
        // least one key begins with it. A whole one must match exactly.
        var missing = ShippedContent.TextsInSources().Where(text => !(text.IsWhole ? keys.Contains(text.Key) : keys.Exists(key => key.StartsWith(text.Key, StringComparison.Ordinal))));
        Assert.Empty(missing.Select(static text => text.Key));
    }

    /// <summary>A component, or a member of any class: "Class.Member".</summary>
    private static bool IsThere(string name) => name.Split('.') is [var type, var member]
        ? typeof(GuiPanel).Assembly.GetType($"{typeof(GuiPanel).Namespace}.{type}")?.GetMember(member) is { Length: > 0 }
        : ComponentTypes.Find(name) is not null;

    /// <summary>A copy that shows all that the template holds, without the game's behaviour.</summary>
    private static SceneObject ShowAll(SceneObject original)
    {
        // The order matters: behaviour goes while the copy sleeps, all parts are switched on, and
        // only then does the tree wake, so that inactive parts wake and are laid out too.
        var copy = WithoutBehaviour(original);
        foreach (var part in copy.GetAllInChildren<Transform>(includeInactive: true)) part.Object.SetActive(true);
        copy.WakeTree(WidgetRoot.Create().Object);
        foreach (var cascade in copy.GetAllInChildren<Cascade>()) cascade.Enabled = false;
        return copy;
    }

    /// <summary>A sleeping copy of which only the engine's part is left.</summary>
    private static SceneObject WithoutBehaviour(SceneObject original)
    {
        // Cloned asleep so that the game's components are destroyed before they can wake and act.
        // The assembly of GuiPanel tells them from the engine's.
        var copy = original.CloneAsleep();
        foreach (var component in copy.GetAllInChildren<Component>(includeInactive: true))
            if (component.GetType().Assembly == typeof(GuiPanel).Assembly) component.DestroyNow();
        return copy;
    }

    /// <summary>
    /// The error is dropped and null isn't handled, so callers have to pass a file and a name that
    /// exist.
    /// </summary>
    private static SceneObject Read(string file, string name) =>
        Bundle.Open(Path.Combine(ShippedData.Folder, file), out _)!.Get<SceneObject>(name)!;

    /// <summary>A copy without the game's behaviour: only what brings panels in and out is left.</summary>
    private static GuiPanel Plain(GuiPanel original)
    {
        // The panel may be of a derived class with behaviour of its own. A bare GuiPanel takes
        // over its public instance fields, read from the clone's panel and not from the
        // original's.
        var copy = original.Object.CloneAsleep();
        var settings = copy.Get<GuiPanel>();
        var plain = copy.Add<GuiPanel>(panel =>
        {
            foreach (var field in typeof(GuiPanel).GetFields().Where(f => !f.IsStatic && !f.IsInitOnly)) field.SetValue(panel, field.GetValue(settings));
        });
        // Runs after the fields are copied, because it also destroys the panel that they came
        // from, as well as panels further down. Clips stay, since they may move the panel in and
        // out.
        foreach (var component in copy.GetAllInChildren<Component>(includeInactive: true))
            if (component != plain && component is not Anim3D && component.GetType().Assembly == typeof(GuiPanel).Assembly) component.DestroyNow();
        return plain;
    }

    /// <summary>Each part of a panel that stands, as long as it rests; then the panel leaves again.</summary>
    private static List<string> ShowAndLook(GuiPanel panel)
    {
        panel.Show(true);
        StepSeconds(2);
        var looks = Look(panel);
        // Looks after 2, 2.1 and 2.4 seconds and keeps the lines common to all three. A part that
        // keeps turning has another line each time and drops out, so endless motion can't fail the
        // comparison.
        foreach (var pause in (ReadOnlySpan<float>)[0.1f, 0.3f])
        {
            StepSeconds(pause);
            looks = [.. looks.Intersect(Look(panel))];
        }
        // Leaves the panel hidden, as the next call expects to find it.
        panel.Hide(true);
        StepSeconds(2);
        return looks;
    }

    /// <summary>
    /// The path ties each line to its part, and three decimals swallow tiny differences in the
    /// floats. Inactive parts aren't listed.
    /// </summary>
    private static List<string> Look(GuiPanel panel) => panel.GetAllInChildren<Transform>().ConvertAll(static part => FormattableString.Invariant(
        $"{part.Object.Path}: at {part.LocalPosition:0.000}, scale {part.LocalScale:0.000}, turn {part.LocalEuler:0.000}, alpha {AlphaOf(part.Object):0.000}"));

    /// <summary>A panel fades with all that it holds, a widget by itself.</summary>
    private static float AlphaOf(SceneObject part) => (part.Get<Panel>() is { } panel ? panel.Alpha : 1) * (part.Get<Widget>() is { } widget ? widget.Alpha : 1);

    /// <summary>
    /// An empty name means no sound and is dropped at the end. A new component with a sound needs
    /// its own case here, or its sound goes unchecked.
    /// </summary>
    private static IEnumerable<string> SoundsOf(SceneObject root) =>
        root.GetAllInChildren<Component>(includeInactive: true).SelectMany(static component => component switch
        {
            Button button => [button.Sound],
            CheckBox check => [check.Sound],
            GuiPanel panel => [panel._InSFX, panel._OutSFX],
            Anim3D clips => clips._Anims.Select(clip => clip._AudioClip),
            _ => Enumerable.Empty<string>(),
        }).Where(static sound => sound.Length > 0);

    /// <summary>What the game's components look up later, also in the records that they hold.</summary>
    private static IEnumerable<string> KeysIn(SceneObject root) => root.GetAllInChildren<Component>(includeInactive: true).SelectMany(KeysIn);

    /// <summary>
    /// Goes down only into objects of the game's assembly, which ends the recursion at strings and
    /// library types. An array of strings outside TriviaManager also matches the case of entries,
    /// but each string then yields nothing. Components and scene objects among the entries are
    /// skipped: following them could run in circles. A record held directly in a field, not in a
    /// collection, isn't entered.
    /// </summary>
    private static IEnumerable<string> KeysIn(object record) =>
        record.GetType().Assembly != typeof(GuiPanel).Assembly ? [] : record.GetType().GetFields().SelectMany(field => field.GetValue(record) switch
        {
            string { Length: > 0 } key when fieldsOfKeys.Contains(field.Name) => [key],
            string[] keys when record is TriviaManager => keys,
            IEnumerable<object> entries => entries.Where(static entry => entry is not (null or Component or SceneObject)).SelectMany(KeysIn),
            _ => Enumerable.Empty<string>(),
        });

    /// <summary>The pictures that screens put up later, by their names.</summary>
    private static IEnumerable<string> SpriteNamesOf(SceneObject root) =>
        from component in root.GetAllInChildren<Component>(includeInactive: true)
        from field in component.GetType().GetFields()
        where field.FieldType == typeof(string) && field.Name.Contains("Sprite", StringComparison.Ordinal)
        select (string)field.GetValue(component) into name
        where name is { Length: > 0 }
        select name;
}
