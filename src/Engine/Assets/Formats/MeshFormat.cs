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
        writer.Write(mesh.Triangles.Length);
        foreach (var part in mesh.Triangles) writer.WriteArray(part);
        writer.Write(mesh.BoneNames.Length);
        foreach (var bone in mesh.BoneNames) writer.Write(bone);
        writer.Write(mesh.Shapes.Length);
        foreach (var shape in mesh.Shapes)
        {
            writer.Write(shape.Name);
            writer.WriteArray(shape.Offsets);
        }
    }

    public override Mesh Read(AssetReader reader)
    {
        var mesh = new Mesh
        {
            Vertices = reader.ReadArray<Vector3>(),
            Normals = reader.ReadArray<Vector3>(),
            Uvs = reader.ReadArray<Vector2>(),
            Colors = reader.ReadArray<Color>(),
            Weights = reader.ReadArray<BoneWeights>(),
            BindPoses = reader.ReadArray<Matrix4x4>(),
            Triangles = Repeat(reader, r => r.ReadArray<int>()),
            BoneNames = Repeat(reader, r => r.ReadString()),
            Shapes = Repeat(reader, r => new BlendShape(r.ReadString(), r.ReadArray<Vector3>())),
        };
        mesh.RecalculateBounds();
        return mesh;
    }

    private static T[] Repeat<T>(AssetReader reader, Func<AssetReader, T> read)
    {
        var items = new T[reader.ReadInt32()];
        for (var i = 0; i < items.Length; i++) items[i] = read(reader);
        return items;
    }
}
