namespace Ostrelle.Game;

/// <summary>Lets the player choose with which program he shares something.</summary>
public static class GUISocialShare
{
    private const string PrefabPath_UISocialAppSelectorDialog = "uisocial.gpak/Panel - UISocialAppSelector";

    /// <summary>A desktop hands on mails; everything else the player pastes himself.</summary>
    public static IReadOnlyList<NativeShare.App> SupportedApps { get; } = [NativeShare.App.Default, NativeShare.App.Email];

    public static void Share(string message, string subject, string url) => GuiManager.Open<UISocialAppSelectorDialog>(
        PrefabPath_UISocialAppSelectorDialog,
        selector =>
        {
            // He is choosing already.
            if (selector.isShown) return;
            foreach (var app in SupportedApps) selector.Add(app, subject, message, url);
        },
        GuiManager.Instance._OverlayPanels.Object, "UI - App Selector");
}
