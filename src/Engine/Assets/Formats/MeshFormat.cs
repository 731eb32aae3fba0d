/*
 * Writes a mesh as a run of arrays and counted lists and reads it back in the same order. The data
 * holds no names or tags, so a change to Write needs the same change in Read and a new
 * BundleFile.Mark.
 */
namespace Ostrelle.Engine;

internal sealed class MeshFormat : AssetFormat<Mesh>
{
    public override void Write(BinaryWriter writer, Mesh mesh)
    {
        writer.WriteArray(mesh.Vertices);
        writer.WriteArray(mesh.Normals);
        writer.WriteArray(mesh.Uvs);
        writer.WriteArray(mesh.Colors);
        writer.WriteArray(mesh.Weights);
        writer.WriteArray(mesh.BindPoses);
        WriteTriangles(writer, mesh.Triangles);
        writer.Write(mesh.Coarser.Length);
        // Each level has the same form as Triangles: two levels of three parts give a 2, then
        // twice a 3 with three index arrays.
        foreach (var level in mesh.Coarser) WriteTriangles(writer, level);
        writer.Write(mesh.BoneNames.Length);
        foreach (var bone in mesh.BoneNames) writer.Write(bone);
        writer.Write(mesh.Shapes.Length);
        foreach (var shape in mesh.Shapes)
        {
            writer.Write(shape.Name);
            writer.WriteArray(shape.Offsets);
        }
        writer.Write(mesh.HasFace);
    }

    /// <summary>
    /// The order of these initialisers is the order of reading; swapping two of them would misread
    /// all that follows.
    /// </summary>
    public override Mesh Read(AssetReader reader) => new()
    {
        Vertices = reader.ReadArray<Vector3>(),
        Normals = reader.ReadArray<Vector3>(),
        Uvs = reader.ReadArray<Vector2>(),
        Colors = reader.ReadArray<Color>(),
        Weights = reader.ReadArray<BoneWeights>(),
        BindPoses = reader.ReadArray<Matrix4x4>(),
        Triangles = ReadTriangles(reader),
        Coarser = Repeat(reader, ReadTriangles),
        BoneNames = Repeat(reader, r => r.ReadString()),
        Shapes = Repeat(reader, r => new BlendShape(r.ReadString(), r.ReadArray<Vector3>())),
        HasFace = reader.ReadBoolean(),
    };

    private static void WriteTriangles(BinaryWriter writer, int[][] parts)
    {
        writer.Write(parts.Length);
        foreach (var part in parts) writer.WriteArray(part);
    }

    private static int[][] ReadTriangles(AssetReader reader) => Repeat(reader, static r => r.ReadArray<int>());

    /// <summary>
    /// Lists can be nested, since read may call Repeat again: Coarser repeats ReadTriangles, which
    /// repeats ReadArray.
    /// </summary>
    private static T[] Repeat<T>(AssetReader reader, Func<AssetReader, T> read)
    {
        var items = new T[reader.ReadInt32()];
        for (var i = 0; i < items.Length; i++) items[i] = read(reader);
        return items;
    }
}
