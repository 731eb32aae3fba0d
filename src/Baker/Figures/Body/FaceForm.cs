using static Ostrelle.Baker.Shape;

namespace Ostrelle.Baker;

/// <summary>
/// What makes a man's head his own: where his traits move a point of the modelled head. All of them together are one
/// blend shape. Places are those of the head bone, with the mouth still open.
/// </summary>
internal sealed class FaceForm(FaceLook look)
{
    public Vector3 Move(Vector3 p)
    {
        var m = Mirrored(p);
        // Both lips go the same way, else a long face could not shut its mouth.
        var shut = m - HeadShape.MouthOpening(m);
        var move = Frame(shut) + Front(shut) + Lips(m) + EyeArea(m) + EarArea(m);
        return move with { X = move.X * Math.Clamp(p.X / 0.006f, -1, 1) };
    }

    private Vector3 Frame(Vector3 m)
    {
        // The neck follows a long chin less and less.
        var below = Fade(0.112f, 0.085f, m.Y) * Fade(-0.085f, -0.020f, m.Y);
        var move = new Vector3(0, (m.Y - 0.112f) * 0.15f * look.Long * Fade(0.115f, 0.080f, m.Y) * Fade(-0.085f, -0.015f, m.Y) * Fade(-0.045f, 0.010f, m.Z), 0);
        move.X += m.X * 0.09f * look.Wide * below * Fade(-0.06f, -0.01f, m.Z);
        move.X += 0.012f * look.Jaw * Bump(m, new Vector3(0.050f, 0.030f, 0.022f), new Vector3(0.050f, 0.052f, 0.075f));
        move += new Vector3(0.010f, 0, 0.005f) * look.Cheeks * Bump(m, new Vector3(0.048f, 0.062f, 0.048f), new Vector3(0.042f, 0.040f, 0.055f));
        var chin = Bump(m, new Vector3(0, 0.004f, 0.074f), new Vector3(0.036f, 0.032f, 0.050f));
        return move + new Vector3(m.X * 0.30f, -0.008f, 0.0065f) * (look.Chin * chin) + BeardArea(m);
    }

    private Vector3 BeardArea(Vector3 m) =>
        look.Beard == 0 ? Vector3.Zero : Maths.Direction(m - new Vector3(0, 0.06f, 0.02f)) * (0.0055f * look.Beard * BeardLine.Share(m, look));

    private Vector3 Front(Vector3 m)
    {
        var bridge = Bump(m, new Vector3(0, 0.096f, 0.096f), new Vector3(0.014f, 0.020f, 0.024f));
        var tip = Bump(m, new Vector3(0, 0.072f, 0.104f), new Vector3(0.022f, 0.024f, 0.030f));
        var move = new Vector3(0, -0.0045f, 0.0095f) * (look.Nose * tip) + new Vector3(0, 0, 0.0050f) * (look.Nose * bridge);
        move += new Vector3(0, -0.0035f * tip, 0.0070f * bridge) * look.NoseHook;
        move.X += 0.0062f * look.NoseWide * Bump(m, new Vector3(0.012f, 0.069f, 0.097f), new Vector3(0.015f, 0.019f, 0.026f));
        return move + new Vector3(0, -0.0035f, 0.0075f) * (look.Brow * Bump(m, new Vector3(0.026f, 0.1265f, 0.084f), new Vector3(0.040f, 0.017f, 0.035f)));
    }

    private Vector3 Lips(Vector3 m)
    {
        var q = m - HeadShape.Mouth;
        // Full lips still meet where the mouth is shut.
        var fromGap = MathF.Max(MathF.Abs(q.Y) - 0.0055f, 0);
        var lips = Bump(q, new Vector3(0, 0, -0.004f), new Vector3(0.030f, 0.020f, 0.028f));
        var corner = Bump(q, new Vector3(0.026f, 0, -0.010f), new Vector3(0.026f, 0.024f, 0.035f));
        return new Vector3(0, MathF.Sign(q.Y) * MathF.Min(fromGap / 0.006f, 1) * 0.0040f, 0.0042f) * (look.Lips * lips) + new Vector3(0.0060f * look.Mouth * corner, 0, 0);
    }

    /// <summary>Lids and eyeballs grow, move and turn as one.</summary>
    private Vector3 EyeArea(Vector3 m)
    {
        var q = m - HeadShape.Eye;
        var near = Fade(0.038f, 0.023f, new Vector2(q.X, q.Y).Length()) * Fade(-0.035f, -0.020f, q.Z);
        var lean = 0.16f * look.EyesLean;
        return new Vector3(q.X * 0.14f * look.EyeSize - q.Y * lean + 0.0030f * look.EyesApart, q.Y * 0.14f * look.EyeSize + q.X * lean, q.Z * 0.06f * look.EyeSize) * near;
    }

    private Vector3 EarArea(Vector3 m)
    {
        var q = m - EarShape.Middle;
        var outside = Fade(0.063f, 0.073f, m.X + 0.25f * MathF.Max(0, -0.01f - m.Z)) * Fade(0.055f, 0.035f, q.Length());
        return new Vector3(0.006f + q.X * 0.5f, q.Y * 0.28f, q.Z * 0.28f) * (look.Ears * outside);
    }
}
