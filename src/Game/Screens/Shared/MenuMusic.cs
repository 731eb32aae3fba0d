namespace Ostrelle.Game;

/// <summary>The music between matches: an intro, and then a loop until a match begins.</summary>
internal static class MenuMusic
{
    private const string Category = "MainMenu";
    private const string Intro = Sounds.MainMenuMusicIntro;
    private const string Loop = Sounds.MainMenuMusicLoop;

    /// <summary>Goes on with what plays already.</summary>
    public static void Play()
    {
        AudioController.OnSoundEvent.AddOnce(OnSoundEvent);
        if (!AudioController.IsPlayingMusic(Intro) && !AudioController.IsPlayingMusic(Loop)) AudioController.PlayMusic(Intro, Category, loop: false, volume: 1);
    }

    public static void Stop()
    {
        if (AudioController.GetAudioSourceByCategory(Category) is not null) AudioController.StopCategory(Category);
    }

    private static void OnSoundEvent(string inName, SoundEvent inEvent)
    {
        if (inEvent == SoundEvent.End && inName == Intro) AudioController.PlayMusic(Loop, Category, loop: true, volume: 1);
    }
}
