namespace Ostrelle.Game;

/// <summary>
/// The base of everything on the screen that owns widgets: panels, lists, bars. It shows and hides its widgets together,
/// gives their texts the fonts that the language needs, and answers the back key.
/// </summary>
public partial class ZVUI : BaseBehaviour
{
    /// <summary>The wanted visibility; takes effect in the next frame.</summary>
    public bool _Visible = true;

    /// <summary>Keeps this UI on the exclusive stack when the back key was pressed.</summary>
    public bool _ShowRecursive;

    /// <summary>What the back key presses.</summary>
    [Optional] public Button _BackButton;

    protected readonly List<ZVWidget> mChildWidgets = [];

    private bool mVisible;

    /// <summary>The visibility that the widgets have now.</summary>
    public bool pVisible => mVisible;

    public void RegisterWidget(ZVWidget widget)
    {
        if (!mChildWidgets.Contains(widget)) mChildWidgets.Add(widget);
    }

    public ZVWidget FindWidget(string name) => mChildWidgets.Find(widget => widget && widget.Name == name);

    public ZVWidget FindWidgetByIndex(int idx) => mChildWidgets.Find(widget => widget && widget.GetIndex() == idx);

    public virtual void RemoveChild(SceneObject obj, bool destroy)
    {
        mChildWidgets.RemoveAll(widget => !widget || widget.Object == obj);
        if (destroy && obj) obj.Destroy();
    }

    public virtual void SetVisibility(bool visible)
    {
        mVisible = _Visible = visible;
        foreach (var widget in mChildWidgets.ToArray())
            if (widget) widget.SetVisibility(visible);
    }

    protected override void OnWake()
    {
        FollowVisible();
        Localization.Changed.Add(OnLanguageChange);
        SetLanguage();
    }

    protected override void OnFrame()
    {
        FollowVisible();
        FollowBackKey();
        if (mChangeLanguage && Object.Active) SetLanguage();
    }

    private void FollowVisible()
    {
        if (_Visible != mVisible) SetVisibility(_Visible);
    }
}
