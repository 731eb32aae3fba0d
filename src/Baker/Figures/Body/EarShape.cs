using static Ostrelle.Baker.Shape;

namespace Ostrelle.Baker;

/// <summary>The right ear: a shell that stands off the head, with a rolled rim, a hollow and a lobe. Places are those of the head bone.</summary>
internal static class EarShape
{
    public static readonly Vector3 Middle = new(0.0755f, 0.0965f, -0.0080f);

    /// <summary>In the ear's own axes x points away from the head, y up and z ahead.</summary>
    private static readonly Quaternion turn = Maths.FromEuler(-12, -26, 6);

    public static float Join(Vector3 p, float head)
    {
        var q = Vector3.Transform(p - Middle, turn);
        if (q.LengthSquared() > 0.0036f) return head;
        var shell = Ellipsoid(q, new Vector3(0, 0.004f, -0.002f), new Vector3(0.0056f, 0.0235f, 0.0178f));
        shell = Shape.Join(shell, Ellipsoid(q, new Vector3(-0.0005f, -0.0175f, 0.005f), new Vector3(0.0046f, 0.0095f, 0.0080f)), 0.008f);
        shell = Cut(shell, Ellipsoid(q, new Vector3(0.0060f, 0.004f, 0.000f), new Vector3(0.0056f, 0.0180f, 0.0122f)), 0.003f);
        // The hollow round the ear's canal, and the flap before it.
        shell = Cut(shell, Ellipsoid(q, new Vector3(0.0035f, -0.004f, 0.005f), new Vector3(0.0065f, 0.0095f, 0.0075f)), 0.003f);
        shell = Shape.Join(shell, Ellipsoid(q, new Vector3(0.0005f, -0.006f, 0.0135f), new Vector3(0.0035f, 0.0060f, 0.0035f)), 0.004f);
        return Shape.Join(head, shell, 0.008f);
    }
}
