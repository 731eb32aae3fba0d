using System.Text.RegularExpressions;

namespace Ostrelle.Game;

/// <summary>
/// The developers' console. It stays out of players' sight: the settings have to have been opened often enough, then so many
/// fingers touch the screen one after the other, and the first line that is typed has to be the pass phrase.
/// </summary>
public sealed partial class UiConsole : BaseBehaviour
{
    private const string ClearCommand = "cls";
    private const int MostUnread = 50;

    private static readonly Dictionary<string, IConsole> mConsoles = [];
    private static UiConsole mInstance;
    private static bool isEnabled;

    /// <summary>Output longer than this is cleared before the next line.</summary>
    public int _MaxLength = 5000;
    public TextInput _InputField;
    public WidgetTransform _Panel;
    public Label _TextField;

    /// <summary>So many fingers at a time open the console.</summary>
    public int[] _UnlockPattern = [3, 7, 2];

    /// <summary>Seconds for the gesture, from its first step on.</summary>
    public float _Time = 5;

    /// <summary>Seconds after a press from which on a drag moves the panel.</summary>
    public float _DragHoldTime = 1;

    public ScrollView _Output;

    /// <summary>Names the commands to who knows the phrase, and behind one what may follow it.</summary>
    public Label _Commands;
    public SceneObject mCanvas;

    /// <summary>What was logged while nobody looked, the latest only: players' games never put a text together for it.</summary>
    private readonly Queue<string> unread = new();
    private readonly List<string> mHistory = [];
    private bool mIsUnlocked;
    private bool mIsVisible;
    private int mCommandIndex;
    private float mClickTime;
    private int mIndex;
    private float mTimer;
    private float seenHeight;

    /// <summary>Whether the gesture is watched for. On a desktop, Ctrl with a digit then stands for so many fingers.</summary>
    public static bool pEnableConsole
    {
        get => isEnabled;
        set => Input.AllowsManyFingers = isEnabled = value;
    }

    public static void Register(string baseCommand, IConsole listener)
    {
        if (string.IsNullOrEmpty(baseCommand))
        {
            WriteLine("Error! command cannot be empty.");
            return;
        }
        var word = baseCommand.ToLowerInvariant();
        if (!mConsoles.TryAdd(word, listener)) WriteLine($"Error! {word} already exists.");
    }

    public static void WriteLine(string line)
    {
        var output = mInstance._TextField;
        output.Text = (output.Text.Length > mInstance._MaxLength ? "" : output.Text) + "\n" + line;
    }

    /// <summary>Shows the beginning of a message of the log.</summary>
    public static void LogHandler(string logString, string stackTrace, LogKind type)
    {
        if (!mInstance || string.IsNullOrEmpty(logString)) return;
        if (mInstance.mIsVisible) WriteMessage(logString);
        else
        {
            if (mInstance.unread.Count == MostUnread) mInstance.unread.Dequeue();
            mInstance.unread.Enqueue(logString);
        }
    }

    public void ShowUI(bool show)
    {
        mIsVisible = show;
        mCanvas.SetActive(show);
        if (show)
        {
            while (unread.TryDequeue(out var message)) WriteMessage(message);
            _InputField.Select();
        }
        Input.SwallowTouches();
    }

    /// <summary>Runs the line that has been typed.</summary>
    public void OnCheatEntered()
    {
        var typed = _InputField.Value;
        if (typed.Length == 0) return;
        if (!mIsUnlocked) Unlock(typed);
        else if (Blanks().Replace(typed.Trim(), " ") is var line && mConsoles.TryGetValue(line.Split(' ')[0], out var module)) Run(module, line);
        else WriteLine("Invalid command : " + typed);
    }

    public void OnTyped(string typed)
    {
        if (mIsUnlocked)
            _Commands.Text = mConsoles.GetValueOrDefault(typed.TrimStart().Split(' ')[0]) is ConsoleModule module
                ? module.Words : string.Join("   ", mConsoles.Keys.Order(StringComparer.Ordinal));
    }

    public void PreviousCommand(bool showPrev)
    {
        if (mHistory.Count == 0) return;
        mCommandIndex = Math.Clamp(mCommandIndex + (showPrev ? -1 : 1), 0, mHistory.Count);
        if (mCommandIndex < mHistory.Count) _InputField.Value = mHistory[mCommandIndex];
    }

    public void OnSelect() => mClickTime = Clock.RealTime;

    public void OnDrag()
    {
        if (Clock.RealTime - mClickTime <= _DragHoldTime) return;
        _Panel.Position = WidgetCamera.Current.Camera.ScreenToWorld(new Vector3(WidgetCamera.LastEventPosition, 0));
    }

    protected override void OnWake()
    {
        if (mInstance)
        {
            Object.Destroy();
            return;
        }
        mInstance = this;
        Register(ClearCommand, null);
        var panel = EventListener.Of(_Panel);
        panel.Pressed.Add(this, (_, _) => OnSelect());
        panel.Dragged.Add(this, (_, _) => OnDrag());
        ShowUI(false);
        Object.SurvivesSceneLoads = true;
        pEnableConsole = false;
    }

    protected override void OnBegin()
    {
        if (ProductConfig.pIsReady && ProductConfig.pInstance.ConsoleEnablePattern is { Length: > 0 } pattern)
            _UnlockPattern = Utilities.ConvertStringToIntArray(pattern, ',');
    }

    protected override void OnFrame()
    {
        if (mIsVisible)
        {
            FollowKeys();
            FollowOutput();
        }
        else if (pEnableConsole) FollowGesture();
    }

    protected override void OnRemoved()
    {
        if (mInstance == this) mInstance = null;
    }

    private static void WriteMessage(string message)
    {
        foreach (var line in message.Replace('\t', ' ').Split('\n').Take(3)) WriteLine(line);
    }

    private void FollowKeys()
    {
        if (Input.WasPressed(Key.Up)) PreviousCommand(true);
        else if (Input.WasPressed(Key.Down)) PreviousCommand(false);
        else if (Input.WasPressed(Key.Escape) && ZVUI.mLastExecutedFrameNumber != Clock.Frame)
        {
            ZVUI.mLastExecutedFrameNumber = Clock.Frame;
            ShowUI(false);
        }
    }

    /// <summary>New lines come into view, unless the developer has only scrolled.</summary>
    private void FollowOutput()
    {
        var height = _TextField.Area.Size.Y;
        if (height == seenHeight) return;
        seenHeight = height;
        _Output.Offset = new Vector2(0, Math.Max(height - _Output.Area.Size.Y, 0));
    }

    private void FollowGesture()
    {
        if (_UnlockPattern.Length == 0) return;
        var fingers = Input.Touches.Count(static touch => touch.IsDown);
        if (fingers != _UnlockPattern[mIndex])
        {
            mTimer -= Clock.Delta;
            if (mTimer <= 0) mIndex = 0;
            return;
        }
        if (mIndex == 0) mTimer = _Time;
        mIndex++;
        if (mIndex < _UnlockPattern.Length) return;
        mIndex = 0;
        ShowUI(true);
    }

    private void Unlock(string phrase)
    {
        mIsUnlocked = Utilities.MD5Hash(phrase) == ProductConfig.pInstance.ConsolePassword;
        WriteLine(mIsUnlocked ? "Console Unlocked!" : "Console is locked");
        if (!mIsUnlocked) return;
        // Nobody who looks over a shoulder, and no history, needs the phrase.
        _InputField.Value = "";
    }

    private void Run(IConsole module, string line)
    {
        List<string> words = [.. line.Split(' ')];
        var command = words[0];
        words.RemoveAt(0);
        if (module is null)
        {
            _TextField.Text = "";
            return;
        }
        if (words.Count == 0)
        {
            module.OnHelp();
            return;
        }
        WriteLine(line);
        if (!module.OnExecute(words, command)) module.OnHelp();
        mHistory.Add(line);
        mCommandIndex = mHistory.Count - 1;
        _InputField.Value = "";
    }

    [GeneratedRegex(@"\s+")]
    private static partial Regex Blanks();
}
