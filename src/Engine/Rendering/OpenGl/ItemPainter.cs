using System.Diagnostics;
using Silk.NET.OpenGL;

namespace Ostrelle.Engine;

/// <summary>Draws the things of a view: meshes and quads, with their materials.</summary>
internal sealed class ItemPainter
{
    /// <summary>
    /// A driver that draws on the processor keeps all that it is sent until it has to begin. So it gets it in portions: its threads begin
    /// earlier, and it doesn't take tens of megabytes for the first frame of a place.
    /// </summary>
    private const int Portion = 90_000;

    private readonly GL gl;
    private readonly GpuTrash trash;
    private readonly TextureStore textures;
    private readonly PictureBuffers pictures;
    private readonly ShaderStore shaders;
    private readonly PoseBuffer poses;
    private readonly QuadStream quadStream;
    private readonly uint noVertices;
    private int cornersInPortion;

    public ItemPainter(GL gl, GpuTrash trash, TextureStore textures, PictureBuffers pictures, ShaderStore shaders, QuadIndices indices)
    {
        (this.gl, this.trash, this.textures, this.pictures, this.shaders) = (gl, trash, textures, pictures, shaders);
        poses = new PoseBuffer(gl);
        quadStream = new QuadStream(gl, indices);
        noVertices = gl.GenVertexArray();
    }

    /// <summary>What effects show in the view.</summary>
    public QuadBatch Quads { get; } = new();

    /// <summary>Another view begins.</summary>
    public void Begin(Transform eye)
    {
        poses.Begin();
        Quads.Begin(eye);
    }

    /// <summary>Neighbours with the same mesh and material become copies in one call; only the first of them counts.</summary>
    public void Place(DrawList list)
    {
        if (list.Calls.Length < list.Count) list.Calls = new DrawCall[list.Count * 2];
        var items = list.Items;
        for (var i = 0; i < items.Length; i += list.Calls[i].Copies)
        {
            var copies = 1;
            if (items[i].Renderer is MeshRenderer)
                while (copies < PoseBuffer.MostCopies && i + copies < items.Length && IsSame(items[i], items[i + copies])) copies++;
            list.Calls[i] = new DrawCall(poses.Add(items.Slice(i, copies)), copies);
        }
    }

    /// <summary>Sends all that moves to the card.</summary>
    public void Send()
    {
        poses.Send();
        quadStream.Send(Quads);
    }

    public void Draw(DrawList list, int from, int to, ShaderForm form)
    {
        if (from == to) return;
        gl.FrontFace(FrontFaceDirection.CW);
        ShaderProgram? program = null;
        Material? material = null;
        SurfaceShader? state = null;
        object? bound = null;
        var record = -1;
        for (var i = from; i < to; i += list.Calls[i].Copies)
        {
            ref readonly var item = ref list.Items[i];
            var call = list.Calls[i];
            var next = shaders.Find(item.Shader, form | ShaderStore.FormOf(item.Renderer, item.Mesh));
            if (next != program) gl.UseProgram((program = next).Id);
            if (state != item.Shader) SetState(state = item.Shader);
            if (!ReferenceEquals(material, item.Material)) BindMaterial(material = item.Material);
            if (record != call.Record) poses.Bind(record = call.Record);
            if (item.Mesh is null)
            {
                if (bound != quadStream) quadStream.Bind();
                bound = quadStream;
                quadStream.Draw(item.Part, item.QuadCount);
                continue;
            }
            var mesh = MeshOf(item.Mesh);
            if (bound != mesh) BindMesh(mesh);
            bound = mesh;
            if (mesh.ShapeTexture != 0) program.SetVertexCount(gl, mesh.VertexCount);
            cornersInPortion += item.Renderer is InstancedRenderer swarm ? DrawSwarm(mesh, item, swarm) : mesh.Draw(gl, item.Level, item.Part, call.Copies);
            if (cornersInPortion < Portion) continue;
            cornersInPortion = 0;
            if (Quality.IsDrawnByProcessor) gl.Flush();
        }
        gl.BindVertexArray(0);
        gl.Disable(EnableCap.SampleAlphaToCoverage);
    }

    /// <summary>
    /// Goes on behind those that have been drawn until the time is over, and tells how far it has come: by one at least, or a slow machine
    /// would never get there.
    /// </summary>
    public int DrawSome(DrawList list, int first, ShaderForm form, long start, TimeSpan time)
    {
        for (var i = 0; i < list.Count; i += list.Calls[i].Copies)
        {
            if (i < first) continue;
            var next = i + list.Calls[i].Copies;
            Draw(list, i, next, form);
            if (Stopwatch.GetElapsedTime(start) > time) return next;
        }
        return list.Count;
    }

    public void DrawBackdrop(Material material)
    {
        gl.UseProgram(shaders.Find(material.Surface, ShaderForm.Backdrop).Id);
        SetState(material.Surface);
        BindMaterial(material);
        gl.BindVertexArray(noVertices);
        gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
    }

    /// <summary>Brings the pictures of all things to the card, as long as there is time.</summary>
    /// <returns>Whether all are there.</returns>
    public bool BringPictures(DrawList list, long start, TimeSpan time)
    {
        var hasAll = true;
        Material? material = null;
        foreach (ref readonly var item in list.Items)
        {
            if (ReferenceEquals(material, item.Material)) continue;
            material = item.Material;
            foreach (var picture in GpuOf(material).Textures)
                if (picture && !textures.Bring(picture, isNear: false, hasTime: Stopwatch.GetElapsedTime(start) < time)) hasAll = false;
        }
        return hasAll;
    }

    private static bool IsSame(in DrawItem a, in DrawItem b) =>
        b.Renderer is MeshRenderer && ReferenceEquals(a.Mesh, b.Mesh) && ReferenceEquals(a.Material, b.Material) && a.Part == b.Part && a.Level == b.Level
        && a.Renderer.DrawOrder == b.Renderer.DrawOrder;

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
        if (swarm.Gpu is not GpuInstances gpu || gpu.Version != swarm.Version || gpu.PoseVersion != swarm.Transform.Version)
            swarm.Gpu = gpu = new GpuInstances(gl, trash, swarm);
        gl.ActiveTexture(TextureUnit.Texture0 + ShaderProgram.SwarmUnit);
        gl.BindTexture(TextureTarget.TextureBuffer, gpu.Texture);
        return mesh.Draw(gl, item.Level, item.Part, swarm.Instances.Length);
    }

    private void SetState(SurfaceShader shader)
    {
        if (!shader.IsTransparent) gl.Disable(EnableCap.Blend);
        else
        {
            gl.Enable(EnableCap.Blend);
            gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        }
        gl.DepthMask(!shader.IsTransparent);
        if (shader.IsTwoSided) gl.Disable(EnableCap.CullFace);
        else gl.Enable(EnableCap.CullFace);
        if (shader.TestsDepth) gl.Enable(EnableCap.DepthTest);
        else gl.Disable(EnableCap.DepthTest);
        if (shader.IsCutout && pictures.HasSoftEdges) gl.Enable(EnableCap.SampleAlphaToCoverage);
        else gl.Disable(EnableCap.SampleAlphaToCoverage);
    }

    private void BindMaterial(Material material)
    {
        var gpu = GpuOf(material);
        gpu.Bind(gl);
        for (var i = 0; i < gpu.Textures.Length; i++)
        {
            var texture = gpu.Textures[i];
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
        if (mesh.Gpu is not GpuMesh gpu || gpu.Version != mesh.Version) mesh.Gpu = gpu = new GpuMesh(gl, trash, mesh);
        gpu.Follow(gl, mesh);
        return gpu;
    }
}
