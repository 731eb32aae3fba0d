namespace Ostrelle.Game;

/// <summary>Keeps the second logo out of sight.</summary>
public sealed class SecondaryLogoController : Component
{
    [Optional] public SceneObject _Logo;

    protected override void OnWake()
    {
        if (_Logo) _Logo.SetActive(false);
    }
}
