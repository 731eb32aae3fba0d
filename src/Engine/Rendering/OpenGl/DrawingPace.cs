using System.Diagnostics;

namespace Ostrelle.Engine;

/// <summary>
/// Says whether a picture is due, and whether the world in it, which is most of its work. Where the processor draws, the last one stays while
/// something else takes time: nobody sees that, and everybody would see the game stop.
/// </summary>
internal sealed class DrawingPace
{
    /// <summary>What a frame that is seen gives to the work for later ones, as long as no single thing takes longer.</summary>
    public static readonly TimeSpan ShortShare = TimeSpan.FromMilliseconds(12);

    /// <summary>After so many frames without a touch that are drawn so quickly one may take longer without being noticed.</summary>
    private const int While = 120;
    private static readonly TimeSpan quiet = TimeSpan.FromMilliseconds(20);

    /// <summary>So much more of the game's own work than usual is enough for a frame.</summary>
    private static readonly TimeSpan much = TimeSpan.FromMilliseconds(5);

    /// <summary>In frames. Whatever is wrong with a picture, the game goes on.</summary>
    private const int LongestWait = 12;

    /// <summary>As a part of the screen: what fades over less of it takes no time.</summary>
    private const float MuchOfScreen = 0.3f;

    /// <summary>How long the game's own work takes in a frame that doesn't load anything.</summary>
    private TimeSpan usual;

    /// <summary>When the last picture of the screen was begun.</summary>
    private long drawn;

    private int quietFrames, waited;

    /// <summary>The last frame has left its picture to this one.</summary>
    private bool hasWaited;

    /// <summary>Through whose eyes the last picture has shown the world; nobody's if that has changed since.</summary>
    private Camera? seenBy;

    /// <summary>How long a picture of the screen is good for. Cameras with a target of their own draw in each frame.</summary>
    public TimeSpan PictureLife { get; set; }

    /// <summary>What this frame gives to the work for later ones.</summary>
    public TimeSpan Share => PictureLife > ShortShare ? PictureLife : ShortShare;

    /// <summary>This frame has had enough to do: the next has the picture.</summary>
    public bool IsPutOff { get; private set; }

    /// <summary>Nobody can see the window: then no picture of it is due.</summary>
    public bool IsPictureOld => Application.IsSeen && Stopwatch.GetElapsedTime(drawn) >= PictureLife;

    /// <summary>The last picture has shown the world as it was in the one before.</summary>
    public bool IsWorldOld { get; private set; }

    /// <summary>The player looks on, and nothing much happens.</summary>
    public bool IsQuiet => quietFrames >= While;

    /// <summary>Whether the game has had so much to do in this frame, such as building a screen, that with a picture it would be seen to stand still.</summary>
    private bool IsFull => Quality.IsHurried && FrameLoop.Taken > usual + much;

    /// <returns>Whether there is time for other work: a frame that gets the last one's picture has none.</returns>
    public bool BeginFrame()
    {
        (hasWaited, IsPutOff) = (IsPutOff, false);
        return !hasWaited;
    }

    /// <param name="isEnough">What was done beside the picture is enough for a frame.</param>
    public void EndWork(bool isEnough)
    {
        IsPutOff = isEnough || IsFull;
        if (PictureLife == TimeSpan.Zero) usual += (FrameLoop.Taken - usual) / 60;
    }

    /// <summary>
    /// Men who come on, or a new screen, have more new pictures than a frame has time for: the last picture of the game stays on the screen until
    /// those are there. True unless that has taken too long.
    /// </summary>
    public bool Wait() => waited++ < LongestWait;

    /// <summary>Whether the world may stand still in this picture: while a screen hides it, or for one picture while something else takes time.</summary>
    /// <param name="viewer">Through whose eyes this picture shows it, if at all.</param>
    /// <param name="covers">The cameras that draw over it.</param>
    public bool MayWorldRest(Camera? viewer, ReadOnlySpan<Camera> covers) =>
        viewer is not null && ReferenceEquals(viewer, seenBy)
        && (HasCanvas(covers, static canvas => canvas.HidesWorld)
            || Quality.IsHurried && !IsWorldOld && (hasWaited || HasCanvas(covers, FadesOverMuch)));

    /// <summary>What the last picture has shown of the world is gone.</summary>
    public void ForgetWorld() => seenBy = null;

    /// <param name="rests">As <see cref="MayWorldRest"/> has said.</param>
    public void ShowWorld(Camera? viewer, bool rests) => (seenBy, IsWorldOld, waited) = (viewer, rests, 0);

    /// <param name="start">When its drawing began.</param>
    /// <param name="hasPicture">Whether it has one of the screen.</param>
    public void EndFrame(long start, bool hasPicture)
    {
        if (hasPicture) drawn = start;
        quietFrames = Stopwatch.GetElapsedTime(start) < quiet && Input.Touches.Count == 0 ? quietFrames + 1 : 0;
    }

    /// <summary>Whether a good part of the screen is about to come or to go with the canvas.</summary>
    private static bool FadesOverMuch(Canvas canvas) => canvas.Layer is { Area: var area } && area.Width * area.Height > MuchOfScreen;

    private static bool HasCanvas(ReadOnlySpan<Camera> cameras, Predicate<Canvas> isMeant)
    {
        foreach (var camera in cameras)
            foreach (var canvas in RenderWorld.Canvases)
                if (isMeant(canvas) && !camera.Target && ViewPainter.Sees(camera, canvas)) return true;
        return false;
    }
}
