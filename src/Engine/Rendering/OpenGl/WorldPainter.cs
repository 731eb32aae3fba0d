using System.Diagnostics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Ostrelle.Engine;

/// <summary>Draws the frames: the world, which is one picture with what stands behind it, and the widgets in front of it.</summary>
internal sealed class WorldPainter
{
    /// <summary>In pictures, see <see cref="IsStillSoft"/>.</summary>
    private const int SoftLife = 4;

    /// <summary>In seconds: a frame that takes longer was none, as when the machine has slept.</summary>
    private const float LongestFrame = 1;

    private readonly GpuTrash trash;
    private readonly PictureBuffers pictures;
    private readonly TextureStore textures;
    private readonly ShaderStore shaders;
    private readonly CanvasPainter canvasPainter;
    private readonly Polisher polisher;
    private readonly LayerStack layers;
    private readonly Rehearsal rehearsal;
    private readonly DrawingPace pace = new();
    private readonly List<Camera> order = [];
    private PictureBuffer? picture;
    private PictureBuffer? world;
    private PictureBuffer? earlier;
    private bool wantsHoles;

    /// <summary>For how many seconds pictures have been seen. What is on the screen grows no older while nobody can see it.</summary>
    private double seen;

    /// <summary>What had all behind it out of focus in the last picture, in which one, and for how many.</summary>
    private (Canvas? Canvas, PictureBuffer? Picture, int Age) veil;

    public WorldPainter(GL gl)
    {
        trash = new GpuTrash(gl);
        pictures = new PictureBuffers(gl, trash);
        textures = new TextureStore(gl, trash, pictures);
        shaders = new ShaderStore(gl);
        var indices = new QuadIndices(gl);
        canvasPainter = new CanvasPainter(gl, trash, textures, indices);
        polisher = new Polisher(gl, pictures);
        layers = new LayerStack(gl, pictures);
        View = new ViewPainter(gl, textures, pictures, shaders, new ItemPainter(gl, trash, textures, pictures, shaders, indices), canvasPainter, layers, polisher);
        rehearsal = new Rehearsal(this, View, canvasPainter, textures, pictures, shaders, pace);
        gl.Enable(EnableCap.DepthTest);
        gl.Enable(EnableCap.CullFace);
        gl.DepthFunc(DepthFunction.Lequal);
    }

    /// <summary>Whether the last frame has drawn the screen.</summary>
    public bool HasNewPicture { get; private set; }

    /// <summary>Whether the last frame has drawn the 3D picture.</summary>
    public bool HasNewWorld { get; private set; }

    /// <summary>What the cameras without a target of their own draw into; it follows the screen's size and the quality.</summary>
    public PictureBuffer Picture => picture = pictures.Fit(picture, Screen.Width, Screen.Height, pictures.Samples);

    /// <summary>As for <see cref="DrawingPace.PictureLife"/>.</summary>
    public TimeSpan PictureLife { get => pace.PictureLife; set => pace.PictureLife = value; }

    /// <summary>Memory that loading has left is to be given back.</summary>
    public bool WantsRoom { get; set; }

    internal ViewPainter View { get; }

    /// <summary>The 3D picture of the last frame as it was before its last touch.</summary>
    private PictureBuffer World => world!;

    /// <summary>Draws all cameras that are switched on, in rising order of depth.</summary>
    public void DrawFrame()
    {
        var start = Stopwatch.GetTimestamp();
        trash.Empty();
        PictureStock.ForgetOld();
        if (Application.IsSeen) seen += Math.Min(Clock.RealDelta, LongestFrame);
        textures.LetGoOfUnused(shaders.Now = (long)(seen * 1000));
        textures.TakeSent(pace.Share);
        HasNewPicture = false;
        // Only what has to come before a new world's first picture goes before one that has waited.
        if (pace.BeginFrame() || WantsRoom || rehearsal.IsOver) pace.EndWork(isEnough: DoOtherWork());
        // The last picture stays where there is no time for another.
        if (pace.IsPutOff && !Quality.IsUnhurried) return;
        HasNewPicture = pace.IsPictureOld;
        CollectCameras();
        if (!DrawCameras())
        {
            HasNewPicture = false;
            // What was to lie out of focus in it has not been drawn yet.
            veil = default;
            return;
        }
        Picture.Finish();
        rehearsal.EndFrame();
        pace.EndFrame(start, HasNewPicture && order.Count > 0);
    }

    /// <summary>Draws one camera into its own target or, if it has none, into the picture of the screen.</summary>
    public void Draw(Camera camera)
    {
        var target = camera.Target ? textures.PictureOf(camera.Target) : Picture;
        View.Prepare(camera);
        View.Issue(camera, target);
        if (!camera.Target) return;
        target.Finish();
        if (!camera.Enabled) target.Rest();
    }

    public Texture Read(RenderTexture target) => textures.PictureOf(target).Read();

    public void Rehearse(Camera camera, SceneObject?[] hidden, Action then) => rehearsal.Add(camera, hidden, then);

    public Task Send(Texture picture) => textures.Send(picture, isNear: !picture.IsOfWorld);

    /// <summary>The screen is covered: all that can be given back is.</summary>
    public void WantAllRoom() => WantsRoom = wantsHoles = true;

    /// <summary>What is done with whole pictures, once; the frame itself is drawn over it.</summary>
    internal void RehearseScreen()
    {
        world ??= FitWorld();
        Polish();
        polisher.Soften(Picture);
        polisher.ShowSoft(Picture, 0);
        veil = default;
        layers.Rehearse(Picture);
    }

    internal void Polish() =>
        polisher.Polish(World, Picture, Quality.Glow, World.Samples == 1 ? Quality.Smoothing : 0);

    /// <summary>As after a long time without them; for tests.</summary>
    internal void LetGoOfUnused()
    {
        textures.LetGoOfUnused(shaders.Now = long.MaxValue / 2);
        shaders.LetGoOfUnused();
    }

    private void CollectCameras()
    {
        order.Clear();
        foreach (var camera in RenderWorld.Cameras)
            if (camera.Target || HasNewPicture) order.Add(camera);
        order.Sort(static (a, b) => a.Depth != b.Depth ? a.Depth.CompareTo(b.Depth) : a.Order.CompareTo(b.Order));
    }

    /// <returns>Whether all pictures were there: else the last one stays on the screen, and the next frame tries again.</returns>
    private bool DrawCameras()
    {
        // A camera that clears the screen covers all before it, as the loading screen does the scene.
        var first = order.FindLastIndex(static camera => !camera.Target && camera.Clear is ClearMode.Sky or ClearMode.Color);
        // The world is one picture with what stands behind it. Widgets in front of it stay as they are.
        var last = order.FindLastIndex(static camera => !camera.Target && (camera.Clear == ClearMode.Sky || !camera.IsOrthographic));
        // The cut may have taken the world away: then it fades out over what stood behind it.
        if (SoftCut.Share > 0) last = Math.Max(last, first);
        if (!BringCovers(Math.Max(first, 0)) && pace.Wait()) return false;
        var viewer = last >= Math.Max(first, 0) ? order[last] : null;
        var (soft, cover) = FindVeil(Math.Max(first, last + 1));
        var isStill = IsStillSoft(soft);
        if (isStill) first = cover;
        var rests = isStill || pace.MayWorldRest(viewer, CollectionsMarshal.AsSpan(order)[(last + 1)..]);
        HasNewWorld = viewer is not null && !rests;
        if (HasNewWorld) world = FitWorld();
        for (var i = 0; i < order.Count; i++)
        {
            if (order[i].Target) Draw(order[i]);
            else if (i >= first && !(rests && i <= last))
            {
                View.Prepare(order[i]);
                if (i <= Math.Max(first, last) && Quality.IsHurried && !View.BringPictures(pace.Share) && pace.Wait()) return false;
                View.Issue(order[i], i <= last ? World : Picture, isStill && i == cover ? soft : null);
            }
            if (i == last && i >= first) FinishWorld();
        }
        pace.ShowWorld(viewer, rests);
        return true;
    }

    /// <summary>The last canvas that has all behind it fully out of focus, with the place of the camera that shows it.</summary>
    /// <param name="first">The first camera that draws over the world: what lies under a loading screen isn't drawn.</param>
    private (Canvas? Canvas, int Camera) FindVeil(int first)
    {
        (Canvas? Canvas, int Camera) found = default;
        for (var i = first; i < order.Count; i++)
            foreach (var canvas in RenderWorld.Canvases)
                if (canvas.Softness >= 1 && !order[i].Target && ViewPainter.Sees(order[i], canvas)
                    && (found.Canvas is null || found.Camera < i || canvas.DrawOrder > found.Canvas.DrawOrder)) found = (canvas, i);
        return found;
    }

    /// <summary>Where the processor draws, what is out of focus moves in one picture of several: that costs less than a sharp one.</summary>
    private bool IsStillSoft(Canvas? canvas)
    {
        var isSame = canvas is not null && ReferenceEquals(canvas, veil.Canvas) && ReferenceEquals(Picture, veil.Picture);
        veil = (canvas, Picture, isSame ? (veil.Age + 1) % SoftLife : 0);
        return veil.Age > 0 && Quality.IsHurried;
    }

    private void FinishWorld()
    {
        if (HasNewWorld && SoftCut.Share > 0 && earlier is not null) polisher.Blend(earlier, SoftCut.Share, World);
        Polish();
    }

    /// <summary>Brings the pictures without which a new screen would look broken, and makes those to fade it in.</summary>
    /// <param name="first">The first camera that draws the screen.</param>
    /// <returns>Whether all were there.</returns>
    private bool BringCovers(int first)
    {
        if (!Quality.IsHurried) return true;
        for (var i = first; i < order.Count; i++)
            foreach (var canvas in RenderWorld.Canvases)
                if (!order[i].Target && ViewPainter.Sees(order[i], canvas)
                    && (!canvasPainter.BringCover(canvas, order[i].ViewProjection) || !layers.FitSheets(canvas.Layer, Picture))) return false;
        return true;
    }

    /// <returns>Whether that is enough for a frame.</returns>
    private bool DoOtherWork() => rehearsal.GoOn() | GiveBackRoom() | Asset.BeginCollection();

    /// <returns>Whether there was some: that is enough for a frame.</returns>
    private bool GiveBackRoom()
    {
        var hasRoom = WantsRoom && Asset.GiveBackRoom(isCovered: wantsHoles);
        WantsRoom = false;
        if (hasRoom || !wantsHoles && !pace.IsQuiet) return hasRoom;
        if (wantsHoles && Quality.IsDrawnByProcessor) shaders.LetGoOfUnused();
        hasRoom = textures.GiveBackHoles(isCovered: wantsHoles);
        wantsHoles = false;
        return hasRoom;
    }

    /// <summary>
    /// The world's own picture keeps what was seen last, without the widgets. Where the processor draws, it may have fewer
    /// pixels than the screen.
    /// </summary>
    private PictureBuffer FitWorld()
    {
        pace.ForgetWorld();
        if (SoftCut.Begin()) (world, earlier) = (earlier, world);
        else if (SoftCut.Share == 0) earlier?.Rest();
        var fitting = pictures.Fit(world, Screen.Width, Screen.Height, pictures.Samples);
        // Nobody sees fewer pixels in one picture between two in which it stands still.
        fitting.Scale = pace.IsWorldOld && Quality.IsHurried ? Math.Min(Quality.WorldScale, WorldScaler.LeastInNeed) : Quality.WorldScale;
        return fitting;
    }
}
