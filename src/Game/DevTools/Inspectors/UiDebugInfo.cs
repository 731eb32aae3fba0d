/*
 * Refreshes a label with figures read from other classes, at intervals of _SkipFrames and when one
 * of them has changed. OnWake makes the object outlast scene loads, hooks clicks to the colour
 * change and drags to the move, and hides it until it is switched on.
 */
namespace Ostrelle.Game;

/// <summary>Frame rate, exceptions and quality over the picture; "dbg fr on" shows it.</summary>
public sealed class UiDebugInfo : BaseBehaviour
{
    private static bool mCreated;

    public Color[] _Colors = [Color.White, Color.Parse("#FF0000"), Color.Parse("#00FF00"), Color.Parse("#0000FF")];
    public Label _Text;

    /// <summary>Frames from one look to the next.</summary>
    public int _SkipFrames = 5;

    private int mIndex;
    private int mFrameCount;
    /// <summary>
    /// Starts at values that real readings don't take, so the first look writes the text.
    /// </summary>
    private (float Rate, int Exceptions, int Quality) shown = (-1, -1, -1);

    public void OnDrag() => _Text.Object.Parent.Transform.Position =
        WidgetCamera.Current.Camera.ScreenToWorld(new Vector3(WidgetCamera.LastEventPosition, 0));

    public void ChangeColor()
    {
        // Wraps round: with four colours, index 3 goes to 0.
        mIndex = (mIndex + 1) % _Colors.Length;
        _Text.Color = _Colors[mIndex];
    }

    protected override void OnWake()
    {
        if (mCreated) Object.Destroy();
        mCreated = Object.SurvivesSceneLoads = true;
        var listener = EventListener.Of(_Text);
        listener.Clicked.Add(this, _ => ChangeColor());
        listener.Dragged.Add(this, (_, _) => OnDrag());
        Object.SetActive(false);
    }

    protected override void OnFrame()
    {
        // With 5, four frames return here and the fifth reads the figures.
        if (++mFrameCount < _SkipFrames) return;
        mFrameCount = 0;
        var now = (QualityManager.pFrameRate, LogConsole.pNumExceptions, Quality.Level);
        if (now == shown) return;
        shown = now;
        _Text.Text = $"FPS : {now.pFrameRate:0.#}\nExcpt : {now.pNumExceptions}\nQLT : {Quality.Name}"
            + (PlatformUtilities.IsLocalBuild() ? "" : "\nBL : " + UiPrefetchManager.GetStatus());
    }
}
