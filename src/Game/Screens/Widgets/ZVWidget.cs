namespace Ostrelle.Game;

/// <summary>
/// One element of a screen: a text, a picture or both, with its touch area. It shows only while the UI that holds it
/// does, and remembers its colours, so that it can look disabled and come back.
/// </summary>
[JoinsOnDemand]
public partial class ZVWidget : BaseBehaviour, ITemplated
{
    [Optional] public Label _Label;
    [Optional] public SpriteWidget _Sprite;
    [Optional] public TextureWidget _Texture;

    /// <summary>The colour of text and picture while disabled.</summary>
    public Color _DisableColor = new(0.5f, 0.5f, 0.5f);

    private Anim3D mAnim3D;
    private Button mUiButton;
    private BoxCollider mBoxCollider;
    private ZVUI mParentUI;
    private bool mVisible = true;
    private int mIndex = -1;
    private float mCachedLabelAlpha = 1;
    private Color mCachedLabelColor;
    private float mCachedSpriteAlpha = 1;
    private Color mCachedSpriteColor;
    private bool mIsInitialized;

    /// <summary>The UI that holds the widget; finding it registers the widget there.</summary>
    public ZVUI pParentUI
    {
        get
        {
            if (mParentUI) return mParentUI;
            mParentUI = GetInParents<ZVUI>();
            if (mParentUI) mParentUI.RegisterWidget(this);
            return mParentUI;
        }
    }

    public bool isEnabled => mBoxCollider && mBoxCollider.Enabled;

    public void InitDefaultValues()
    {
        mAnim3D = Get<Anim3D>();
        if (_Label) (mCachedLabelAlpha, mCachedLabelColor) = (_Label.Alpha, _Label.Color);
        _ = pParentUI;
        mBoxCollider = Get<BoxCollider>();
        mUiButton = Get<Button>();
        if (_Sprite) (mCachedSpriteAlpha, mCachedSpriteColor) = (_Sprite.Alpha, _Sprite.Color);
        mIsInitialized = true;
    }

    public void PlayAnim(string name)
    {
        if (mAnim3D) mAnim3D.Play(name);
    }

    /// <summary>An empty text keeps the old one.</summary>
    public void SetText(string text, bool visible = true)
    {
        if (!_Label) return;
        if (!string.IsNullOrEmpty(text)) _Label.Text = text;
        SetLabelVisibility(visible);
    }

    /// <summary>An empty name keeps the old picture.</summary>
    public void SetSprite(string name, bool visible = true)
    {
        if (!_Sprite) return;
        if (!string.IsNullOrEmpty(name)) _Sprite.SpriteName = name;
        SetSpriteVisibility(visible);
    }

    public void SetLabelVisibility(bool visible)
    {
        if (_Label) _Label.Alpha = visible && IsParentVisible ? mCachedLabelAlpha : 0;
    }

    public void SetSpriteVisibility(bool visible)
    {
        if (_Sprite) _Sprite.Alpha = visible && IsParentVisible ? mCachedSpriteAlpha : 0;
    }

    public void SetTextureVisibility(bool visible)
    {
        if (_Texture) _Texture.Enabled = visible;
    }

    public void SetVisibility(bool visible)
    {
        mVisible = visible;
        SetLabelVisibility(visible);
        SetSpriteVisibility(visible);
        SetTextureVisibility(visible);
        if (mBoxCollider) mBoxCollider.Enabled = visible && IsParentVisible;
    }

    public void SetDisabled(bool disabled)
    {
        if (!mIsInitialized) InitDefaultValues();
        if (mBoxCollider) mBoxCollider.Enabled = !disabled;
        if (mUiButton) mUiButton.Enabled = !disabled;
        var color = _DisableColor.WithAlpha(mVisible ? _DisableColor.A : 0);
        if (_Label) _Label.Color = disabled ? color : mCachedLabelColor.WithAlpha(mCachedLabelAlpha);
        if (_Sprite) _Sprite.Color = disabled ? color : mCachedSpriteColor.WithAlpha(mCachedSpriteAlpha);
    }

    /// <summary>The number of the row of data that a list shows in this item.</summary>
    public void SetIndex(int index) => mIndex = index;

    public int GetIndex() => mIndex;

    /// <summary>What the object carries itself, or else its first child of a kind.</summary>
    public void OnTemplateRead(Action<string> report)
    {
        if (!_Label) _Label = GetInChildren<Label>(includeInactive: true);
        if (!_Sprite) _Sprite = GetInChildren<SpriteWidget>(includeInactive: true);
        if (!_Texture) _Texture = GetInChildren<TextureWidget>(includeInactive: true);
    }

    protected override void OnWake() => InitDefaultValues();

    /// <summary>A widget that no UI holds follows its own flag alone.</summary>
    private bool IsParentVisible => !pParentUI || mParentUI.pVisible;
}
