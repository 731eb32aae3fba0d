namespace Ostrelle.Game;

/// <summary>Lets a list be heard when the player begins to drag it.</summary>
public sealed class ZVScrollViewDragSound : Component
{
    public string _DragSound = "Whoosh_Level_Objective";

    protected override void OnBegin()
    {
        if (Get<ScrollView>() is { } view) view.DragStarted.Add(PlaySound);
    }

    private void PlaySound()
    {
        if (!AudioController.SoundMuted) AudioController.PlaySFX(_DragSound, loop: false, "SFX", volume: 1, pitch: 1, delay: 0);
    }
}
