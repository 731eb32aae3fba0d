namespace Ostrelle.Engine;

/// <summary>One part of a mesh with one material.</summary>
internal struct DrawItem
{
    public Renderer Renderer;

    /// <summary>None for quads, which stand in the view's <see cref="QuadBatch"/>.</summary>
    public Mesh? Mesh;

    /// <summary>The part of the mesh, or the first of the quads.</summary>
    public int Part;
    public int QuadCount;

    /// <summary>Which of the mesh's coarser triangles, 0 for the full ones.</summary>
    public int Level;
    public Material Material;
    public SurfaceShader Shader;
}

/// <summary>One call to the card for neighbours that are alike.</summary>
/// <param name="Record">Where their poses begin.</param>
internal readonly record struct DrawCall(int Record, int Copies);

/// <summary>What one camera draws, in the order in which it is drawn.</summary>
internal sealed class DrawList
{
    private DrawItem[] items = new DrawItem[256];
    private ulong[] keys = new ulong[256];

    public ReadOnlySpan<DrawItem> Items => items.AsSpan(0, Count);

    public int Count { get; private set; }

    /// <summary>At the place of its first item stands each call.</summary>
    public DrawCall[] Calls { get; set; } = [];

    public void Clear()
    {
        Array.Clear(items, 0, Count);
        Count = 0;
    }

    /// <summary>A renderer with more materials than parts draws its last part again with each of the others.</summary>
    public void Add(Renderer renderer, Mesh mesh, int level, float depth, bool forShadow)
    {
        var materials = renderer.MaterialList;
        for (var i = 0; i < materials.Length && mesh.Triangles.Length > 0; i++)
        {
            if (!materials[i]) continue;
            var shader = materials[i].Surface;
            if (forShadow && !shader.CastsShadow) continue;
            Add(new DrawItem
            {
                Renderer = renderer, Mesh = mesh, Part = Math.Min(i, mesh.Triangles.Length - 1), Material = materials[i], Shader = shader, Level = level,
            }, Key(renderer, shader, materials[i], mesh, i, depth));
        }
    }

    /// <summary>Where the opaque and all items of a draw order end, from an index on.</summary>
    public (int Opaque, int All) EndOfOrder(int from, int order)
    {
        var opaque = from;
        while (opaque < Count && items[opaque].Renderer.DrawOrder == order && !items[opaque].Shader.IsTransparent) opaque++;
        var all = opaque;
        while (all < Count && items[all].Renderer.DrawOrder == order) all++;
        return (opaque, all);
    }

    public void Sort() => Array.Sort(keys, items, 0, Count);

    public void Add(QuadRenderer renderer, int firstQuad, int quadCount, float depth)
    {
        var materials = renderer.MaterialList;
        for (var i = 0; i < materials.Length; i++)
            if (materials[i])
                Add(new DrawItem { Renderer = renderer, Part = firstQuad, QuadCount = quadCount, Material = materials[i], Shader = materials[i].Surface },
                    Key(renderer, materials[i].Surface, materials[i], null, i, depth));
    }

    private void Add(in DrawItem item, ulong key)
    {
        // All pictures that are new in a view are made ready side by side.
        if (item.Material.Gpu is null)
            foreach (var picture in item.Material.Pictures) picture.Prepare();
        if (Count == items.Length)
        {
            Array.Resize(ref items, Count * 2);
            Array.Resize(ref keys, Count * 2);
        }
        items[Count] = item;
        keys[Count++] = key;
    }

    /// <summary>
    /// By draw order; within one, opaque things first, near ones before far ones in steps of a tenth and grouped by
    /// material within a step; then the transparent ones, exactly from far to near. With wider steps, men who walk in
    /// a row would be drawn over each other, and a pixel takes a processor longer than a change of material.
    /// </summary>
    private static ulong Key(Renderer renderer, SurfaceShader shader, Material material, Mesh? mesh, int part, float depth)
    {
        var order = (ulong)Math.Clamp(renderer.DrawOrder + 2048, 0, 4095) << 52;
        var distance = BitConverter.SingleToUInt32Bits(Math.Max(depth, 0));
        if (shader.IsTransparent) return order | 1UL << 51 | (ulong)~distance << 8 | (uint)part & 0xFF;
        return order | (ulong)(distance >> 20) << 40 | (ulong)(material.Id & 0x3FFFF) << 22 | (ulong)((mesh is null ? 0 : mesh.Id) & 0xFFFF) << 6 | (uint)part & 0x3F;
    }
}
