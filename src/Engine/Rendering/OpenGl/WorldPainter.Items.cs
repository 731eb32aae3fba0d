/*
 * Turns a sorted DrawList into OpenGL calls and keeps the shader programs, materials and meshes
 * they need on the card. AddRecords has to run first: it stores the poses and groups like
 * neighbours, and DrawItems then walks the same list with the array that came back. For each group
 * DrawItems fetches the program, state, material, pose record and mesh, and binds only what
 * differs from the group before. Programs are compiled at first use, cached by shader, form and
 * level, and deleted after long disuse.
 */
using Silk.NET.OpenGL;

namespace Ostrelle.Engine;

internal sealed partial class WorldPainter
{
    /// <summary>
    /// A driver that draws on the processor keeps all that it is sent until it has to begin. So it gets it in portions: its threads begin
    /// earlier, and it doesn't take tens of megabytes for the first frame of a place.
    /// </summary>
    private const int Portion = 90_000;

    /// <summary>In milliseconds. Where the processor draws, the driver keeps a megabyte for each shader, and an hour of play needs fifty.</summary>
    private const long ShaderLife = 600_000;

    private readonly Dictionary<(SurfaceShader, ShaderForm, QualityLevel?), ShaderProgram> programs = [];
    private readonly uint noVertices;

    /// <summary>What the shaders of the present draws are compiled for.</summary>
    private QualityLevel? level;

    private int cornersInPortion;
    /// <summary>
    /// Runs parallel to the list of the same name: an index there is an index here, but only
    /// entries at the start of a group are valid.
    /// </summary>
    private DrawCall[] viewDraws = [];
    private DrawCall[] shadowDraws = [];

    /// <summary>Neighbours with the same mesh and material become copies in one call; only the first of them counts.</summary>
    private DrawCall[] AddRecords(DrawList list, DrawCall[] draws)
    {
        // Nothing is copied over, since the loop rewrites each entry that will be read. The array
        // may be new, so the caller has to keep the returned one.
        if (draws.Length < list.Count) draws = new DrawCall[list.Count * 2];
        var items = list.Items;
        // The step reads the entry that the body has just written. Items A A A B give draws[0]
        // three copies and draws[3] one; draws[1] and draws[2] keep stale values.
        for (var i = 0; i < items.Length; i += draws[i].Copies)
        {
            var copies = 1;
            if (items[i].Renderer is MeshRenderer)
                while (copies < PoseBuffer.MostCopies && i + copies < items.Length && IsSame(items[i], items[i + copies])) copies++;
            draws[i] = new DrawCall(poses.Add(items.Slice(i, copies)), copies);
        }
        return draws;
    }

    /// <summary>
    /// Both from and to must lie on group boundaries, or the loop would read a stale entry or draw
    /// past the end.
    /// </summary>
    private void DrawItems(DrawList list, int from, int to, DrawCall[] draws, ShaderForm form)
    {
        if (from == to) return;
        gl.FrontFace(FrontFaceDirection.CW);
        // These start empty on each call, so the first item binds everything, whatever was drawn
        // in between.
        ShaderProgram? program = null;
        Material? material = null;
        SurfaceShader? state = null;
        object? bound = null;
        var record = -1;
        for (var i = from; i < to; i += draws[i].Copies)
        {
            ref readonly var item = ref list.Items[i];
            var next = ProgramFor(item, form);
            if (next != program) gl.UseProgram((program = next).Id);
            if (state != item.Shader) SetState(state = item.Shader);
            if (!ReferenceEquals(material, item.Material)) BindMaterial(material = item.Material);
            if (record != draws[i].Record) poses.Bind(record = draws[i].Record);
            if (item.Mesh is null)
            {
                if (bound != quadStream) quadStream.Bind();
                bound = quadStream;
                quadStream.Draw(item.Part, item.QuadCount);
                // Quads skip the count below and so never fill a portion.
                continue;
            }
            var mesh = MeshOf(item.Mesh);
            if (bound != mesh) BindMesh(mesh);
            bound = mesh;
            // Sent for each draw, because one program may serve meshes with different vertex
            // counts.
            if (mesh.ShapeTexture != 0) program.SetVertexCount(gl, mesh.VertexCount);
            cornersInPortion += item.Renderer is InstancedRenderer swarm ? DrawSwarm(mesh, item, swarm) : mesh.Draw(gl, item.Level, item.Part, draws[i].Copies);
            if (cornersInPortion < Portion) continue;
            // The count runs on across calls and starts again from zero: 50,000 and 50,000 reach
            // the limit, and the 10,000 beyond it are dropped.
            cornersInPortion = 0;
            if (Quality.IsDrawnByProcessor) gl.Flush();
        }
        // A vertex array records the index buffer bound while it is current, so later buffer work
        // must not find a mesh's array still bound.
        gl.BindVertexArray(0);
        gl.Disable(EnableCap.SampleAlphaToCoverage);
    }

    private void BindMesh(GpuMesh mesh)
    {
        mesh.Bind(gl);
        if (mesh.ShapeTexture == 0) return;
        gl.ActiveTexture(TextureUnit.Texture0 + ShaderProgram.ShapeUnit);
        gl.BindTexture(TextureTarget.TextureBuffer, mesh.ShapeTexture);
    }

    /// <summary>A swarm brings its own records along.</summary>
    private int DrawSwarm(GpuMesh mesh, in DrawItem item, InstancedRenderer swarm)
    {
        // Moving the swarm's transform makes new records too, not just changing its instances.
        if (swarm.Gpu is not GpuInstances gpu || gpu.Version != swarm.Version || gpu.PoseVersion != swarm.Transform.Version)
            swarm.Gpu = gpu = new GpuInstances(gl, trash, swarm);
        gl.ActiveTexture(TextureUnit.Texture0 + ShaderProgram.SwarmUnit);
        gl.BindTexture(TextureTarget.TextureBuffer, gpu.Texture);
        return mesh.Draw(gl, item.Level, item.Part, swarm.Instances.Length);
    }

    private void DrawBackdrop(Material material)
    {
        gl.UseProgram(ProgramFor(material.Surface, ShaderForm.Backdrop).Id);
        SetState(material.Surface);
        BindMaterial(material);
        // A core profile draws nothing without a bound vertex array, even if the shader reads no
        // attributes.
        gl.BindVertexArray(noVertices);
        gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
    }

    /// <summary>
    /// Tests only the type of b; AddRecords has checked the first. The order must match because
    /// drawing stops between orders, and a group across that border would be drawn whole with the
    /// first.
    /// </summary>
    private static bool IsSame(in DrawItem a, in DrawItem b) =>
        b.Renderer is MeshRenderer && ReferenceEquals(a.Mesh, b.Mesh) && ReferenceEquals(a.Material, b.Material) && a.Part == b.Part && a.Level == b.Level
        && a.Renderer.DrawOrder == b.Renderer.DrawOrder;

    private ShaderProgram ProgramFor(in DrawItem item, ShaderForm form) => ProgramFor(item.Shader, form | FormOf(item.Renderer, item.Mesh));

    private static ShaderForm FormOf(Renderer renderer, Mesh? mesh) => renderer switch
    {
        InstancedRenderer => ShaderForm.Swarm,
        SkinnedRenderer when mesh?.Shapes.Length > 0 => ShaderForm.Skinned | ShaderForm.Shaped,
        SkinnedRenderer => ShaderForm.Skinned,
        _ => ShaderForm.Plain,
    };

    /// <summary>
    /// Unlit shaders get no level, so one program serves them at all levels. FindNewcomers builds
    /// the same keys to foretell which programs are missing.
    /// </summary>
    private (SurfaceShader, ShaderForm, QualityLevel?) KeyOf(SurfaceShader shader, ShaderForm form) => (shader, form, shader.IsLit ? level : null);

    private ShaderProgram ProgramFor(SurfaceShader shader, ShaderForm form)
    {
        var key = KeyOf(shader, form);
        // After a failed compile the plain program is stored under this key, so the failure isn't
        // repeated at each draw.
        if (!programs.TryGetValue(key, out var program)) programs[key] = program = Compile(shader, form);
        program.LastUse = now;
        return program;
    }

    private void LetGoOfUnusedShaders()
    {
        foreach (var (key, program) in programs)
        {
            if (now - program.LastUse <= ShaderLife) continue;
            gl.DeleteProgram(program.Id);
            // Removing entries while enumerating is allowed for a Dictionary in modern .NET;
            // adding is not.
            programs.Remove(key);
        }
    }

    /// <summary>What a driver won't compile is drawn plainly, so that the game goes on.</summary>
    private ShaderProgram Compile(SurfaceShader shader, ShaderForm form)
    {
        // The filter below lets a failure of this shader itself through, or Compile and ProgramFor
        // would call each other without end.
        const string plain = "Unlit";
        try
        {
            return ShaderProgram.Compile(gl, shader, form, level);
        }
        catch (InvalidOperationException e) when (shader.Name != plain)
        {
            Log.Error(e.Message);
            return ProgramFor(SurfaceShader.Find(plain), form);
        }
    }

    /// <summary>
    /// Sets each switch both ways, so the result doesn't depend on which shader came before.
    /// </summary>
    private void SetState(SurfaceShader shader)
    {
        if (!shader.IsTransparent) gl.Disable(EnableCap.Blend);
        else
        {
            gl.Enable(EnableCap.Blend);
            // Expects colours already multiplied by alpha: at alpha 0.25 the source is added as it
            // is to 0.75 of what is there.
            gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        }
        // This mask also governs clearing, so depth can't be cleared after a transparent draw
        // until it is turned on again.
        gl.DepthMask(!shader.IsTransparent);
        if (shader.IsTwoSided) gl.Disable(EnableCap.CullFace);
        else gl.Enable(EnableCap.CullFace);
        if (shader.TestsDepth) gl.Enable(EnableCap.DepthTest);
        else gl.Disable(EnableCap.DepthTest);
        if (shader.IsCutout && HasSoftEdges) gl.Enable(EnableCap.SampleAlphaToCoverage);
        else gl.Disable(EnableCap.SampleAlphaToCoverage);
    }

    private void BindMaterial(Material material)
    {
        var gpu = GpuOf(material);
        gpu.Bind(gl);
        for (var i = 0; i < gpu.Textures.Length; i++)
        {
            var texture = gpu.Textures[i];
            // Slot i of the material and of its shader must mean the same picture, as the shader
            // names the default for an empty one.
            textures.Bind(texture ? texture : Texture.Default(material.Surface.Textures[i].Default), i, isNear: false);
        }
    }

    private GpuMaterial GpuOf(Material material)
    {
        if (material.Gpu is not GpuMaterial gpu) material.Gpu = gpu = new GpuMaterial(gl, trash);
        gpu.Follow(gl, material);
        return gpu;
    }

    private GpuMesh MeshOf(Mesh mesh)
    {
        // A changed version gives a new object, which DrawItems then sees as a different mesh and
        // binds again.
        if (mesh.Gpu is not GpuMesh gpu || gpu.Version != mesh.Version) mesh.Gpu = gpu = new GpuMesh(gl, trash, mesh);
        gpu.Follow(gl, mesh);
        return gpu;
    }

    /// <summary>
    /// Copies is also the step of the loops over a list, so it must be at least one.
    /// </summary>
    private readonly record struct DrawCall(int Record, int Copies);
}
