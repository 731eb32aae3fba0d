/*
 * Reads a skeleton's rest pose once and offers the head and the right limbs as frames in which
 * shapes and weights are measured. The constructor fills all frames; Frame.ToLocal then takes a
 * world place into a bone's own axes.
 */
namespace Ostrelle.Baker;

/// <summary>Where the bones are while bodies and clothes are modelled. The body is symmetrical: only right limbs are named.</summary>
internal sealed class Stance
{
    private readonly Skeleton skeleton;
    private readonly Matrix4x4[] rest;

    public Stance(Skeleton skeleton)
    {
        this.skeleton = skeleton;
        // Must be set before the first call of Of, which reads it.
        rest = skeleton.RestMatrices();
        Head = Of("Bip001_Head");
        UpperArm = Of("Bip001_R_UpperArm");
        Forearm = Of("Bip001_R_Forearm");
        Hand = Of("Bip001_R_Hand");
        Thigh = Of("Bip001_R_Thigh");
        Calf = Of("Bip001_R_Calf");
        Foot = Of("Bip001_R_Foot");
    }

    public Skeleton Skeleton => skeleton;

    public Frame Head { get; }
    public Frame UpperArm { get; }
    public Frame Forearm { get; }
    public Frame Hand { get; }
    public Frame Thigh { get; }
    public Frame Calf { get; }
    public Frame Foot { get; }

    private Frame Of(string bone)
    {
        var matrix = rest[skeleton.Number(bone)];
        // Keeps only place and rotation; the conversion expects a matrix without scale.
        return new Frame(matrix.Translation, Quaternion.CreateFromRotationMatrix(matrix));
    }
}

/// <summary>A bone's origin and axes.</summary>
internal readonly record struct Frame(Vector3 Origin, Quaternion Turn)
{
    /// <summary>
    /// The conjugate undoes Turn only as long as Turn has length 1.
    /// </summary>
    private readonly Quaternion back = Quaternion.Conjugate(Turn);

    public Vector3 ToLocal(Vector3 p) => Vector3.Transform(p - Origin, back);
}
