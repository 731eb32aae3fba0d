namespace Ostrelle.Engine;

/// <summary>Moves all clip players and clip machines on, once a frame.</summary>
internal static class AnimationSystem
{
    public static void Evaluate(float delta)
    {
    }
}
