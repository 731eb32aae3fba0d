namespace Ostrelle.Game;

/// <summary>The panel is loaded with the first text.</summary>
public sealed partial class HeaderTextManager
{
    private static readonly List<HeaderData> mQueuedTexts = [];
    private static HeaderTextManager mInstance;
    private static bool mIsLoadingUi;

    /// <summary>Shows a text of a kind, now or as soon as the panel is there.</summary>
    /// <param name="callback">Told the kind of this and every later text when it has been shown.</param>
    public static void ShowText(string type, string text, Action<string> callback = null)
    {
        var header = new HeaderData { _HeaderType = type, _Text = text, Callback = callback };
        if (mInstance && !mIsLoadingUi)
        {
            mInstance.Show(header);
            return;
        }
        mQueuedTexts.Add(header);
        if (mIsLoadingUi) return;
        mIsLoadingUi = true;
        ResourceManager.OnLoadLevelRequested.AddOnce(ForgetLoad);
        ResourceManager.Load(BundlePath, OnLoaded);
    }

    public static void HideUi()
    {
        if (mInstance) mInstance.Hide(true);
    }

    /// <summary>A change of scene drops the load without a word; the texts of that scene are no longer wanted.</summary>
    private static void ForgetLoad(string level)
    {
        mIsLoadingUi = false;
        mQueuedTexts.Clear();
    }

    private static void OnLoaded(ResourceEvent inEvent, string inURL, object inObject, object inUserData)
    {
        if (inEvent == ResourceEvent.PROGRESS) return;
        mIsLoadingUi = false;
        if (inEvent == ResourceEvent.ERROR)
        {
            ZVDebug.LogError("Tournament Header failed to load.");
            return;
        }
        mInstance = Utilities.Instantiate<HeaderTextManager>((SceneObject)inObject, "TournamentHeader", GuiManager.Instance._OverlayPanels.Object);
        HeaderData[] queued = [.. mQueuedTexts];
        mQueuedTexts.Clear();
        foreach (var header in queued) mInstance.Show(header);
    }

    private sealed class HeaderData
    {
        public string _HeaderType;
        public string _Text;
        public Action<string> Callback;
    }
}
