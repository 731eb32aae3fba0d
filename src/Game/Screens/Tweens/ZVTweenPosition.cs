/*
 * Moves an object in a straight line between two points, in world or parent space, as the base
 * class advances the factor.
 */
namespace Ostrelle.Game;

public sealed class ZVTweenPosition : ZVUITweener
{
    public Vector3 from;
    public Vector3 to;
    public bool worldSpace;

    public Vector3 value
    {
        get => worldSpace ? Transform.Position : Transform.LocalPosition;
        set
        {
            if (worldSpace) Transform.Position = value;
            else Transform.LocalPosition = value;
        }
    }

    public static ZVTweenPosition Begin(SceneObject obj, float duration, Vector3 pos, bool worldSpace = false)
    {
        var tween = Begin<ZVTweenPosition>(obj, duration);
        // Set before value is read, since it decides in which space the start is measured; a
        // reused tween may still hold the other setting.
        tween.worldSpace = worldSpace;
        (tween.from, tween.to) = (tween.value, pos);
        // Comes after from and to are set, because a duration of 0 jumps to the end here.
        tween.SkipIfInstant();
        return tween;
    }

    public override void SetStartToCurrentValue() => from = value;

    public override void SetEndToCurrentValue() => to = value;

    public void SetCurrentValueToStart() => value = from;

    public void SetCurrentValueToEnd() => value = to;

    protected override void OnUpdate(float factor, bool isFinished) => value = from * (1 - factor) + to * factor;
}
