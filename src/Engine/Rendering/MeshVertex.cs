/*
 * Packs a vertex into 32 bytes: 12 for the position, 8 for the normal, 8 for the Uv and 4 for the
 * colour.
 */
using System.Runtime.InteropServices;

namespace Ostrelle.Engine;

/// <summary>A vertex as the graphics card reads it.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 4)]
internal struct MeshVertex
{
    public Vector3 Position;
    private short normalX, normalY, normalZ, normalW;
    public Vector2 Uv;
    public uint Color;

    public Vector3 Normal
    {
        // Components must lie from -1 to 1 to fit a short; 0.5 is cut to 16383.
        set => (normalX, normalY, normalZ) =
            ((short)(value.X * short.MaxValue), (short)(value.Y * short.MaxValue), (short)(value.Z * short.MaxValue));
    }
}
