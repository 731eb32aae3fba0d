using static Ostrelle.Baker.Shape;

namespace Ostrelle.Baker;

/// <summary>The right ear: a shell that stands off the head, with a rolled rim, a hollow and a lobe. Places are those of the head bone.</summary>
internal static class EarShape
{
    public static readonly Vector3 Middle = new(0.0725f, 0.0965f, -0.0110f);

    /// <summary>In the ear's own axes x points away from the head, y up and z ahead.</summary>
    private static readonly Quaternion turn = Maths.FromEuler(12, 24, 6);

    public static float Join(Vector3 p, float head)
    {
        var q = Vector3.Transform(p - Middle, turn);
        if (q.LengthSquared() > 0.0036f) return head;
        var shell = Ellipsoid(q, new Vector3(0, 0.004f, -0.002f), new Vector3(0.0056f, 0.0235f, 0.0178f));
        shell = Shape.Join(shell, Ellipsoid(q, new Vector3(-0.0005f, -0.0175f, 0.005f), new Vector3(0.0046f, 0.0095f, 0.0080f)), 0.008f);
        // It grows out of the cheek; the hollow inside its rim is deepest where the ear's canal begins.
        var d = Shape.Join(head, shell, 0.006f);
        d = Cut(d, Ellipsoid(q, new Vector3(0.0064f, 0.004f, -0.001f), new Vector3(0.0072f, 0.0175f, 0.0120f)), 0.003f);
        return Cut(d, Ellipsoid(q, new Vector3(0.0035f, -0.003f, 0.003f), new Vector3(0.0080f, 0.0090f, 0.0070f)), 0.004f);
    }
}
