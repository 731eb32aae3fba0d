using System.Diagnostics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Ostrelle.Engine;

/// <summary>Draws what a camera sees: the shadows from the sun, then opaque things, the sky and transparent ones.</summary>
internal sealed partial class WorldPainter
{
    /// <summary>After so many frames without a touch that are drawn so quickly one may take longer without being noticed.</summary>
    private const int While = 120;
    private static readonly TimeSpan quiet = TimeSpan.FromMilliseconds(20);

    /// <summary>So much more of the game's own work than usual is enough for a frame.</summary>
    private static readonly TimeSpan much = TimeSpan.FromMilliseconds(5);

    /// <summary>A card has a shape's corners for nothing, and a processor needs as long for those of two teams as for all pixels.</summary>
    private const float HurriedDetail = 0.5f;

    private readonly GL gl;
    private readonly GpuTrash trash;
    private readonly PictureBuffers pictures;
    private readonly TextureStore textures;
    private readonly CanvasPainter canvasPainter;
    private readonly PoseBuffer poses;
    private readonly QuadBatch quads = new();
    private readonly QuadStream quadStream;
    private readonly uint frameBuffer;
    private readonly Polisher polisher;
    private readonly LayerStack layers;
    private readonly int mostSamples;
    private readonly DrawList shadows = new();
    private readonly DrawList view = new();
    private readonly List<Canvas> canvases = [];
    private readonly List<Camera> order = [];
    private ShadowMap? shadowMap;
    private PictureBuffer? picture;
    private PictureBuffer? world;
    private PictureBuffer? earlier;
    private FrameBlock frame;
    private long drawn, now;
    private int quietFrames;

    /// <summary>How long the game's own work takes in a frame that doesn't load anything.</summary>
    private TimeSpan usual;

    private bool wantsRoom, wantsHoles;

    /// <summary>The last frame has left it to this one.</summary>
    private bool isPictureDue;

    /// <summary>How long a picture of the screen is good for. Cameras with a target of their own draw in each frame.</summary>
    public TimeSpan PictureLife { get; set; }

    /// <summary>Whether the last frame has drawn the screen.</summary>
    public bool HasNewPicture { get; private set; }

    private int Samples => Math.Min(Quality.Samples, mostSamples);

    /// <summary>Whether the card can mix what is cut out with what stands behind it.</summary>
    private bool HasSoftEdges => Samples > 1;

    private bool CastsShadows => frame.SunDirection.W > 0 && view.Count > 0;

    public WorldPainter(GL gl)
    {
        this.gl = gl;
        trash = new GpuTrash(gl);
        pictures = new PictureBuffers(gl, trash);
        textures = new TextureStore(gl, trash, pictures);
        var indices = new QuadIndices(gl);
        canvasPainter = new CanvasPainter(gl, trash, textures, indices);
        quadStream = new QuadStream(gl, indices);
        poses = new PoseBuffer(gl);
        frameBuffer = gl.GenBuffer();
        polisher = new Polisher(gl, pictures);
        layers = new LayerStack(gl, pictures);
        mostSamples = gl.GetInteger(GLEnum.MaxSamples);
        noVertices = gl.GenVertexArray();
        gl.Enable(EnableCap.DepthTest);
        gl.Enable(EnableCap.CullFace);
        gl.DepthFunc(DepthFunction.Lequal);
    }

    /// <summary>What the cameras without a target of their own draw into; it follows the screen's size and the quality.</summary>
    public PictureBuffer Picture => picture = pictures.Fit(picture, Screen.Width, Screen.Height, Samples);

    /// <summary>The 3D picture of the last frame as it was before its last touch.</summary>
    internal PictureBuffer World => world!;

    /// <summary>Whether the last frame has drawn the 3D picture.</summary>
    public bool HasNewWorld { get; private set; }

    /// <summary>Draws all cameras that are switched on, in rising order of depth.</summary>
    public void DrawFrame()
    {
        var start = Stopwatch.GetTimestamp();
        trash.Empty();
        PictureStock.ForgetOld();
        textures.LetGoOfUnused(now = Environment.TickCount64);
        textures.TakeSent(RehearsalShare);
        HasNewPicture = false;
        var hasWaited = isPictureDue;
        // The last picture stays where there is no time for another.
        if (HasOtherWork() && !Quality.IsUnhurried) return;
        order.Clear();
        HasNewPicture = Stopwatch.GetElapsedTime(drawn) >= PictureLife;
        foreach (var camera in RenderWorld.Cameras)
            if (camera.Target || HasNewPicture) order.Add(camera);
        order.Sort(static (a, b) => a.Depth != b.Depth ? a.Depth.CompareTo(b.Depth) : a.Order.CompareTo(b.Order));
        // A camera that clears the screen covers all before it, as the loading screen does the scene.
        var first = order.FindLastIndex(static camera => !camera.Target && camera.Clear is ClearMode.Sky or ClearMode.Color);
        // The world is one picture with what stands behind it. Widgets in front of it stay as they are.
        var last = order.FindLastIndex(static camera => !camera.Target && (camera.Clear == ClearMode.Sky || !camera.IsOrthographic));
        // The cut may have taken the world away: then it fades out over what stood behind it.
        if (SoftCut.Share > 0) last = Math.Max(last, first);
        var viewer = last >= Math.Max(first, 0) ? order[last] : null;
        if (!HasCovers(Math.Max(first, 0)))
        {
            PutOff();
            return;
        }
        var rests = MayWorldRest(viewer, last + 1, hasWaited);
        HasNewWorld = viewer is not null && !rests;
        if (HasNewWorld) world = FitWorld();
        for (var i = 0; i < order.Count; i++)
        {
            if (order[i].Target) Draw(order[i]);
            else if (i >= first && !(rests && i <= last))
            {
                Prepare(order[i]);
                if (i <= Math.Max(first, last) && !HasPictures())
                {
                    PutOff();
                    return;
                }
                Issue(order[i], i <= last ? world! : Picture);
            }
            if (i == last && i >= first)
            {
                if (HasNewWorld && SoftCut.Share > 0 && earlier is not null) polisher.Blend(earlier, SoftCut.Share, World);
                Polish();
            }
        }
        waited = 0;
        (seenBy, isWorldOld) = (viewer, rests);
        if (HasNewPicture && order.Count > 0) drawn = start;
        Picture.Finish();
        if (rehearsal == Rehearsal.Drawing && Stopwatch.GetElapsedTime(shown) > firstLooks) LetGoOfFirstRoom();
        quietFrames = Stopwatch.GetElapsedTime(start) < quiet && Input.Touches.Count == 0 ? quietFrames + 1 : 0;
    }

    /// <summary>
    /// Does what else is to be done, and tells whether that is enough for a frame. The next has the picture then, and nothing besides: only what
    /// has to come before a new world's first picture goes before it.
    /// </summary>
    private bool HasOtherWork() =>
        isPictureDue = (!isPictureDue || wantsRoom || rehearsal == Rehearsal.Over) && (RehearsePart() | GiveBackRoom() | Asset.BeginCollection() | IsFull());

    /// <summary>Whether the game has had so much to do in this frame, such as building a screen, that with a picture it would be seen to stand still.</summary>
    private bool IsFull()
    {
        var taken = FrameLoop.Taken;
        var isFull = Quality.IsHurried && taken > usual + much;
        if (PictureLife == TimeSpan.Zero) usual += (taken - usual) / 60;
        return isFull;
    }

    /// <summary>The last picture stays on the screen, and the next frame tries again.</summary>
    private void PutOff() => HasNewPicture = false;

    public void WantRoom() => wantsRoom = wantsHoles = true;

    public Task Send(Texture picture) => textures.Send(picture, isNear: !picture.IsOfWorld);

    /// <summary>As after a long time without them; for tests.</summary>
    internal void LetGoOfUnused()
    {
        textures.LetGoOfUnused(now = long.MaxValue / 2);
        LetGoOfUnusedShaders();
    }

    /// <summary>Draws one camera into its own target or, if it has none, into the picture of the screen.</summary>
    public void Draw(Camera camera)
    {
        var target = camera.Target ? textures.PictureOf(camera.Target) : Picture;
        Prepare(camera);
        Issue(camera, target);
        if (!camera.Target) return;
        target.Finish();
        if (!camera.Enabled) target.Rest();
    }

    public Texture Read(RenderTexture target) => textures.PictureOf(target).Read();

    /// <summary>
    /// The world's own picture keeps what was seen last, without the widgets. Where the processor draws, it may have fewer
    /// pixels than the screen.
    /// </summary>
    private PictureBuffer FitWorld()
    {
        seenBy = null;
        if (SoftCut.Begin()) (world, earlier) = (earlier, world);
        else if (SoftCut.Share == 0) earlier?.Rest();
        var fitting = pictures.Fit(world, Screen.Width, Screen.Height, Samples);
        // Nobody sees fewer pixels in one picture between two in which it stands still.
        fitting.Scale = isWorldOld && Quality.IsHurried ? Math.Min(Quality.WorldScale, WorldScaler.LeastInNeed) : Quality.WorldScale;
        return fitting;
    }

    /// <summary>None at a level without shadows, unless there is still one.</summary>
    private ShadowMap? FitShadowMap()
    {
        var size = Quality.Shadows.ShadowSize;
        if (size == 0 || shadowMap?.Size == size) return shadowMap;
        shadowMap?.Delete();
        return shadowMap = new ShadowMap(gl, size);
    }

    internal void Polish() =>
        polisher.Polish(World, Picture, Quality.Glow, World.Samples == 1 ? Quality.Smoothing : 0);

    /// <returns>Whether there was some: that is enough for a frame.</returns>
    private bool GiveBackRoom()
    {
        var hasRoom = wantsRoom && Asset.GiveBackRoom(isCovered: wantsHoles);
        wantsRoom = false;
        if (hasRoom || !wantsHoles && quietFrames < While) return hasRoom;
        if (wantsHoles && Quality.IsDrawnByProcessor) LetGoOfUnusedShaders();
        hasRoom = textures.GiveBackHoles(isCovered: wantsHoles);
        wantsHoles = false;
        return hasRoom;
    }

    /// <summary>Finds out what to draw, in which order and where, and sends all that moves to the card.</summary>
    /// <param name="cast">All that is to be drawn, wherever it is; without it, what the camera sees.</param>
    private void Prepare(Camera camera, List<Renderer>? cast = null)
    {
        view.Clear();
        shadows.Clear();
        poses.Begin();
        quads.Begin(camera.Transform);
        // What is rehearsed may have its sun still off.
        PrepareFrame(camera, Atmosphere.Current, StrongestSun(cast is null ? RenderWorld.Lights : Scenes.FindAll<Light>(includeInactive: true)));

        Collect(view, camera, cast, new Frustum(frame.ViewProjection), null);
        view.Sort();
        CollectCanvases(camera);
        if (CastsShadows)
        {
            Collect(shadows, camera, cast, new Frustum(shadowMap!.View), shadowMap);
            shadows.Sort();
        }
        viewDraws = AddRecords(view, viewDraws);
        shadowDraws = AddRecords(shadows, shadowDraws);
        poses.Send();
        quadStream.Send(quads);
    }

    /// <summary>Gives the prepared draws to the card.</summary>
    internal void Issue(Camera camera, PictureBuffer target)
    {
        level = Quality.Compiled;
        if (CastsShadows) DrawShadows(shadowMap!);
        BeginView(camera, target, isFlat: camera.Clear != ClearMode.Sky && BeginsWithCanvases);
        DrawInOrder(camera.Clear == ClearMode.Sky ? Atmosphere.Current.Sky : null, target);
        Enter(null, target);
        if (camera.Cover) polisher.Show(textures.Find(camera.Cover));
    }

    private bool BeginsWithCanvases =>
        view.Count == 0 || canvases.Count > 0 && canvases[0].DrawOrder <= view.Items[0].Renderer.DrawOrder;

    /// <param name="isFlat">As for <see cref="PictureBuffer.Bind"/>.</param>
    private void BeginView(Camera camera, PictureBuffer target, bool isFlat)
    {
        layers.Begin(target, isFlat);
        Clear(camera);
        SendFrame(frame.ViewProjection);
        gl.ActiveTexture(TextureUnit.Texture0 + ShaderProgram.ShadowUnit);
        gl.BindTexture(TextureTarget.Texture2D, shadowMap?.Texture ?? 0);
        textures.Forget();
    }

    /// <summary>Canvases and 3D things of one order after the other; each order of 3D things begins with fresh depths.</summary>
    private void DrawInOrder(Material? sky, PictureBuffer target)
    {
        var (next, canvas) = (0, 0);
        var isFresh = !layers.IsFlat;
        while (next < view.Count || canvas < canvases.Count)
        {
            var order = Math.Min(
                next < view.Count ? view.Items[next].Renderer.DrawOrder : int.MaxValue,
                canvas < canvases.Count ? canvases[canvas].DrawOrder : int.MaxValue);
            if (canvas < canvases.Count && canvases[canvas].DrawOrder == order)
            {
                if (sky) DrawBackdrop(sky);
                sky = null;
                Enter(canvases[canvas].Layer, target);
                layers.GoOn(target, isFlat: true);
                canvasPainter.Begin(target);
                for (; canvas < canvases.Count && canvases[canvas].DrawOrder == order; canvas++)
                    canvasPainter.Draw(canvases[canvas], frame.ViewProjection);
            }
            var (opaque, end) = view.EndOfOrder(next, order);
            if (end == next) continue;
            layers.GoOn(target, isFlat: false);
            if (!isFresh) ClearDepth();
            isFresh = false;
            DrawItems(view, next, opaque, viewDraws, ShaderForm.Plain);
            if (sky) DrawBackdrop(sky);
            sky = null;
            DrawItems(view, opaque, end, viewDraws, ShaderForm.Plain);
            next = end;
        }
        if (sky) DrawBackdrop(sky);
    }

    private void Enter(CanvasLayer? layer, PictureBuffer target)
    {
        if (layers.Enter(layer, target)) textures.Forget();
    }

    private void ClearDepth()
    {
        gl.DepthMask(true);
        gl.Clear(ClearBufferMask.DepthBufferBit);
    }

    private void CollectCanvases(Camera camera)
    {
        canvases.Clear();
        foreach (var canvas in RenderWorld.Canvases)
            if (canvas.Viewer is { } viewer ? viewer == camera : (camera.Layers & 1 << canvas.Object.Layer) != 0) canvases.Add(canvas);
        // Canvases that share an order keep the one in which they were made.
        canvases.Sort(static (a, b) => a.DrawOrder != b.DrawOrder ? a.DrawOrder.CompareTo(b.DrawOrder) : a.Order.CompareTo(b.Order));
    }

    private static Light? StrongestSun(List<Light> lights)
    {
        Light? strongest = null;
        foreach (var light in lights)
            if (light.Kind == LightKind.Sun && (strongest is null || light.Intensity > strongest.Intensity)) strongest = light;
        return strongest;
    }

    private void PrepareFrame(Camera camera, Atmosphere atmosphere, Light? sun)
    {
        var style = Quality.Shadows;
        frame = default;
        frame.ViewProjection = camera.ViewProjection;
        Matrix4x4.Invert(frame.ViewProjection, out frame.ToWorld);
        frame.Camera = new Vector4(camera.Transform.Position, Clock.Time);
        frame.AmbientSky = FrameBlock.Linear(atmosphere.AmbientSky);
        frame.AmbientGround = FrameBlock.Linear(atmosphere.AmbientGround);
        var hasFog = camera.HasFog && atmosphere.FogEnd > atmosphere.FogStart;
        frame.Fog = FrameBlock.Linear(atmosphere.FogColor, 1, hasFog ? 1 : 0);
        frame.Range = new Vector4(atmosphere.FogStart, hasFog ? 1 / (atmosphere.FogEnd - atmosphere.FogStart) : 0, atmosphere.Exposure, 0);
        frame.Shade = new Vector4(atmosphere.Shade.R, atmosphere.Shade.G, atmosphere.Shade.B, atmosphere.Saturation);
        frame.Shine = new Vector4(atmosphere.Shine.R, atmosphere.Shine.G, atmosphere.Shine.B, 0);
        if (sun is not null)
        {
            var shadow = sun.CastsShadows ? Quality.ShadowStrength : 0;
            frame.SunDirection = new Vector4(-sun.Transform.Forward, shadow);
            frame.SunColor = FrameBlock.Linear(sun.Color, sun.Intensity);
            if (shadow > 0)
            {
                var map = FitShadowMap()!;
                map.Fit(camera, sun, MathF.Min(camera.Far, style.ShadowDistance));
                frame.Shadow = map.Lookup;
                frame.Range.W = map.Texel;
            }
        }
        var lamp = 0;
        foreach (var light in RenderWorld.Lights)
        {
            if (light.Kind != LightKind.Point || Quality.Lamp(lamp) is not (> 0 and var strength)) continue;
            frame.LampPlaces[lamp] = new Vector4(light.Transform.Position, 1 / light.Range);
            frame.LampColors[lamp++] = FrameBlock.Linear(light.Color, light.Intensity * strength);
        }
        // Shaders that are compiled for one level work out all of its lamps; at a lamp's own place there is no direction towards it.
        for (var i = lamp; i < FrameBlock.MostLamps; i++) frame.LampPlaces[i] = new Vector4(0, -1000, 0, 0);
        frame.Work = new Vector4(style.ShadowTaps, lamp, Quality.Detail, HasSoftEdges ? 0.1f : 0.5f);
    }

    private void Collect(DrawList list, Camera camera, List<Renderer>? cast, in Frustum frustum, ShadowMap? map)
    {
        var (eye, forward) = (camera.Transform.Position, camera.Transform.Forward);
        var scale = camera.Target ? 1 : Quality.WorldScale;
        var detail = Quality.IsHurried ? Quality.Detail * HurriedDetail : Quality.Detail;
        foreach (var renderer in cast ?? RenderWorld.Renderers)
        {
            if ((cast is null && !camera.LooksAt(renderer)) || (map is not null && !renderer.CastsShadows)) continue;
            var bounds = renderer.Bounds;
            if (cast is null && !frustum.Sees(bounds)) continue;
            var depth = Vector3.Dot(bounds.Center - eye, forward);
            if (renderer is QuadRenderer effect) AddQuads(list, effect, depth, isNeeded: cast is not null);
            else if ((renderer.DrawnMesh ?? (cast is not null && renderer is MeshRenderer ? standIn : null)) is { } mesh && mesh && mesh.Triangles.Length > 0)
            {
                var yardstick = renderer.Yardstick;
                var size = yardstick.MeshSize;
                var side = MathF.Max(size.X, size.Y) * (map is null ? camera.PixelsPerUnit(depth) * scale : 1 / map.Texel);
                var level = (yardstick.DrawnMesh ?? mesh).LevelFor(side * side * detail, isShadow: map is not null);
                list.Add(renderer, mesh, Math.Min(level, mesh.Coarser.Length), depth, map is not null);
            }
        }
    }

    private void AddQuads(DrawList list, QuadRenderer effect, float depth, bool isNeeded)
    {
        var first = quads.QuadCount;
        effect.Fill(quads);
        // Before there is anything to see of it, one without a size stands in.
        if (isNeeded && quads.QuadCount == first) quads.Add(1).Clear();
        if (quads.QuadCount > first) list.Add(effect, first, quads.QuadCount - first, depth);
    }

    private void Clear(Camera camera)
    {
        if (camera.Clear == ClearMode.Nothing) return;
        gl.DepthMask(true);
        var mask = ClearBufferMask.DepthBufferBit;
        if (camera.Clear == ClearMode.Color)
        {
            var c = camera.Background;
            gl.ClearColor(c.R * c.A, c.G * c.A, c.B * c.A, c.A);
            mask |= ClearBufferMask.ColorBufferBit;
        }
        gl.Clear(mask);
    }

    private void SendFrame(in Matrix4x4 viewProjection)
    {
        var block = frame;
        block.ViewProjection = viewProjection;
        gl.BindBuffer(BufferTargetARB.UniformBuffer, frameBuffer);
        gl.BufferData(BufferTargetARB.UniformBuffer, MemoryMarshal.AsBytes(new ReadOnlySpan<FrameBlock>(in block)), BufferUsageARB.StreamDraw);
        gl.BindBufferBase(BufferTargetARB.UniformBuffer, ShaderProgram.FrameBinding, frameBuffer);
    }

    private void DrawShadows(ShadowMap map)
    {
        BeginShadows(map);
        DrawItems(shadows, 0, shadows.Count, shadowDraws, ShaderForm.Shadow);
        EndShadows();
    }

    private void BeginShadows(ShadowMap map)
    {
        gl.DepthMask(true);
        map.Bind();
        SendFrame(map.View);
        gl.Enable(EnableCap.PolygonOffsetFill);
        gl.PolygonOffset(1.5f, 2);
    }

    private void EndShadows() => gl.Disable(EnableCap.PolygonOffsetFill);
}
