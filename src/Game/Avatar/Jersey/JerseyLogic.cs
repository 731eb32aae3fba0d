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

    private RenderTexture _jerseyRenderTexture;
    private bool isStale;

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
        if (!isStale || !Mannequin.HasInstance() || !Mannequin.Instance.shirtRenderer) return;
        isStale = false;
        Draw();
        PrintOn(Mannequin.Instance.shirtRenderer);
    }

    /// <summary>Makes the picture of what stands on the shirt now. The letters have the chosen colour, and an edge that tells them from any cloth.</summary>
    public void Draw()
    {
        var color = JerseyManager.Instance.jerseyColor;
        var edge = color is CustomJerseyColor.WHITE or CustomJerseyColor.YELLOW ? CustomJerseyColor.BLACK : CustomJerseyColor.WHITE;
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
            label.Text = CustomJerseyColorStrings.GetMarkupString(text, color);
            label.OutlineColor = CustomJerseyColorStrings.ColorOf(edge);
        }
    }
}
