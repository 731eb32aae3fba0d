/*
 * Starts the intro when switched on and listens for the end of a sound to follow it with the loop.
 */
namespace Ostrelle.Game;

/// <summary>Plays the menu's music while its screen shows: the intro once, then the loop.</summary>
public sealed class ZVBackgroundMusicComponent : Component
{
    private const string Category = "MainMenu";

    public string _Intro = Sounds.MainMenuMusicIntro;
    public string _Loop = Sounds.MainMenuMusicLoop;

    protected override void OnSwitchedOn()
    {
        AudioController.OnSoundEvent.Add(HandleOnSoundEvent);
        // If either piece is still playing, it goes on undisturbed instead of starting again from
        // the intro.
        if (!AudioController.IsPlayingMusic(_Intro) && !AudioController.IsPlayingMusic(_Loop))
            AudioController.PlayMusic(_Intro, Category, loop: false);
    }

    protected override void OnSwitchedOff() => AudioController.OnSoundEvent.Remove(HandleOnSoundEvent);

    private void HandleOnSoundEvent(string assetName, SoundEvent soundEvent)
    {
        if (soundEvent != SoundEvent.End) return;
        // The loop is started only if it isn't playing yet.
        if (assetName == _Intro && !AudioController.IsPlayingMusic(_Loop)) AudioController.PlayMusic(_Loop, Category, loop: true);
        AudioController.OnSoundEvent.Remove(HandleOnSoundEvent);
    }
}
