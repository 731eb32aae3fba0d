namespace Ostrelle.Game;

/// <summary>Shows a picture in place of what the camera beside it draws.</summary>
public sealed class SendRenderTextureToCamera : BaseBehaviour
{
    [Runtime] public RenderTexture m_renderTexture;

    protected override void OnLateFrame() => camera.Cover = m_renderTexture;
}
