namespace Ostrelle.Game;

/// <summary>Fits an object that was made for one width to the width of the screen, once.</summary>
public sealed class UiScaler : BaseBehaviour
{
    public float _Width = 768;
    public float _Height = 1024;

    protected override void OnFrame()
    {
        transform.LocalScale *= UIDisplay.ScreenWidth / _Width;
        Enabled = false;
    }
}
