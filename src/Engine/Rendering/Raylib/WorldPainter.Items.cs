using Silk.NET.OpenGL;

namespace Ostrelle.Engine;

internal sealed partial class WorldPainter
{
    private readonly Dictionary<(SurfaceShader, ShaderForm), ShaderProgram> programs = [];
    private readonly Texture white = new(1, 1, [255, 255, 255, 255]);
    private readonly Texture clear = new(1, 1, [0, 0, 0, 0]);
    private readonly uint noVertices;
    private int[] viewRecords = [];
    private int[] shadowRecords = [];

    /// <summary>Neighbours in the list get neighbouring records, so that equal ones can be drawn in one call.</summary>
    private int[] AddRecords(DrawList list, int[] records)
    {
        if (records.Length < list.Count) records = new int[list.Count * 2];
        for (var i = 0; i < list.Count; i++) records[i] = poses.Add(list.Items[i].Renderer);
        return records;
    }

    private void DrawItems(DrawList list, int from, int to, int[] records, ShaderForm form)
    {
        gl.FrontFace(FrontFaceDirection.CW);
        ShaderProgram? program = null;
        Material? material = null;
        GpuMesh? mesh = null;
        SurfaceShader? state = null;
        var items = list.Items;
        if (from == to) return;
        for (var i = from; i < to;)
        {
            ref readonly var item = ref items[i];
            var copies = 1;
            if (item.Renderer is not SkinnedRenderer)
                while (i + copies < to && IsSame(item, items[i + copies])) copies++;

            var next = ProgramFor(item, form);
            if (next != program) gl.UseProgram((program = next).Id);
            if (state != item.Shader) SetState(state = item.Shader);
            if (!ReferenceEquals(material, item.Material)) BindMaterial(material = item.Material);
            var nextMesh = MeshOf(item.Mesh);
            if (mesh != nextMesh)
            {
                (mesh = nextMesh).Bind(gl);
                if (mesh.ShapeTexture != 0)
                {
                    gl.ActiveTexture(TextureUnit.Texture0 + ShaderProgram.ShapeUnit);
                    gl.BindTexture(TextureTarget.TextureBuffer, mesh.ShapeTexture);
                }
            }
            program.SetRecord(gl, records[i]);
            if (mesh.ShapeTexture != 0) program.SetVertexCount(gl, mesh.VertexCount);
            mesh.Draw(gl, item.Part, copies);
            i += copies;
        }
        gl.BindVertexArray(0);
    }

    private void DrawBackdrop(Material material)
    {
        gl.UseProgram(ProgramFor(material.Surface, ShaderForm.Backdrop).Id);
        SetState(material.Surface);
        BindMaterial(material);
        gl.BindVertexArray(noVertices);
        gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
    }

    private static bool IsSame(in DrawItem a, in DrawItem b) =>
        ReferenceEquals(a.Mesh, b.Mesh) && ReferenceEquals(a.Material, b.Material) && a.Part == b.Part;

    private ShaderProgram ProgramFor(in DrawItem item, ShaderForm form)
    {
        if (item.Mesh.Weights.Length > 0) form |= ShaderForm.Skinned;
        if (item.Mesh.Shapes.Length > 0) form |= ShaderForm.Shaped;
        return ProgramFor(item.Shader, form);
    }

    private ShaderProgram ProgramFor(SurfaceShader shader, ShaderForm form)
    {
        if (!programs.TryGetValue((shader, form), out var program))
            programs[(shader, form)] = program = ShaderProgram.Compile(gl, shader, form, "#define SHADOW_TAPS 3\n#define LAMPS 4\n");
        return program;
    }

    private void SetState(SurfaceShader shader)
    {
        if (shader.Blend == BlendKind.Opaque) gl.Disable(EnableCap.Blend);
        else
        {
            gl.Enable(EnableCap.Blend);
            gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        }
        gl.DepthMask(shader.Blend == BlendKind.Opaque);
        if (shader.IsTwoSided) gl.Disable(EnableCap.CullFace);
        else gl.Enable(EnableCap.CullFace);
        if (shader.TestsDepth) gl.Enable(EnableCap.DepthTest);
        else gl.Disable(EnableCap.DepthTest);
    }

    private void BindMaterial(Material material)
    {
        if (material.Gpu is not GpuMaterial gpu) material.Gpu = gpu = new GpuMaterial(gl, trash);
        gpu.Bind(gl, material);
        for (var i = 0; i < gpu.Textures.Length; i++)
        {
            var texture = gpu.Textures[i];
            textures.Bind(texture ? texture : material.Surface.Textures[i].Default == "clear" ? clear : white, i);
        }
    }

    private GpuMesh MeshOf(Mesh mesh)
    {
        if (mesh.Gpu is GpuMesh gpu && gpu.Version == mesh.Version) return gpu;
        mesh.Gpu = gpu = new GpuMesh(gl, trash, mesh);
        return gpu;
    }
}
