/*
 * Turns draw lists into OpenGL calls. AddRecords first writes the poses of a list and notes where
 * each begins; once the pose buffer is sent, DrawItems walks a range of the list and switches
 * program, state, material and mesh only where they change. Programs, meshes, materials and swarms
 * get their counterparts on the card when first drawn, and meshes and swarms get new ones when
 * their versions differ.
 */
using Silk.NET.OpenGL;

namespace Ostrelle.Engine;

internal sealed partial class WorldPainter
{
    private readonly Dictionary<(SurfaceShader, ShaderForm), ShaderProgram> programs = [];
    private readonly uint noVertices;
    private int[] viewRecords = [];
    private int[] shadowRecords = [];

    /// <summary>Neighbours in the list get neighbouring records, so that equal ones can be drawn in one call.</summary>
    private int[] AddRecords(DrawList list, int[] records)
    {
        // The caller has to keep the returned array, which may be a new one. Old entries need no
        // copying, as those up to the list's count are rewritten; a longer array may keep stale
        // ones behind them.
        if (records.Length < list.Count) records = new int[list.Count * 2];
        for (var i = 0; i < list.Count; i++) records[i] = poses.Add(list.Items[i].Renderer);
        return records;
    }

    private void DrawItems(DrawList list, int from, int to, int[] records, ShaderForm form)
    {
        if (from == to) return;
        gl.FrontFace(FrontFaceDirection.CW);
        // Nothing is taken as bound at the start, so the first item sets everything, whatever was
        // drawn before this call.
        ShaderProgram? program = null;
        Material? material = null;
        SurfaceShader? state = null;
        object? bound = null;
        var items = list.Items;
        for (var i = from; i < to;)
        {
            ref readonly var item = ref items[i];
            var next = ProgramFor(item, form);
            if (next != program) gl.UseProgram((program = next).Id);
            if (state != item.Shader) SetState(state = item.Shader);
            if (!ReferenceEquals(material, item.Material)) BindMaterial(material = item.Material);
            program.SetRecord(gl, records[i]);
            if (item.Mesh is null)
            {
                if (bound != quadStream) quadStream.Bind();
                bound = quadStream;
                quadStream.Draw(item.Part, item.QuadCount);
                i++;
                continue;
            }
            var mesh = MeshOf(item.Mesh);
            if (bound != mesh) BindMesh(mesh);
            bound = mesh;
            // Repeated even if the mesh stays bound, because the program may have changed since
            // the last item.
            if (mesh.ShapeTexture != 0) program.SetVertexCount(gl, mesh.VertexCount);
            if (item.Renderer is InstancedRenderer swarm)
            {
                DrawSwarm(program, mesh, item.Part, swarm);
                i++;
                continue;
            }
            // Only the first record is set for a run, so its records must follow one another:
            // three things of four rows each, starting at 40, have 40, 44 and 48 and go out as one
            // call with three copies.
            var copies = 1;
            if (item.Renderer is MeshRenderer)
                while (i + copies < to && IsSame(item, items[i + copies])) copies++;
            mesh.Draw(gl, item.Part, copies);
            i += copies;
        }
        // Index buffers bound later would otherwise be stored in the last mesh's vertex array.
        gl.BindVertexArray(0);
    }

    private void BindMesh(GpuMesh mesh)
    {
        mesh.Bind(gl);
        if (mesh.ShapeTexture == 0) return;
        gl.ActiveTexture(TextureUnit.Texture0 + ShaderProgram.ShapeUnit);
        gl.BindTexture(TextureTarget.TextureBuffer, mesh.ShapeTexture);
    }

    /// <summary>A swarm brings its own records along.</summary>
    private void DrawSwarm(ShaderProgram program, GpuMesh mesh, int part, InstancedRenderer swarm)
    {
        // Moving the swarm's transform also calls for new records, not just a change of its
        // instances.
        if (swarm.Gpu is not GpuInstances gpu || gpu.Version != swarm.Version || gpu.PoseVersion != swarm.Transform.Version)
            swarm.Gpu = gpu = new GpuInstances(gl, trash, swarm);
        gl.ActiveTexture(TextureUnit.Texture0 + ShaderProgram.PoseUnit);
        gl.BindTexture(TextureTarget.TextureBuffer, gpu.Texture);
        // The swarm's texture now sits in the unit of the common poses, so its records count from
        // 0 and replace the number set in DrawItems. Without the Bind at the end, the next items
        // would read their poses from the swarm.
        program.SetRecord(gl, 0);
        mesh.Draw(gl, part, swarm.Instances.Length);
        poses.Bind();
    }

    private void DrawBackdrop(Material material)
    {
        gl.UseProgram(ProgramFor(material.Surface, ShaderForm.Backdrop).Id);
        SetState(material.Surface);
        BindMaterial(material);
        // The core profile draws nothing without a vertex array, even where the shader needs no
        // vertex data.
        gl.BindVertexArray(noVertices);
        gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
    }

    /// <summary>
    /// Checks only the second item's renderer, as DrawItems has checked the first.
    /// </summary>
    private static bool IsSame(in DrawItem a, in DrawItem b) =>
        b.Renderer is MeshRenderer && ReferenceEquals(a.Mesh, b.Mesh) && ReferenceEquals(a.Material, b.Material) && a.Part == b.Part;

    private ShaderProgram ProgramFor(in DrawItem item, ShaderForm form)
    {
        // A skinned item must have a mesh; with blend shapes it gets both flags on top of the
        // given form.
        if (item.Renderer is SkinnedRenderer)
        {
            form |= ShaderForm.Skinned;
            if (item.Mesh!.Shapes.Length > 0) form |= ShaderForm.Shaped;
        }
        return ProgramFor(item.Shader, form);
    }

    private ShaderProgram ProgramFor(SurfaceShader shader, ShaderForm form)
    {
        if (!programs.TryGetValue((shader, form), out var program))
            programs[(shader, form)] = program = ShaderProgram.Compile(gl, shader, form);
        return program;
    }

    /// <summary>
    /// Sets each of these states either way, so nothing lingers from the shader before.
    /// </summary>
    private void SetState(SurfaceShader shader)
    {
        if (!shader.IsTransparent) gl.Disable(EnableCap.Blend);
        else
        {
            gl.Enable(EnableCap.Blend);
            // Colours are expected already multiplied by alpha: white at half cover comes as 0.5
            // and keeps half of what lies behind.
            gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        }
        // Transparent surfaces leave the depth alone, or they would hide things behind them that
        // are drawn later.
        gl.DepthMask(!shader.IsTransparent);
        if (shader.IsTwoSided) gl.Disable(EnableCap.CullFace);
        else gl.Enable(EnableCap.CullFace);
        if (shader.TestsDepth) gl.Enable(EnableCap.DepthTest);
        else gl.Disable(EnableCap.DepthTest);
    }

    private void BindMaterial(Material material)
    {
        if (material.Gpu is not GpuMaterial gpu) material.Gpu = gpu = new GpuMaterial(gl, trash);
        gpu.Bind(gl, material);
        // The index serves both as the surface's texture slot and as the place in TextureStore,
        // which has eight. An absent texture falls back to the default that the surface names for
        // that slot.
        for (var i = 0; i < gpu.Textures.Length; i++)
        {
            var texture = gpu.Textures[i];
            textures.Bind(texture ? texture : Texture.Default(material.Surface.Textures[i].Default), i);
        }
    }

    private GpuMesh MeshOf(Mesh mesh)
    {
        // A replaced GpuMesh is another object, so DrawItems sees the difference and binds it.
        if (mesh.Gpu is not GpuMesh gpu || gpu.Version != mesh.Version) mesh.Gpu = gpu = new GpuMesh(gl, trash, mesh);
        gpu.Follow(gl, mesh);
        return gpu;
    }
}
