namespace Ostrelle.Game;

/// <summary>Which panels are shown, which came last, and how many of them want the player's whole attention.</summary>
public partial class GuiPanel
{
    /// <summary>How many exclusive panels are shown; while there is one, others hold back their popups and map taps.</summary>
    public static int _ExclusiveCount;

    /// <summary>The panels on the screen in order of their last show: the last one is on top.</summary>
    public static readonly List<GuiPanel> activePanels = [];

    public static GuiPanel lastPanel;

    /// <summary>What this panel has added to <see cref="_ExclusiveCount"/> and not given back: one for each show.</summary>
    private int mExclusiveHolds;

    /// <summary>Lies before or behind the screens, and stays when one of them takes the place of all others.</summary>
    internal virtual bool StaysOverTakeover => false;

    public static void HideAll(bool animate)
    {
        foreach (var panel in activePanels.ToArray()) panel.Hide(animate);
        activePanels.Clear();
    }

    public static void HideLastPanel(bool animate)
    {
        if (lastPanel)
        {
            lastPanel.Hide(animate);
            activePanels.Remove(lastPanel);
        }
        lastPanel = activePanels.Count > 0 ? activePanels[^1] : null;
    }

    public static void DeactivateAllPanels()
    {
        foreach (var panel in activePanels) panel.isInteractive = false;
    }

    public static void ActivateAllPanles()
    {
        foreach (var panel in activePanels) panel.isInteractive = true;
    }

    private void TakeExclusive()
    {
        mExclusiveHolds++;
        _ExclusiveCount++;
        SetExclusive(this);
    }

    /// <summary>The back key is given up whether the panel holds a count or not.</summary>
    private void ReturnExclusive()
    {
        if (mExclusiveHolds > 0) Return(1);
        RemoveExclusive(this);
    }

    private void ReturnAllExclusive()
    {
        Return(mExclusiveHolds);
        RemoveExclusive(this);
    }

    private void Return(int holds)
    {
        mExclusiveHolds -= holds;
        _ExclusiveCount = Math.Max(_ExclusiveCount - holds, 0);
    }
}
