/*
 * Each switch-on replays the fade from 0 to 1, whose end starts the particles; switching off stops
 * them, so that the next fade begins without them.
 */
namespace Ostrelle.Game;

/// <summary>A button that fades in and then begins to glitter.</summary>
public sealed class VaultOptionButton : BaseBehaviour
{
    [Optional] public SceneObject _ParticleSystem;

    private FadeTween _tweenAlpha;

    public void EnableParticles() => Glitter(true);

    protected override void OnWake()
    {
        _tweenAlpha = Get<FadeTween>();
        (_tweenAlpha.Enabled, _tweenAlpha.From, _tweenAlpha.To) = (false, 0, 1);
        _tweenAlpha.Finished.Add(_ => EnableParticles());
        Glitter(false);
    }

    protected override void OnSwitchedOn()
    {
        _tweenAlpha.ResetToBeginning();
        _tweenAlpha.Play(forward: true);
    }

    protected override void OnSwitchedOff() => Glitter(false);

    private void Glitter(bool on)
    {
        // Without a particle system the button still fades, and this does nothing.
        if (_ParticleSystem) _ParticleSystem.SetActive(on);
    }
}
