namespace Ostrelle.Game;

/// <summary>What the player can tap on the map: tiles, gift boxes, bags.</summary>
public class MapClickableItem : BaseBehaviour
{
    /// <summary>Off while something goes on that taps must not disturb.</summary>
    public static bool pAllowClick { get; set; } = true;

    public readonly Signal<MapClickableItem> OnItemClicked = new();

    /// <summary>The level of a gift box; -1 for what belongs to none.</summary>
    public int _ID = -1;

    /// <summary>The level hasn't been completed yet.</summary>
    public bool Locked => _ID != -1 && IsAhead(_ID);

    /// <summary>A tap that begins on a widget never gets here.</summary>
    public virtual void OnPressed()
    {
        if (!pAllowClick) return;
        if (!Locked && OnItemClicked.HasSubscribers && GuiPanel._ExclusiveCount <= 0) OnItemClicked.Raise(this);
        else Note(Locked, OnItemClicked.HasSubscribers);
    }

    public void SetID(int id) => _ID = id;

    /// <summary>Whether the player hasn't come as far as this level.</summary>
    protected static bool IsAhead(int level) => !StageManager.Instance.UnlockAllMatches && level >= CareerMap.NextLevel;

    protected static void Note(bool isLocked, bool isHeard) =>
        ZVDebug.Log(Mask.UI, $"Locked {isLocked}, heard {isHeard}, free {!ZVUI.pCurrentExclusiveUI}, over {(WidgetCamera.Hovered is { } over && over ? over.Name : "nothing")}");
}
