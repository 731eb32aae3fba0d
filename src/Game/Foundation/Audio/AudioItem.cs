namespace Ostrelle.Game;

/// <summary>One choice in a list of sounds that are drawn by weight.</summary>
public sealed class AudioItem
{
    public string Name;
    public int Probability = 100;
    public float Delay;
    public float Volume = 1;
    public float Pitch = 1;
    public bool Loop;
}
