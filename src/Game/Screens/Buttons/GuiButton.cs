namespace Ostrelle.Game;

/// <summary>
/// A button that gets darker or changes its picture while it is down. With a picture for it, each press switches it on
/// or off instead.
/// </summary>
public sealed class GuiButton : Component
{
    public const string defaultSoundID = "GUIDefaultClick";

    private static readonly Color shade = new(0.35f, 0.35f, 0.35f);

    /// <summary>A click on a button that is no switch.</summary>
    public readonly Signal<GuiButton> OnClicked = new();
    public readonly Signal<GuiButton> OnPressed = new();

    /// <summary>A press on a switch, with its new state.</summary>
    public readonly Signal<GuiButton, bool> OnToggle = new();

    public bool mute;

    /// <summary>Empty for the sound of all buttons.</summary>
    public string sound = "";

    /// <summary>Takes one click and no more.</summary>
    public bool fireOnce;
    public Color spriteDownColorTint = shade;

    /// <summary>Also the colour of a switch's text while it is on.</summary>
    public Color labelDownColorTint = shade;
    [Optional] public Label label;
    public string downSpriteName = "";

    /// <summary>The picture of a switch that is on; having one is what makes the button a switch.</summary>
    public string toggleSpriteName = "";
    public bool isToggled;

    /// <summary>Free for the screen's own use.</summary>
    public string data = "";
    [Optional] public SpriteWidget sprite;

    private string originalSpriteName;
    private Color originalSpriteColor;
    private Color originalLabelColor;
    private Collider collider;

    private bool IsTinted => downSpriteName.Length == 0 && toggleSpriteName.Length == 0;

    public void ResetInteractivity() => collider.Enabled = true;

    /// <summary>Shows a state without counting as pressed; a switch that is on can't be pressed.</summary>
    public void SetToggledState(bool toggle)
    {
        if (sprite && toggleSpriteName.Length > 0) sprite.SpriteName = toggle ? toggleSpriteName : originalSpriteName;
        if (label) label.Color = toggle ? labelDownColorTint : originalLabelColor;
        collider.Enabled = !toggle;
    }

    protected override void OnWake()
    {
        collider = Get<Collider>();
        if (!collider) collider = Object.Add<WidgetCollider>();
        if (!sprite) sprite = Get<SpriteWidget>();
        if (!sprite) return;
        (originalSpriteName, originalSpriteColor) = (sprite.SpriteName, sprite.Color);
        if (label) originalLabelColor = label.Color;
        CheckSprite(ref downSpriteName, "down");
        CheckSprite(ref toggleSpriteName, "toggle");
    }

    private void OnPress(bool down)
    {
        if (down) GoDown();
        else if (sprite) ComeUp();
    }

    private void OnClick()
    {
        if (fireOnce) collider.Enabled = false;
        if (toggleSpriteName.Length == 0) OnClicked.Raise(this);
    }

    private void GoDown()
    {
        if (!mute) AudioController.PlaySFX(sound.Length > 0 ? sound : defaultSoundID, loop: false, "SFX", volume: 1, pitch: 1, delay: 0);
        if (IsTinted)
        {
            if (sprite) sprite.Color = spriteDownColorTint;
            if (label) label.Color = labelDownColorTint;
        }
        else if (sprite)
        {
            if (downSpriteName.Length > 0) sprite.SpriteName = downSpriteName;
            else Toggle();
            sprite.SizeToContent();
        }
        OnPressed.Raise(this);
    }

    private void ComeUp()
    {
        if (IsTinted)
        {
            sprite.Color = originalSpriteColor;
            if (label) label.Color = originalLabelColor;
        }
        else if (downSpriteName.Length > 0)
        {
            sprite.SpriteName = originalSpriteName;
            sprite.SizeToContent();
        }
    }

    private void Toggle()
    {
        isToggled = !isToggled;
        sprite.SpriteName = isToggled ? toggleSpriteName : originalSpriteName;
        OnToggle.Raise(this, isToggled);
    }

    private void CheckSprite(ref string spriteName, string state)
    {
        if (spriteName.Length == 0 || sprite.HasSprite(spriteName)) return;
        ZVDebug.LogError($"Supplied sprite name for {state} state was not found in this sprite's atlas. Error from {Name}");
        spriteName = "";
    }
}
