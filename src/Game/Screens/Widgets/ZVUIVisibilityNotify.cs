namespace Ostrelle.Game;

/// <summary>Tells when the widget of its object comes into view or leaves it, as rows of a list do.</summary>
public class ZVUIVisibilityNotify : BaseBehaviour
{
    /// <summary>Called with the widget and whether it can be seen.</summary>
    public Action<Widget, bool> _OnVisibilityChanged;

    private Widget mWidget;
    private bool mIsVisible;

    public Widget pWidget => mWidget ? mWidget : mWidget = Get<Widget>();

    /// <summary>Takes the present state as known, without a call.</summary>
    public void ResetVisibilityState() => mIsVisible = pWidget && pWidget.IsVisible;

    protected override void OnBegin()
    {
        if (!pWidget)
        {
            ZVDebug.LogError("There is no widget on " + Name);
            Enabled = false;
            return;
        }
        ResetVisibilityState();
        _OnVisibilityChanged?.Invoke(mWidget, mIsVisible);
    }

    /// <summary>What was switched off has not been in view: coming back must not look like leaving.</summary>
    protected override void OnSwitchedOn() => ResetVisibilityState();

    protected override void OnFrame()
    {
        if (_OnVisibilityChanged is null || !pWidget || mWidget.IsVisible == mIsVisible) return;
        mIsVisible = !mIsVisible;
        _OnVisibilityChanged(mWidget, mIsVisible);
    }
}
