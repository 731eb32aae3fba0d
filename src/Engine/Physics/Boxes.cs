/*
 * Tests whether two axis-aligned boxes overlap on all three axes; touching faces count.
 */
namespace Ostrelle.Engine;

internal static class Boxes
{
    public static bool Meet(Vector3 minA, Vector3 maxA, Vector3 minB, Vector3 maxB) =>
        minA.X <= maxB.X && minB.X <= maxA.X && minA.Y <= maxB.Y && minB.Y <= maxA.Y && minA.Z <= maxB.Z && minB.Z <= maxA.Z;
}
