namespace Ostrelle.Game;

/// <summary>The panel is loaded with the first text.</summary>
public sealed partial class HeaderTextManager
{
    /// <summary>Texts for which the panel is still to come; after a load that failed they wait for the next one.</summary>
    private static readonly List<HeaderData> mQueuedTexts = [];

    /// <summary>Texts are for the scene that they were queued in.</summary>
    private static GuiManager mQueuedFor;

    private static HeaderTextManager mInstance;

    /// <summary>Shows a text of a kind, now or as soon as the panel is there.</summary>
    /// <param name="callback">Told the kind of this and every later text when it has been shown.</param>
    public static void ShowText(string type, string text, Action<string> callback = null)
    {
        var manager = GuiManager.Instance;
        if (mQueuedFor != manager) mQueuedTexts.Clear();
        mQueuedFor = manager;
        mQueuedTexts.Add(new HeaderData { _HeaderType = type, _Text = text, Callback = callback });
        GuiManager.Open<HeaderTextManager>(
            BundlePath, ShowQueued, manager._OverlayPanels.Object, "TournamentHeader", isAwaited: false,
            onFailed: static () => ZVDebug.LogError("Tournament Header failed to load."));
    }

    public static void HideUi()
    {
        if (mInstance) mInstance.Hide(true);
    }

    private static void ShowQueued(HeaderTextManager headers)
    {
        mInstance = headers;
        HeaderData[] queued = [.. mQueuedTexts];
        mQueuedTexts.Clear();
        foreach (var header in queued) headers.Show(header);
    }

    private sealed class HeaderData
    {
        public string _HeaderType;
        public string _Text;
        public Action<string> Callback;
    }
}
