namespace Ostrelle.Desktop;

/// <summary>Shows one screen of the content by itself, named as "bundle/screen".</summary>
internal static class ScreenScene
{
    public static SceneObject Build(string name)
    {
        var scene = SceneObject.Template();
        var (file, screen) = name.LastIndexOf('/') is > 0 and var slash ? (name[..slash], name[(slash + 1)..]) : (Bundle.SharedName, name);
        if (!file.Contains('.')) file += ".gpak";
        var bundle = Bundle.Open(Path.Combine(ShippedData.Files, file), out var error);
        if (!bundle) Log.Error(error);
        else if (bundle.Get<SceneObject>(screen) is { } template) Show(template, scene);
        else Log.Error($"'{file}' has no screen '{screen}'.");
        return scene;
    }

    private static void Show(SceneObject template, SceneObject scene)
    {
        var root = new SceneObject("[UI]", scene, widget: true) { Layer = Layers.Number("UI") };
        root.Add<Camera>(camera => (camera.Clear, camera.Background) = (ClearMode.Color, Color.Parse("#0E1B33")));
        root.Add<WidgetRoot>();
        root.Add<WidgetCamera>();
        var copy = template.CloneAsleep();
        copy.SetParent(root, keepWorldPose: false);
    }
}
