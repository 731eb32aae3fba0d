/*
 * Start plays the intro once, and its end brings on the loop only while the handler from Follow is
 * attached, so Follow has to come before that end.
 */
namespace Ostrelle.Game;

/// <summary>The music between matches: an intro, and then a loop while somebody follows it.</summary>
internal static class MenuMusic
{
    private const string Category = "MainMenu";
    private const string Intro = "Red_Ede_Vuder_15s_Intro";
    private const string Loop = "Red_Ede_Vuder_30s_Loop";

    public static bool IsPlaying => AudioController.IsPlayingMusic(Intro) || AudioController.IsPlayingMusic(Loop);

    public static void Start() => AudioController.PlayMusic(Intro, Category, loop: false, volume: 1);

    public static void Follow() => AudioController.OnSoundEvent.AddOnce(OnSoundEvent);

    /// <summary>
    /// Stops no sound: a loop already begun plays on, but an intro that ends afterwards is followed
    /// by nothing.
    /// </summary>
    public static void Leave() => AudioController.OnSoundEvent.Remove(OnSoundEvent);

    private static void OnSoundEvent(string inName, SoundEvent inEvent)
    {
        if (inEvent == SoundEvent.End && inName == Intro) AudioController.PlayMusic(Loop, Category, loop: true, volume: 1);
    }
}
