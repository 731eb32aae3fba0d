using System.Diagnostics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Ostrelle.Engine;

/// <summary>Draws what one camera sees: the shadows from the sun, then opaque things, the sky and transparent ones.</summary>
internal sealed class ViewPainter(
    GL gl, TextureStore textures, PictureBuffers pictures, ShaderStore shaders, ItemPainter items, CanvasPainter canvasPainter, LayerStack layers, Polisher polisher)
{
    /// <summary>A card has a shape's corners for nothing, and a processor needs as long for those of two teams as for all pixels.</summary>
    private const float HurriedDetail = 0.5f;

    private readonly uint frameBuffer = gl.GenBuffer();
    private readonly DrawList shadows = new();
    private readonly DrawList view = new();
    private readonly List<Canvas> canvases = [];

    /// <summary>For things that get their mesh only when they wake.</summary>
    private readonly Mesh standIn = Primitives.Plane();
    private ShadowMap? shadowMap;
    private FrameBlock frame;

    private bool CastsShadows => frame.SunDirection.W > 0 && view.Count > 0;

    private bool BeginsWithCanvases =>
        view.Count == 0 || canvases.Count > 0 && canvases[0].DrawOrder <= view.Items[0].Renderer.DrawOrder;

    public static bool Sees(Camera camera, Canvas canvas) =>
        canvas.Viewer is { } viewer ? viewer == camera : (camera.Layers & 1 << canvas.Object.Layer) != 0;

    /// <summary>Finds out what to draw, in which order and where, and sends all that moves to the card.</summary>
    /// <param name="cast">All that is to be drawn, wherever it is; without it, what the camera sees.</param>
    public void Prepare(Camera camera, List<Renderer>? cast = null)
    {
        view.Clear();
        shadows.Clear();
        items.Begin(camera.Transform);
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
        items.Place(view);
        items.Place(shadows);
        items.Send();
    }

    /// <summary>Gives the prepared draws to the card.</summary>
    /// <param name="veil">A canvas with all behind it out of focus as in the last picture: that isn't drawn again.</param>
    public void Issue(Camera camera, PictureBuffer target, Canvas? veil = null)
    {
        shaders.Level = Quality.Compiled;
        if (CastsShadows)
        {
            BeginShadows(shadowMap!);
            items.Draw(shadows, 0, shadows.Count, ShaderForm.Shadow);
            EndShadows();
        }
        BeginView(camera, target, isFlat: camera.Clear != ClearMode.Sky && BeginsWithCanvases);
        DrawInOrder(camera.Clear == ClearMode.Sky ? Atmosphere.Current.Sky : null, target, veil);
        Enter(null, target);
        if (camera.Cover) polisher.Show(textures.Find(camera.Cover));
    }

    /// <summary>Gives some of them to the card, behind those that it has had.</summary>
    /// <param name="done">How many shadows and things that are.</param>
    /// <returns>Whether that were the last.</returns>
    public bool IssueSome(Camera camera, PictureBuffer target, ref (int Shadows, int Things) done, TimeSpan time)
    {
        var start = Stopwatch.GetTimestamp();
        textures.Forget();
        if (CastsShadows)
        {
            BeginShadows(shadowMap!);
            done.Shadows = items.DrawSome(shadows, done.Shadows, ShaderForm.Shadow, start, time);
            EndShadows();
        }
        BeginView(camera, target, isFlat: false);
        done.Things = items.DrawSome(view, done.Things, ShaderForm.Plain, start, time);
        if (done.Things < view.Count || (CastsShadows && done.Shadows < shadows.Count)) return false;
        if (camera.Clear == ClearMode.Sky && Atmosphere.Current.Sky is { } sky) items.DrawBackdrop(sky);
        return true;
    }

    /// <summary>Brings the pictures of all that has been prepared to the card, as long as there is time.</summary>
    /// <returns>Whether all are there, and as much time is left as drawing takes.</returns>
    public bool BringPictures(TimeSpan time)
    {
        var start = Stopwatch.GetTimestamp();
        // Where bringing them took long, drawing has the next frame.
        return items.BringPictures(view, start, time) & items.BringPictures(shadows, start, time) && Stopwatch.GetElapsedTime(start) < DrawingPace.ShortShare;
    }

    /// <summary>Has them come with the next frames: one thing may have five large ones, too many for a frame.</summary>
    public void SendPictures()
    {
        HashSet<Material> materials = [];
        foreach (ref readonly var item in view.Items)
            if (materials.Add(item.Material))
                foreach (var picture in item.Material.Pictures)
                    if (picture.Gpu is null) _ = textures.Send(picture, isNear: false);
    }

    /// <summary>None at a level without shadows, unless there is still one.</summary>
    public ShadowMap? FitShadowMap()
    {
        var size = Quality.Shadows.ShadowSize;
        if (size == 0 || shadowMap?.Size == size) return shadowMap;
        shadowMap?.Delete();
        return shadowMap = new ShadowMap(gl, size);
    }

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
    private void DrawInOrder(Material? sky, PictureBuffer target, Canvas? veil)
    {
        var (next, canvas) = (0, 0);
        if (veil is not null)
        {
            while (next < view.Count && view.Items[next].Renderer.DrawOrder < veil.DrawOrder) next++;
            canvas = canvases.IndexOf(veil);
        }
        var isFresh = !layers.IsFlat;
        while (next < view.Count || canvas < canvases.Count)
        {
            var order = Math.Min(
                next < view.Count ? view.Items[next].Renderer.DrawOrder : int.MaxValue,
                canvas < canvases.Count ? canvases[canvas].DrawOrder : int.MaxValue);
            if (canvas < canvases.Count && canvases[canvas].DrawOrder == order)
            {
                if (sky) items.DrawBackdrop(sky);
                sky = null;
                Enter(canvases[canvas].Layer, target);
                layers.GoOn(target, isFlat: true);
                if (canvases[canvas].Softness > 0) Soften(canvases[canvas], target, isDone: canvases[canvas] == veil);
                canvasPainter.Begin(target);
                for (; canvas < canvases.Count && canvases[canvas].DrawOrder == order; canvas++)
                    canvasPainter.Draw(canvases[canvas], frame.ViewProjection);
            }
            var (opaque, end) = view.EndOfOrder(next, order);
            if (end == next) continue;
            layers.GoOn(target, isFlat: false);
            if (!isFresh) ClearDepth();
            isFresh = false;
            layers.ShowIn(view.Items[next].Renderer.Window, target);
            items.Draw(view, next, opaque, ShaderForm.Plain);
            if (sky) items.DrawBackdrop(sky);
            sky = null;
            items.Draw(view, opaque, end, ShaderForm.Plain);
            layers.ShowIn(null, target);
            next = end;
        }
        if (sky) items.DrawBackdrop(sky);
    }

    private void Enter(CanvasLayer? layer, PictureBuffer target)
    {
        if (layers.Enter(layer, target)) textures.Forget();
    }

    private void Soften(Canvas canvas, PictureBuffer target, bool isDone)
    {
        if (!isDone) polisher.Soften(target);
        polisher.ShowSoft(target, canvas.Softness);
        textures.Forget();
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
            if (Sees(camera, canvas)) canvases.Add(canvas);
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
        frame.Work = new Vector4(style.ShadowTaps, lamp, Quality.Detail, pictures.HasSoftEdges ? 0.1f : 0.5f);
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
        var quads = items.Quads;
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
