/*
 * Checks the current platform against a list and switches its object and the dependencies off on a
 * match, otherwise on. The trigger can add a check on waking or at the start; the one on switching
 * on runs whatever the trigger.
 */
namespace Ostrelle.Game;

/// <summary>Hides its object, and others that belong to it, on some platforms.</summary>
public sealed class PlatformButtonHandler : Component
{
    public enum Trigger
    {
        OnEnable, OnStart, OnAwake,
    }

    public Trigger _Trigger;
    public Platform[] _DisableOnPlatforms = [];
    public SceneObject[] _Dependencies = [];

    protected override void OnWake()
    {
        if (_Trigger == Trigger.OnAwake) Apply();
    }

    protected override void OnSwitchedOn() => Apply();

    protected override void OnBegin()
    {
        if (_Trigger == Trigger.OnStart) Apply();
    }

    private void Apply()
    {
        var active = !_DisableOnPlatforms.Contains(PlatformUtilities.GetCurrentPlatform());
        Object.SetActive(active);
        // They follow in both directions: on a platform that is not listed, a dependency that was
        // off is switched on.
        foreach (var other in _Dependencies)
            if (other) other.SetActive(active);
    }
}
