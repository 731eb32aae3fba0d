/*
 * Init makes a helper camera that carries the small texture, and OnLateFrame points the source
 * camera at that texture and switches the helper on. When the small picture isn't wanted,
 * DrawInFull undoes both. Shutdown also removes the helper, after which Init can set everything up
 * again.
 */
namespace Ostrelle.Game;

/// <summary>Draws the camera beside it into a small picture and stretches that over the screen.</summary>
public sealed class DownsampleCamera : BaseBehaviour
{
    public int m_textureWidth = 256;
    public int m_textureHeight = 384;
    public int m_textureDepthBufferBPP = 16;

    /// <summary>For comparing: every second shot is drawn in full.</summary>
    public bool m_debugToggleEveryScenario = true;

    /// <summary>Makes the picture anew.</summary>
    public bool m_debugClickToRecreateTexture;

    private Camera m_sourceCam;
    private Camera m_outputCam;
    private SendRenderTextureToCamera m_sender;

    /// <summary>
    /// Without match data the small picture is used; with the toggle on, scenario 4 is drawn small
    /// and scenario 5 in full.
    /// </summary>
    private bool IsWanted => !m_debugToggleEveryScenario || StageManager.matchStateData is not { } match || match.currentScenario % 2 == 0;

    public void Init()
    {
        // The source camera doubles as the mark that Init has run, so a second call makes no
        // second helper.
        if (m_sourceCam) return;
        m_sourceCam = camera;
        // It draws no layers and clears nothing, and stays off until OnLateFrame needs it.
        m_outputCam = new SceneObject("DownsampleCameraHelper", Object).Add<Camera>(static c => (c.Enabled, c.Layers, c.Clear) = (false, 0, ClearMode.Nothing));
        m_sender = m_outputCam.Object.Add<SendRenderTextureToCamera>();
        m_sender.m_renderTexture = CreateRenderTexture();
    }

    public void Shutdown()
    {
        if (!m_sourceCam) return;
        // Must come before the fields are emptied, or the camera would keep drawing into the
        // texture.
        DrawInFull();
        if (m_outputCam) m_outputCam.Object.Destroy();
        (m_sourceCam, m_outputCam, m_sender) = (null, null, null);
    }

    public RenderTexture CreateRenderTexture() => new(m_textureWidth, m_textureHeight) { DepthBits = m_textureDepthBufferBPP };

    protected override void OnWake() => Init();

    protected override void OnLateFrame()
    {
        // Changed sizes or depth bits take effect only here, as the texture is otherwise made once
        // in Init.
        if (m_debugClickToRecreateTexture) m_sender.m_renderTexture = CreateRenderTexture();
        m_debugClickToRecreateTexture = false;
        if (!IsWanted)
        {
            DrawInFull();
            return;
        }
        m_sourceCam.Target = m_sender.m_renderTexture;
        (m_outputCam.Enabled, m_outputCam.Depth) = (true, m_sourceCam.Depth);
    }

    protected override void OnSwitchedOff()
    {
        if (m_sourceCam) DrawInFull();
    }

    protected override void OnRemoved() => Shutdown();

    private void DrawInFull()
    {
        m_sourceCam.Target = null;
        if (m_outputCam) m_outputCam.Enabled = false;
    }
}
