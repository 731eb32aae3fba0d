namespace Ostrelle.Game;

/// <summary>Silences a group of sounds. A stored key means muted, whatever its value.</summary>
public sealed class MuteSwitch(SoundGroup group, string key)
{
    private const float Silence = -80;

    public bool IsMuted
    {
        get;
        set
        {
            field = value;
            group.Decibels = value ? Silence : 0;
        }
    }

    public void Restore() => IsMuted = Preferences.Has(key);

    public void Toggle()
    {
        IsMuted = !IsMuted;
        if (IsMuted) Preferences.Set(key, 0);
        else Preferences.Delete(key);
        Preferences.Save();
    }
}
