namespace Ostrelle.Game;

/// <summary>The frame round what a lesson speaks of, and the arrow that points at it. Both stay on the screen.</summary>
public sealed partial class TutorialPanel
{
    /// <summary>The frame's round corners have to cover the sharp ones of the light.</summary>
    private const float FrameWidth = 17;

    /// <summary>Between the frame and the screen's edge.</summary>
    private const float EdgeGap = 6;

    /// <summary>Between the light and the arrow.</summary>
    private const float ArrowGap = 20;

    /// <summary>The room that the arrow takes: so far it springs back from the light, and so wide it is.</summary>
    private static readonly Vector2 arrowRoom = new(110, 170);

    /// <summary>Half the room that the words take.</summary>
    private static readonly Vector2 uprightWords = new(420, 165), wideWords = new(540, 220);

    /// <summary>Runs around the square light.</summary>
    public WidgetTransform _SquareFrame;

    /// <summary>Points down at the target, or from another side where it has more room.</summary>
    public Anim3D _ArrowAnim;

    private Vector2 HalfScreen => ((WidgetTransform)Transform).Size / 2;

    private static Vector2 HalfWords => Screen.IsWide ? wideWords : uprightWords;

    private void PointAt(Vector3 place, Vector3 light)
    {
        var side = FindSide(place, light);
        _ArrowAnim.Transform.Parent.LocalPosition = place + side * (light / 2 + new Vector3(ArrowGap)) + _tutorial._ArrowPos;
        _ArrowAnim.Transform.Parent.LocalEuler = _tutorial._ArrowRotation + new Vector3(0, 0, MathF.Atan2(-side.X, side.Y) * Maths.RadiansToDegrees);
    }

    /// <summary>What lies close to the screen's edge has a frame that runs along it.</summary>
    private void Frame(Vector3 place, Vector3 size)
    {
        var room = Around(place + _tutorial._MaskPos, (Flat(size) + new Vector2(FrameWidth)) / 2);
        var seen = room.Cut(Around(Vector3.Zero, HalfScreen - new Vector2(EdgeGap)));
        (_SquareFrame.LocalPosition, _SquareFrame.Size) = (new Vector3(seen.Center, 0), new Vector2(seen.Width, seen.Height));
    }

    /// <summary>The lesson's own side, or towards the screen's middle, unless the words stand there.</summary>
    private Vector3 FindSide(Vector3 place, Vector3 light)
    {
        var (inwards, across) = (new Vector3(0, place.Y > 0 ? -1 : 1, 0), new Vector3(place.X > 0 ? -1 : 1, 0, 0));
        foreach (var side in (ReadOnlySpan<Vector3>)[_tutorial._ArrowSide, inwards, -inwards, across])
        {
            var room = Around(place + side * (light / 2 + new Vector3(ArrowGap + arrowRoom.Y / 2)), side.X == 0 ? arrowRoom / 2 : new Vector2(arrowRoom.Y, arrowRoom.X) / 2);
            if (side != Vector3.Zero && IsFree(room)) return side;
        }
        return inwards;
    }

    private bool IsFree(Rect room)
    {
        var screen = Around(Vector3.Zero, HalfScreen);
        return screen.Contains(new(room.X, room.Y)) && screen.Contains(new(room.Right, room.Top))
            && !(_MiniInstructionsWindow.Object.Active && room.Meets(Around(_MiniInstructionsWindow.Transform.LocalPosition, HalfWords)));
    }

    private static Rect Around(Vector3 place, Vector2 half) => new(place.X - half.X, place.Y - half.Y, half.X * 2, half.Y * 2);

    private static Vector2 Flat(Vector3 place) => new(place.X, place.Y);
}
