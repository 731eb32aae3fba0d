namespace Ostrelle.Game;

/// <summary>On the last thing of a short page: in an upright window the player's figure has the room below it.</summary>
public sealed class PageEnd : Component
{
    /// <summary>One has come or gone.</summary>
    public static readonly Signal Changed = new();

    /// <summary>How far above the middle of the screen it ends, in units of the screen.</summary>
    [Runtime] public float Height => ((WidgetTransform)Transform).WorldBounds.Min.Y;

    protected override void OnSwitchedOn() => Changed.Raise();

    protected override void OnSwitchedOff() => Changed.Raise();
}
