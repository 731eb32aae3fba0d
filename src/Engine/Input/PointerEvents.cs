namespace Ostrelle.Engine;

/// <summary>Gives this frame's presses to widgets first, then to 3D colliders and the fall-through receiver.</summary>
internal static class PointerEvents
{
    public static void Run()
    {
    }
}
