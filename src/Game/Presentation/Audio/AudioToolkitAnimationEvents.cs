namespace Ostrelle.Game;

/// <summary>Sits on the kicker's model and gives his clips their sounds. His steps sound as the shoes that he wears.</summary>
public sealed class AudioToolkitAnimationEvents : Component
{
    public List<AudioItem> _ClownFootsteps = [];
    public List<AudioItem> _CowBoyFootsteps = [];
    public List<AudioItem> _PlayerFootsteps = [];

    [Runtime] public string PlayerShoes;

    public void Init() => PlayerShoes = Mannequin.Instance.shoes?.ID;

    public void DeInit() => PlayerShoes = null;

    public void PlayFootstep() => AudioController.PlaySFX(PlayerShoes switch
    {
        "Clown_01_Shoes" => _ClownFootsteps,
        "CowBoy_Shoes" => _CowBoyFootsteps,
        _ => _PlayerFootsteps,
    });

    /// <summary>A jump ends.</summary>
    public void PlayJump() => AudioController.PlaySFX("FootstepJump");

    /// <summary>For clips with a sound of their own.</summary>
    public void PlaySound(string assetName) => AudioController.PlaySFX(assetName);
}
