using System.Collections;

namespace Ostrelle.Game;

/// <summary>
/// Opens a screen that takes the place of whatever is shown, and gives the place back. The others leave as soon as it is ready. The
/// screen is to be destroyed when it hides, and calls <see cref="End"/> then.
/// </summary>
/// <param name="onEnd">The screen has gone, or couldn't come; those that it covered are about to return.</param>
public sealed class Takeover(string template, Action onEnd)
{
    /// <summary>A world that stands on the screen is covered with everything else; it returns after the last of these.</summary>
    public static readonly Signal Begun = new();
    public static readonly Signal Ended = new();

    /// <summary>Each lies over the one before.</summary>
    private static readonly List<Takeover> all = [];

    public static bool IsAny => all.Count > 0;

    /// <summary>In their order, and whether each is destroyed when it hides: not by this.</summary>
    private readonly List<(GuiPanel Panel, bool DestroysOnHide)> covered = [];

    private bool isOn;
    private bool isOpening;
    private GuiPanel screen;

    /// <summary>What the game was about when the screen was asked for.</summary>
    private string state;

    /// <summary>The menus' background came with the screen, and goes with it.</summary>
    private bool bringsBackground;

    /// <summary>What the game is about; none in scenes without states.</summary>
    private static string GameState => GraskFSM.pInstance ? GraskFSM.pInstance.current?.name : null;

    public static bool Shows(GuiPanel panel) => all.Exists(takeover => takeover.screen == panel);

    /// <summary>The player leaves for something else in the same state: what the screens cover stays away when they go.</summary>
    public static void ForgetCovered()
    {
        foreach (var takeover in all) takeover.state = null;
    }

    public void Open<T>() where T : GuiPanel
    {
        if (!isOpening && GuiManager.HasInstance()) GuiManager.Instance.StartRoutine(Bring<T>());
    }

    /// <summary>After a change of the game's state the others don't come back; they go, if that is their way.</summary>
    public void End()
    {
        if (!isOn) return;
        isOn = false;
        if (GraskFSM.pInstance) GraskFSM.pInstance.OnStateChange.Remove(Leave);
        var isReturning = GameState == state;
        if (bringsBackground && UiCommonBackground.Instance && (isReturning || GameState == States.SinglePlayer)) UiCommonBackground.Instance.Hide(true);
        all.Remove(this);
        if (!IsAny) Ended.Raise();
        onEnd();
        var panels = covered.FindAll(static screen => screen.Panel);
        covered.Clear();
        foreach (var (panel, destroysOnHide) in panels)
        {
            panel._DestroyOnHide = destroysOnHide;
            if (isReturning) panel.Show(true);
            else if (destroysOnHide && !panel.isShown) panel.Object.Destroy();
        }
    }

    private IEnumerator Bring<T>() where T : GuiPanel
    {
        isOpening = true;
        var wish = GameState;
        var isBelow = isOn && all[^1] != this;
        if (isBelow) yield return Uncover();
        // Asked for again, the last one may still be on its way out. In another state nobody asks for it any more.
        else while (isOn) yield return null;
        if (isBelow || GameState != wish)
        {
            isOpening = false;
            yield break;
        }
        isOn = true;
        all.Add(this);
        state = GameState;
        GuiManager.Open<T>(template, panel => screen = panel, name: typeof(T).Name, onFailed: Fail, onReady: show => GuiManager.Instance.StartRoutine(Replace(show)));
    }

    /// <summary>The others stay until the screen is ready: nobody is to look at an empty stadium.</summary>
    private IEnumerator Replace(Action show)
    {
        if (GameState == state)
        {
            if (all.Count == 1) Begun.Raise();
            bringsBackground = UiCommonBackground.Instance && !UiCommonBackground.Instance.isShown;
            // It stands behind the world that makes room for it, so there is nothing to fade over.
            if (bringsBackground) UiCommonBackground.Instance.Show(false);
            Cover();
            while (covered.Exists(static screen => IsLeaving(screen.Panel))) yield return null;
        }
        if (GameState != state)
        {
            // The game went on meanwhile: it would lie over a match.
            if (screen) screen.Object.Destroy();
            GiveUp();
            yield break;
        }
        isOpening = false;
        if (GraskFSM.pInstance) GraskFSM.pInstance.OnStateChange.AddOnce(Leave);
        show();
    }

    /// <summary>What lies over the screen goes, and with it the reason why it is hidden.</summary>
    private IEnumerator Uncover()
    {
        while (isOn && all[^1] is { } top && top != this)
        {
            top.Leave();
            while (top.isOn) yield return null;
        }
    }

    private void Leave()
    {
        if (screen) screen.Hide(true);
    }

    private void Fail()
    {
        ZVDebug.LogError("Failed to load : " + template);
        GiveUp();
    }

    private void GiveUp()
    {
        isOpening = false;
        End();
    }

    private void Cover()
    {
        foreach (var panel in GuiPanel.activePanels.FindAll(static panel => panel && panel.isShown && panel.Object.Active && !panel.StaysOverTakeover))
        {
            covered.Add((panel, panel._DestroyOnHide));
            panel._DestroyOnHide = false;
            panel.Hide(true);
        }
    }

    /// <summary>What hangs on a panel that has gone doesn't move any more.</summary>
    private static bool IsLeaving(GuiPanel panel) => panel && panel.Object.Active && panel.currentState == GuiPanel.State.AnimateOut;
}
