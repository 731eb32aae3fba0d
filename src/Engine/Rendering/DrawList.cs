namespace Ostrelle.Engine;

/// <summary>One part of a mesh with one material.</summary>
internal struct DrawItem
{
    public Renderer Renderer;
    public Mesh Mesh;
    public int Part;
    public Material Material;
    public SurfaceShader Shader;
}

/// <summary>What one camera draws, in the order in which it is drawn.</summary>
internal sealed class DrawList
{
    private DrawItem[] items = new DrawItem[256];
    private ulong[] keys = new ulong[256];

    public ReadOnlySpan<DrawItem> Items => items.AsSpan(0, Count);

    public int Count { get; private set; }

    /// <summary>The opaque items come first.</summary>
    public int OpaqueCount { get; private set; }

    public void Clear()
    {
        Array.Clear(items, 0, Count);
        Count = OpaqueCount = 0;
    }

    /// <summary>A renderer with more materials than parts draws its last part again with each of the others.</summary>
    public void Add(Renderer renderer, Mesh mesh, float depth, bool forShadow)
    {
        var materials = renderer.MaterialList;
        for (var i = 0; i < materials.Length && mesh.Triangles.Length > 0; i++)
        {
            if (!materials[i]) continue;
            var shader = materials[i].Surface;
            if (forShadow && !shader.CastsShadow) continue;
            Add(new DrawItem
            {
                Renderer = renderer, Mesh = mesh, Part = Math.Min(i, mesh.Triangles.Length - 1), Material = materials[i], Shader = shader,
            }, Key(shader, materials[i], mesh, i, depth));
        }
    }

    public void Sort() => Array.Sort(keys, items, 0, Count);

    private void Add(in DrawItem item, ulong key)
    {
        if (Count == items.Length)
        {
            Array.Resize(ref items, Count * 2);
            Array.Resize(ref keys, Count * 2);
        }
        items[Count] = item;
        keys[Count++] = key;
        if (item.Shader.Blend == BlendKind.Opaque) OpaqueCount++;
    }

    /// <summary>
    /// Opaque things first, near ones before far ones in rough steps and grouped by material within a step;
    /// then the transparent ones, exactly from far to near.
    /// </summary>
    private static ulong Key(SurfaceShader shader, Material material, Mesh mesh, int part, float depth)
    {
        var distance = BitConverter.SingleToUInt32Bits(Math.Max(depth, 0));
        if (shader.Blend != BlendKind.Opaque) return 1UL << 63 | (ulong)~distance << 8 | (uint)part;
        return (ulong)(distance >> 23) << 54 | (ulong)(material.Id & 0xFFFFFF) << 28 | (ulong)(mesh.Id & 0xFFFFF) << 8 | (uint)part;
    }
}
