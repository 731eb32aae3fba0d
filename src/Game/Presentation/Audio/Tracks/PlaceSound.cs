namespace Ostrelle.Game;

/// <summary>What one hears of the place round a stadium, for as long as the stadium stands: all tracks of the library beside it, at once.</summary>
public sealed class PlaceSound : Component
{
    private readonly List<BasicAudioTrackController> layers = [];

    /// <summary>Slows down with the stands.</summary>
    [Runtime]
    public float Pitch
    {
        set
        {
            foreach (var layer in layers) layer.Pitch = value;
        }
    }

    protected override void OnBegin()
    {
        if (!AudioManager.Instance) return;
        foreach (var track in Get<AudioLibrary>()) layers.Add(AudioManager.Instance.Play<BasicAudioTrackController>(track));
    }
}
