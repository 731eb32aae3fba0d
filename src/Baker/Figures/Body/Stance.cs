namespace Ostrelle.Baker;

/// <summary>Where the bones are while bodies and clothes are modelled. The body is symmetrical: only right limbs are named.</summary>
internal sealed class Stance
{
    private readonly Skeleton skeleton;
    private readonly Matrix4x4[] rest;

    public Stance(Skeleton skeleton)
    {
        this.skeleton = skeleton;
        rest = skeleton.RestMatrices();
        Head = Of("Bip001_Head");
        Neck = Of("Bip001_Neck");
        Chest = Of("Bip001_Spine2");
        Waist = Of("Bip001_Spine1");
        Hips = Of("Bip001_Spine");
        Clavicle = Of("Bip001_R_Clavicle");
        UpperArm = Of("Bip001_R_UpperArm");
        Forearm = Of("Bip001_R_Forearm");
        Hand = Of("Bip001_R_Hand");
        Thigh = Of("Bip001_R_Thigh");
        Calf = Of("Bip001_R_Calf");
        Foot = Of("Bip001_R_Foot");
        Toe = Of("Bip001_R_Toe0");
    }

    public Skeleton Skeleton => skeleton;

    public Frame Head { get; }
    public Frame Neck { get; }
    public Frame Chest { get; }
    public Frame Waist { get; }
    public Frame Hips { get; }
    public Frame Clavicle { get; }
    public Frame UpperArm { get; }
    public Frame Forearm { get; }
    public Frame Hand { get; }
    public Frame Thigh { get; }
    public Frame Calf { get; }
    public Frame Foot { get; }
    public Frame Toe { get; }

    private Frame Of(string bone)
    {
        var matrix = rest[skeleton.Number(bone)];
        return new Frame(matrix.Translation, Quaternion.CreateFromRotationMatrix(matrix));
    }
}

/// <summary>A bone's origin and axes.</summary>
internal readonly record struct Frame(Vector3 Origin, Quaternion Turn)
{
    private readonly Quaternion back = Quaternion.Conjugate(Turn);

    public Vector3 ToLocal(Vector3 p) => Vector3.Transform(p - Origin, back);

    public Vector3 ToWorld(Vector3 p) => Origin + Vector3.Transform(p, Turn);
}
