/*
 * Routes the words of "dbg" to small static methods that act on the engine, the resources or the
 * preferences. OnExecute splits off the command and hands the rest on as values; many of the
 * methods check the count with list patterns, and either write a usage line or quietly do nothing
 * when it doesn't fit. An unknown command returns false. Frame rate, disguise, animation tracing
 * and timing are kept in the classes called from here, so they stay set after the command has
 * ended.
 */
using System.Text.RegularExpressions;
using Ostrelle.Game.DebugPerformance;

namespace Ostrelle.Game;

/// <summary>"dbg": the log, stored switches, memory, the frame rate and what else helps to find a fault.</summary>
public sealed partial class DebugConsole() : ConsoleModule("dbg", "Help from DebugConsole",
    "capture on/off   clear   deviceinfo   dpp KEY   dump   fr on/off   lang deutsch   leet 20   load Main   localtime on/off   log lwes   logpriority all/high/mid/low   "
    + "mail   mask add/rm 4   memdump   panel common.gpak/Eula   save   so r/c/s/o   tfr 60   time   ui   uianim on/off   unload BUNDLE   wsdbg on/off")
{
    /// <summary>
    /// A word that matches one of these is replaced by the spelling here before the switch compares
    /// it exactly. Other commands must be typed just as their case is written, so a new one that
    /// should be as lenient has to stand here and in the switch.
    /// </summary>
    private static readonly string[] writtenInAnyCase = ["deviceinfo", "dump", "mail", "email", "so", "showad"];

    public override bool OnExecute(List<string> args, string baseCommand)
    {
        // Without further words this is empty, and the commands that read values[0] directly,
        // "tfr", "localtime" and "capture", then end with an exception.
        var values = args.Skip(1).ToArray();
        switch (Array.Find(writtenInAnyCase, known => Utilities.Equals(known, args[0])) ?? args[0])
        {
            case "deviceinfo": Write("Device Model : " + PlatformUtilities.GetDeviceModel()); break;
            case "tfr": SetFrameRate(values[0]); break;
            case "dump": Dump(); break;
            case "mail" or "email": Utilities.SendEmail(); break;
            // Exactly one word becomes the identifier; none or several give an empty one.
            case "memdump": MemDump.WriteToFile(values is [var identifier] ? identifier : ""); break;
            case "so": ShowObjects(values); break;
            case "fr": ShowOverlay(values); break;
            case "dpp": DeletePreferences(values); break;
            case "mask": ChangeMask(values); break;
            case "logpriority": ChangePriority(values); break;
            case "log": ChooseLogged(values); break;
            case "save": SaveLogging(); break;
            case "clear": ForgetLogging(); break;
            case "ui": WriteAndLog("Ui State : \n" + (ZVUI.pCurrentExclusiveUI is { } ui && ui ? ui.Object.Name : "null")); break;
            case "localtime": UseLocalTime(values[0] == "on"); break;
            case "capture": Capture(values); break;
            case "load": LoadScene(values); break;
            case "panel": GuiManager.Open<GuiPanel>(string.Join(' ', values)); break;
            case "lang": ChangeLanguage(values); break;
            case "leet": Disguise(values); break;
            case "time": Measure(values); break;
            case "s3": Switch("s3", values, "Loading from s3 : "); break;
            case "wsdbg": Switch("wsdbg", values, "Web Service Debug enabled? : ", save: true); break;
            case "wsalt": Switch("wsalt", values, "Web Service alt Debug enabled? : ", save: true); break;
            case "unload": Unload(values); break;
            case "onesignal": WriteAndLog("OpenSignal UserID : " + (UserData.HasKey(GameConfig.OneSignaluserID) ? UserData.GetString(GameConfig.OneSignaluserID) : "Not Available")); break;
            case "uianim": TraceAnimations(values); break;
            case "showad": ShowAd(values); break;
            default: return false;
        }
        return true;
    }

    private static void SetFrameRate(string rate)
    {
        // A word that is no number changes nothing, so "dbg tfr x" merely shows the present
        // target.
        if (IsNumber(rate, out var frames)) (Clock.TargetFrameRate, Clock.IsRateExact) = (frames, true);
        Write($"Target Frame Rate set to : {Clock.TargetFrameRate}");
    }

    private static void Dump()
    {
        using var text = new StringWriter();
        ResourceManager.Dump(text);
        // A scene without a LevelInit is no error: the file then holds the resources alone. Of
        // several, the first found is dumped.
        if (Scenes.FindAll<LevelInit>(includeInactive: true) is [var first, ..]) first.Dump(text);
        FileUtilities.WriteToFile("Dump.txt", text.ToString());
    }

    private static void ShowObjects(string[] values)
    {
        if (values is [var tag]) SceneObjects.Show(tag);
        else Write("Invalid no of arguments, Usage \n dbg so {type}\n r = renderers, c = Cameras");
    }

    private static void ShowOverlay(string[] values)
    {
        if (values is not [var state]) return;
        // Inactive ones must be included, because an overlay that was switched off could otherwise
        // not be found again to switch it on.
        foreach (var overlay in Scenes.FindAll<UiDebugInfo>(includeInactive: true)) overlay.Object.SetActive(state == "on");
    }

    private static void Capture(string[] values)
    {
        if (values[0] == "on")
        {
            CaptureFrames.StartCapture(values.Length > 1 ? Number(values[1]) : 25);
            Write("Started Screen Capture");
        }
        else if (values[0] == "off")
        {
            CaptureFrames.EndCapture();
            Write("Ended Screen Capture");
        }
    }

    private static void LoadScene(string[] values)
    {
        if (values is [var scene]) ResourceManager.LoadLevel(scene);
        else Write("Error!! Invalid number of args. Enter scene name to load.");
    }

    private static void ChangeLanguage(string[] values)
    {
        // The invariant culture keeps "i" an "I" on a Turkish device too, so the same word gives
        // the same language name everywhere.
        if (values is [var language]) Localization.Language = language.ToUpperInvariant();
        else Write("Error!! Invalid number of args. Enter language you want to set.");
    }

    /// <summary>Texts that stay as they were don't come from the tables. Colours and places for values keep their signs.</summary>
    private static void Disguise(string[] values)
    {
        // No word counts as 0, and 0 or less removes the disguise. Otherwise the function stays in
        // Localization and works on texts given to it later: "[ff0000]Win {0}" is cut into
        // "[ff0000]", "Win " and "{0}", and "Win " alone is changed.
        var degree = values is [var wanted] ? Number(wanted) : 0;
        Localization.Disguise = degree <= 0 ? null : text => Passages().Replace(text, part => part.Value[0] is '[' or '{' ? part.Value : part.Value.ToLeet(degree));
    }

    /// <summary>Notes how long the game takes from one of its states to the next, and from the last note to a word.</summary>
    private static void Measure(string[] values)
    {
        // The set-up runs only while logging is off, which keeps later calls from adding the state
        // handler again. It is hooked only if the state machine exists at that moment.
        if (!TimeLogger._LoggingEnabled)
        {
            TimeLogger.Init();
            if (GraskFSM.pInstance) GraskFSM.pInstance.OnStateChange.Add(static () => TimeLogger.Log(GraskFSM.pInstance.current.name));
        }
        TimeLogger.Log(values is [var tag, ..] ? tag : "Console");
    }

    private static void Unload(string[] values)
    {
        const string ending = ".gpak";
        var before = Environment.WorkingSet;
        // The ending may be left out: "common" and "common.gpak" both unload "common.gpak".
        // Without a name, just the unused assets go.
        if (values is [var bundle, ..])
            ResourceManager.Unload(bundle.EndsWith(ending, StringComparison.Ordinal) ? bundle : bundle + ending, forceUnload: true, unloadLoadedObjects: true);
        ResourceManager.UnloadUnusedAssets();
        // Collected before the memory is measured again, so that objects released by the unloading
        // can show in the difference.
        GC.Collect();
        Write("Unloaded unused assets, : " + Utilities.FormatBytes(Math.Abs(Environment.WorkingSet - before)));
    }

    private static void TraceAnimations(string[] values)
    {
        if (values is not [var state]) return;
        AnimBase.pDebugAll = state == "on";
        Write($"UI Anim Debug enabled? : {AnimBase.pDebugAll}");
    }

    /// <summary>
    /// The reward video answers through a handler, so its status line can come after the command
    /// has returned.
    /// </summary>
    private static void ShowAd(string[] values)
    {
        if (values is not [var kind]) Write("Invalid arguments, try \"dbg ad int/vid\" to show an ad");
        else if (kind == "int") TizoAdManager.ShowInterstitials(AdsPlacementType.LevelCompleted, 1);
        else if (kind != "vid") Write("Invalid command!, try \"dbg ad int/vid\" to show an ad");
        else
            TizoAdManager.ShowRewardAds(VideoRewardTypes.Coins,
                static (_, state) => Write($"Tried to show a reward video with status -> {state}"), "from_dbg");
    }

    /// <summary>
    /// Three kinds of passage: a closed pair of brackets, a closed pair of braces, or a run without
    /// an opening sign. None can match empty text, which Disguise relies on when it reads the first
    /// character. An opening sign that is never closed matches nothing and is copied as it stands.
    /// </summary>
    [GeneratedRegex(@"\[[^]]*\]|\{[^}]*\}|[^[{]+")]
    private static partial Regex Passages();
}
