namespace Ostrelle.Game;

/// <summary>
/// Draws the player's name and number with labels of a screen of their own, once for each change, and puts the picture
/// onto the avatar's shirt.
/// </summary>
public sealed class JerseyLogic : Component
{
    /// <summary>Sees the two labels; everything else of their screen is switched off between pictures.</summary>
    public Camera jerseyTextureCamera;
    public Label jerseyNameLabel;
    public Label jerseyNumberLabel;

    /// <summary>Prints its texture onto the back of a shirt.</summary>
    public Material jersyMat;

    public int renderTextureWidth = 512;
    public int renderTextureHeight = 512;

    /// <summary>Letters no further than this from a colour of the cloth can't be told from it across a pitch.</summary>
    private const float Alike = 0.5f;

    /// <summary>A shirt's material carries the colours that name and number stand on.</summary>
    private static readonly string[] backs = ["_Back1", "_Back2"];

    private RenderTexture _jerseyRenderTexture;
    private bool isStale;

    /// <summary>The shirt that the picture has been made for; none before the first one.</summary>
    private Material cloth;

    /// <summary>All changes of a frame come into one picture.</summary>
    public void Refresh() => isStale = true;

    /// <summary>Stays the shirt's second material, whatever shirt is put on.</summary>
    public void PrintOn(SkinnedRenderer shirt) => shirt.Materials = [shirt.Materials[0], jersyMat];

    protected override void OnWake()
    {
        jersyMat = jersyMat.Copy();
        _jerseyRenderTexture = new RenderTexture(renderTextureWidth, renderTextureHeight) { DepthBits = 0 };
        jerseyTextureCamera.Target = _jerseyRenderTexture;
        jerseyTextureCamera.Enabled = false;
    }

    protected override void OnLateFrame()
    {
        if (!Mannequin.HasInstance() || !Mannequin.Instance.shirtRenderer) return;
        var shirt = Mannequin.Instance.shirtRenderer;
        if (!isStale && (!cloth || cloth == shirt.SharedMaterial)) return;
        isStale = false;
        Draw(shirt.SharedMaterial);
        PrintOn(shirt);
    }

    /// <summary>Makes the picture of what stands on the shirt now. Where the colour would drown in the cloth, it is that of the letters' edge.</summary>
    public void Draw(Material shirt)
    {
        cloth = shirt;
        var color = JerseyManager.Instance.jerseyColor;
        var other = color is CustomJerseyColor.WHITE or CustomJerseyColor.YELLOW ? CustomJerseyColor.BLACK : CustomJerseyColor.WHITE;
        var (letters, edge) = Drowns(color) ? (other, color) : (color, other);
        var screen = jerseyTextureCamera.Object;
        screen.SetActive(true);
        Write(jerseyNameLabel, JerseyManager.jerseyName);
        Write(jerseyNumberLabel, JerseyManager.jerseyNumber);
        jerseyTextureCamera.RenderNow();
        screen.SetActive(false);
        // Only a picture that has been read back has smaller copies, without which it flickers from afar.
        var before = jersyMat.MainTexture;
        jersyMat.MainTexture = _jerseyRenderTexture.ReadBack();
        jersyMat.MainTexture.Wrap = TextureWrap.Clamp;
        if (before) before.Unload();

        void Write(Label label, string text)
        {
            label.Text = CustomJerseyColorStrings.GetMarkupString(text, letters);
            label.OutlineColor = CustomJerseyColorStrings.ColorOf(edge);
        }
    }

    private bool Drowns(CustomJerseyColor color) => color != CustomJerseyColor.RAINBOW
        && Array.Exists(backs, back => Color.Distance(CustomJerseyColorStrings.ColorOf(color), cloth.GetColor(back)) < Alike);
}
