/*
 * Builds a scene around one screen template taken from a content bundle. Build asks Find for the
 * template and then goes one of three ways: a screen that needs the whole game only logs an error,
 * one that brings its own camera is cloned straight into the scene, and the rest go to a
 * ScreenSample on a UI root with a backdrop. Failures are told through the log alone, so Build
 * still returns its scene, with nothing added.
 */
namespace Ostrelle.Desktop;

/// <summary>Shows one screen of the content by itself, named as "bundle/screen", with sample values in it.</summary>
internal static class ScreenScene
{
    public static SceneObject Build(string name)
    {
        var scene = SceneObject.Template();
        if (Find(name) is not { } template) return scene;
        var state = template.Get<UiMainMenu>() ? States.MainMenu : template.Get<UICareerHud>() ? States.CareerMap : null;
        if (state is not null) Log.Error($"This screen needs the whole game around it: look at it with --state \"{state}\".");
        else if (template.GetInChildren<Camera>() is not null) template.CloneAsleep().SetParent(scene, keepWorldPose: false);
        else
        {
            var root = ScreenStage.AddRoot(scene, "#2C4F8F");
            var backdrop = new SceneObject("Backdrop", root, widget: true);
            backdrop.Add<TextureWidget>(t => (t.Texture, t.Depth) = (Shared("background"), -1000));
            backdrop.Add<Cover>();
            root.Add<ScreenSample>(sample => sample.Template = template);
        }
        return scene;
    }

    private static Texture? Shared(string name) => Bundle.Open(Path.Combine(ShippedData.Files, Bundle.SharedName), out _)?.Get<Texture>(name);

    /// <summary>A name without a bundle is one of the shared screens, or of those built into the program.</summary>
    private static SceneObject? Find(string name)
    {
        // The last slash splits: "a/b/c" gives the file "a/b" and the screen "c". A slash at the
        // very start doesn't count, and the whole name is then looked up in the shared bundle.
        var (file, screen) = name.LastIndexOf('/') is > 0 and var slash ? (name[..slash], name[(slash + 1)..]) : (Bundle.SharedName, name);
        if (!file.Contains('.')) file += ".gpak";
        var bundle = Bundle.Open(Path.Combine(ShippedData.Files, file), out var error);
        if (!bundle) Log.Error(error);
        else if (bundle.Get<SceneObject>(screen) is { } template) return template;
        else if (file == Bundle.SharedName && BuiltIn.Get<SceneObject>(screen) is { } builtIn) return builtIn;
        else Log.Error($"There is no screen '{screen}' in {file}, but {string.Join(", ", bundle.GetAll<SceneObject>().Select(o => $"'{o.Name}'"))}.");
        return null;
    }
}
