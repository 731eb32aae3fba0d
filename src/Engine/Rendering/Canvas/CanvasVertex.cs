using System.Runtime.InteropServices;

namespace Ostrelle.Engine;

/// <summary>A corner of a quad, in the units of the canvas's object.</summary>
/// <param name="Uv">From 0 to 1 from the texture's lower left corner.</param>
/// <param name="Color">As <see cref="Engine.Color.ToRgba"/> gives it.</param>
[StructLayout(LayoutKind.Sequential, Pack = 4)]
public record struct CanvasVertex(Vector2 Position, Vector2 Uv, uint Color, CanvasStyle Style)
{
    internal readonly uint Alpha => Color >> 24;

    /// <summary>Nothing but the texture times the colour.</summary>
    internal readonly bool IsPlain => Style.Kind == CanvasKind.Picture && Style.EdgeColor >> 24 == 0;
}

public enum CanvasKind : byte
{
    /// <summary>The texture times the colour. A texture of one byte a pixel reads as white of that alpha.</summary>
    Picture,

    /// <summary>Adds its light to what lies below.</summary>
    Glow,

    /// <summary>The texture without its colours, for what is locked or switched off.</summary>
    Grey,

    /// <summary>
    /// The texture tells the distance from the outline of a letter or shape: above a half is inside. Sharp at any
    /// size, with an edge in a second colour where wanted.
    /// </summary>
    Distance,
}

/// <summary>How a quad reads its texture.</summary>
/// <param name="Reach">For distances: how far the edge reaches outwards, 0 to 255 for none to all that the texture holds.</param>
/// <param name="Blur">For distances: how soft the outer edge is, for shadows and glows.</param>
/// <param name="EdgeColor">As <see cref="Color.ToRgba"/> gives it. For distances the colour of the edge, for pictures the light of a pointer on them, as strong as its alpha.</param>
[StructLayout(LayoutKind.Sequential, Pack = 4)]
public record struct CanvasStyle(CanvasKind Kind, byte Reach = 0, byte Blur = 0, byte Spare = 0, uint EdgeColor = 0);
