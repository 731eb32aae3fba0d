namespace Ostrelle.Game;

/// <summary>The back key: it belongs to the UI on top of the exclusive stack, or to any while the stack is empty.</summary>
public partial class ZVUI
{
    private static readonly List<ZVUI> mExclusiveUIList = [];

    /// <summary>
    /// The frame of the last answer to the back key. One press must not act twice, however many UIs would take it: whoever
    /// else answers it asks here first, and writes the frame down.
    /// </summary>
    public static int mLastExecutedFrameNumber;

    /// <summary>The UI that has the player's whole attention, or none.</summary>
    public static ZVUI pCurrentExclusiveUI => mExclusiveUIList.Count > 0 && mExclusiveUIList[^1] ? mExclusiveUIList[^1] : null;

    public static void SetExclusive(ZVUI ui)
    {
        if (!ui) ZVDebug.LogWarning("Trying to set a null UI as exclusive.", Mask.UI);
        else if (!mExclusiveUIList.Contains(ui)) mExclusiveUIList.Add(ui);
        ZVDebug.Log(Mask.UI, $"SetExclusive, Exclusive Count: {mExclusiveUIList.Count}");
    }

    public static void RemoveExclusive(ZVUI ui)
    {
        ZVDebug.Log(Mask.UI, $"RemoveExclusive, Exclusive Count: {mExclusiveUIList.Count}");
        if (!ui)
        {
            ZVDebug.LogError("RemoveExclusive:Interface reference is not valid");
            return;
        }
        mExclusiveUIList.RemoveAll(static entry => !entry);
        if (!mExclusiveUIList.Remove(ui)) return;
        ZVDebug.Log(Mask.UI, "item found and removed");
        // Whatever has closed the UI in the frame of the key, that was the answer to it.
        if (Input.WasPressed(Key.Escape)) mLastExecutedFrameNumber = Clock.Frame;
    }

    /// <summary>Whether the back key is this UI's in this frame. It reaches no further than a finger: a lesson keeps both from all but its target.</summary>
    public virtual bool ProcessBackButton()
    {
        if (!_BackButton || !_BackButton.Object.Active || !_BackButton.Enabled || !Input.WasPressed(Key.Escape)) return false;
        var top = pCurrentExclusiveUI;
        if ((top && top != this) || GuiManager.pProcessing || WidgetCamera.IsCovered(_BackButton.Object)) return false;
        if (top && !_ShowRecursive) RemoveExclusive(this);
        return true;
    }

    /// <summary>Acts as if the back button had been tapped.</summary>
    public virtual void ExecuteBackButton()
    {
        mLastExecutedFrameNumber = Clock.Frame;
        _BackButton.Object.Send("OnClick", required: true);
    }

    private void FollowBackKey()
    {
        if (mLastExecutedFrameNumber != Clock.Frame && ProcessBackButton()) ExecuteBackButton();
    }
}
