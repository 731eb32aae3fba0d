namespace Ostrelle.Engine;

/// <summary>The running program and its window as the game sees them.</summary>
public static class Application
{
    private static bool? announcedFocus;
    private static bool hasHadFocus;
    private static readonly HashSet<object> runners = [];

    /// <summary>For classes that are no components: the game has got the focus or lost it. Components hear it first.</summary>
    public static readonly Signal<bool> FocusChanged = new();

    /// <summary>Nobody can see the window any more, and frames go on: whoever has something to save does so.</summary>
    public static readonly Signal LeftSight = new();

    /// <summary>Raised with an address that no program of the system has taken.</summary>
    public static readonly Signal<string> Unopened = new();

    /// <summary>Whether frames go on while the window is minimised.</summary>
    public static bool RunsInBackground => runners.Count > 0;

    public static bool IsFocused { get; private set; } = true;

    /// <summary>Whether anybody can see the window: if not, frames go on without pictures and sound.</summary>
    public static bool IsSeen { get; private set; } = true;

    /// <summary>Frames stand still because the window is minimised.</summary>
    public static bool IsPaused { get; private set; }

    /// <summary>The game has asked to end: the window's loop leaves after this frame.</summary>
    public static bool HasQuit { get; private set; }

    /// <summary>The system around the game; the window sets its own.</summary>
    public static Host Host
    {
        get => field ??= new Host();
        set;
    }

    public static string Clipboard
    {
        get => Host.Clipboard;
        set => Host.Clipboard = value;
    }

    /// <summary>The game has the whole monitor; the player also switches this with a key.</summary>
    public static bool FillsScreen
    {
        get => Host.FillsScreen;
        set => Host.FillsScreen = value;
    }

    /// <summary>Frames go on while the window is minimised for as long as anybody asks for it.</summary>
    public static void RunInBackground(object who, bool isNeeded)
    {
        if (isNeeded) runners.Add(who);
        else runners.Remove(who);
    }

    /// <summary>Calls a player who has turned to something else.</summary>
    public static void CallPlayer()
    {
        if (!IsFocused) Host.CallPlayer();
    }

    /// <summary>Raises the quit callbacks, then ends the program's loop.</summary>
    public static void Quit()
    {
        if (HasQuit) return;
        HasQuit = true;
        CallbackLists.RunQuit();
        Preferences.Flush();
    }

    /// <summary>Opens a page in the browser; any other address, as settings from outside may hold, is refused.</summary>
    public static void OpenPage(string address) => Open(address, "http", "https");

    /// <summary>Hands an address to the system; only http, https, mailto and sms are let through.</summary>
    public static void OpenAddress(string address) => Open(address, "http", "https", "mailto", "sms");

    /// <summary>Shows a file that came with the game in whatever the system has for it.</summary>
    public static void OpenFile(string path) => Host.Open(path);

    /// <summary>Tells the game that memory runs short. No desktop system says so by itself; the consoles can.</summary>
    public static void WarnOfLowMemory(string text)
    {
        var manager = Scenes.Find("MemoryManager");
        if (manager) manager.Send("ReceivedMemoryWarning", text);
    }

    /// <summary>
    /// Tells the game about its window; the loop calls this before each frame. False means that no frame is to run.
    /// </summary>
    /// <param name="minimised">Or otherwise out of everybody's sight.</param>
    /// <param name="realDelta">Real seconds since the last call; they pass even if no frame runs.</param>
    public static bool FollowWindow(bool focused, bool minimised, float realDelta = 0)
    {
        // A new window gets its focus some frames after it has opened; the game need not hear of that.
        hasHadFocus |= focused;
        IsFocused = focused || !hasHadFocus;
        var paused = minimised && !RunsInBackground;
        if (paused) Clock.PassPause(realDelta);
        else if (minimised && IsSeen) LeaveSight();
        IsSeen = !minimised;
        if (paused == IsPaused) return !paused;
        IsPaused = paused;
        CallbackLists.RunPause(paused);
        if (paused) Preferences.Flush();
        return !paused;
    }

    /// <summary>The game hears "focused" once when everything has started, and every change from then on.</summary>
    internal static void AnnounceFocus()
    {
        if (!CallbackLists.HasApplicationListeners && !FocusChanged.HasSubscribers) return;
        var now = announcedFocus is null || IsFocused;
        if (now == announcedFocus) return;
        announcedFocus = now;
        CallbackLists.RunFocus(now);
        FocusChanged.Raise(now);
    }

    private static void LeaveSight()
    {
        LeftSight.Raise();
        Preferences.Save();
    }

    private static void Open(string address, params ReadOnlySpan<string> schemes)
    {
        if (Uri.TryCreate(address, UriKind.Absolute, out var uri) && schemes.Contains(uri.Scheme)) Host.Open(uri.AbsoluteUri);
        else Log.Warning($"Not opened, for it is no address of the kind that belongs here: '{address}'.");
    }
}
