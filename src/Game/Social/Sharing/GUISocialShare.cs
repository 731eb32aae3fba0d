namespace Ostrelle.Game;

/// <summary>Lets the player choose with which program he shares something.</summary>
public static class GUISocialShare
{
    private const string PrefabPath_UISocialAppSelectorDialog = "uisocial.gpak/Panel - UISocialAppSelector";

    public static IReadOnlyList<NativeShare.App> SupportedApps { get; } =
        [NativeShare.App.Facebook, NativeShare.App.WhatsApp, NativeShare.App.Twitter, NativeShare.App.SMS, NativeShare.App.Email];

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
