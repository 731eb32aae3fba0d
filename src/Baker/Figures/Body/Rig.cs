using static Ostrelle.Baker.Shape;

namespace Ostrelle.Baker;

/// <summary>
/// Which bones move a place of the body. It depends on the place alone, so skin and the clothes over it move alike
/// and do not run through each other. The share of the whole starts at the hips and is handed on at every joint.
/// </summary>
internal sealed class Rig
{
    private static readonly string[] bones =
    [
        "Bip001_Spine", "Bip001_Spine1", "Bip001_Spine2", "Bip001_Neck", "Bip001_Head",
        "Bip001_R_Clavicle", "Bip001_R_Armpit", "Bip001_R_Sleeve", "Bip001_R_UpperArm", "Bip001_R_Forearm", "Bip001_R_Hand",
        "Bip001_R_Thigh", "Bip001_R_Calf", "Bip001_R_Foot", "Bip001_R_Toe0",
        "Bip001_L_Clavicle", "Bip001_L_Armpit", "Bip001_L_Sleeve", "Bip001_L_UpperArm", "Bip001_L_Forearm", "Bip001_L_Hand",
        "Bip001_L_Thigh", "Bip001_L_Calf", "Bip001_L_Foot", "Bip001_L_Toe0",
    ];

    private const int FirstRight = 5, LeftOffset = 10;

    private readonly Stance stance;
    private readonly Matrix4x4[] bindPoses;

    public Rig(Stance stance)
    {
        this.stance = stance;
        var rest = stance.Skeleton.RestMatrices();
        bindPoses = [.. bones.Select(b => Invert(rest[stance.Skeleton.Number(b)]))];

        static Matrix4x4 Invert(Matrix4x4 m) => Matrix4x4.Invert(m, out var inverse) ? inverse : throw new InvalidOperationException();
    }

    /// <summary>Gives a mesh its bones and weights; bones that it does not need are left out.</summary>
    /// <param name="isSleeved">Whether it covers the upper arm. Cloth points with the arm, but doesn't turn with it.</param>
    public void Bind(Mesh mesh, bool isSleeved)
    {
        var shares = new float[mesh.Vertices.Length][];
        Parallel.For(0, shares.Length, i => shares[i] = Strongest(Shares(mesh.Vertices[i], isSleeved)));
        var used = Enumerable.Range(0, bones.Length).Where(b => shares.Any(s => s[b] > 0)).ToArray();
        mesh.BoneNames = [.. used.Select(b => bones[b])];
        mesh.BindPoses = [.. used.Select(b => bindPoses[b])];
        mesh.Weights = [.. shares.Select(s => Pack(s, used))];
    }

    private static BoneWeights Pack(float[] shares, int[] used)
    {
        Span<byte> numbers = stackalloc byte[4];
        var weights = Vector4.Zero;
        var count = 0;
        for (var i = 0; i < used.Length; i++)
            if (shares[used[i]] > 0)
            {
                numbers[count] = (byte)i;
                weights[count++] = shares[used[i]];
            }
        return new BoneWeights(numbers[0], numbers[1], numbers[2], numbers[3], weights);
    }

    /// <summary>Keeps the four strongest and brings their sum to 1.</summary>
    private static float[] Strongest(float[] shares)
    {
        var least = shares.OrderDescending().ElementAt(3);
        var sum = 0f;
        var kept = 0;
        for (var i = 0; i < shares.Length; i++)
        {
            if (shares[i] < MathF.Max(least, 0.004f) || kept == 4) shares[i] = 0;
            else kept++;
            sum += shares[i];
        }
        for (var i = 0; i < shares.Length; i++) shares[i] /= sum;
        return shares;
    }

    private float[] Shares(Vector3 world, bool isSleeved)
    {
        var shares = new float[bones.Length];
        var p = Mirrored(world);
        // A hat reaches out over the shoulders and goes with the head all the same.
        var over = Fade(1.60f, 1.64f, p.Y);
        var arm = Arm(p) * (1 - over);
        var leg = Leg(p) * (1 - arm);
        var drawn = DrawnUp(p) * (1 - arm - leg);
        var trunk = 1 - arm - leg - drawn;

        var waist = Fade(1.03f, 1.17f, p.Y);
        var chest = Fade(1.18f, 1.33f, p.Y);
        var neck = Fade(1.468f, 1.525f, p.Y) * MathF.Max(Fade(0.125f, 0.085f, p.X), over);
        var head = Fade(-0.018f, 0.018f, p.Y - 1.597f + 0.5f * p.Z);
        var shoulder = 0.95f * Fade(0.02f, 0.16f, p.X) * Fade(1.34f, 1.43f, p.Y);
        shares[0] = trunk * (1 - waist);
        shares[1] = trunk * waist * (1 - chest);
        shares[2] = trunk * chest * (1 - neck) * (1 - shoulder);
        shares[3] = trunk * neck * (1 - head);
        shares[4] = trunk * neck * head;

        Span<float> limbs = stackalloc float[LeftOffset];
        var (onArm, below) = (OnArm(p), BelowShoulder(p));
        limbs[0] = trunk * chest * (1 - neck) * shoulder + arm * (1 - onArm) * (1 - below);
        limbs[1] = drawn + arm * (1 - onArm) * below;
        if (isSleeved) limbs[2] = arm * onArm;
        else Chain(limbs[3..6], arm * onArm,
            Fade(-0.032f, 0.032f, -stance.UpperArm.ToLocal(p).Y - 0.29f),
            Fade(-0.022f, 0.018f, -stance.Forearm.ToLocal(p).Y - 0.255f));
        var foot = stance.Foot.ToLocal(p);
        Chain(limbs[6..10], leg,
            Fade(-0.042f, 0.042f, -stance.Thigh.ToLocal(p).Y - 0.435f),
            Fade(0.045f, 0.000f, foot.Y - 0.2f * foot.Z),
            Fade(0.115f, 0.155f, foot.Z));

        for (var i = 0; i < LeftOffset; i++)
        {
            // Both armpits draw at the chest, each the more the nearer it is.
            var middle = i == 1 ? 0.12f : 0.02f;
            var right = Fade(-middle, middle, world.X);
            shares[FirstRight + i] = limbs[i] * right;
            shares[FirstRight + LeftOffset + i] = limbs[i] * (1 - right);
        }
        return shares;
    }

    /// <summary>
    /// What an arm takes along when it goes up: the armpit and the top of the shoulder, which goes only part of the way.
    /// Else it stands up like a ball as soon as the arm is lifted aside. The ribs stay, or the shirt spreads like a wing.
    /// </summary>
    private static float Arm(Vector3 p)
    {
        var (ribs, top) = (Fade(1.39f, 1.33f, p.Y), Fade(1.38f, 1.47f, p.Y));
        return Fade(-0.070f + 0.045f * ribs, 0.010f + 0.045f * top, TorsoShape.Armhole(p));
    }

    /// <summary>
    /// A shirt's side is drawn up with the armpit, the less the lower. Else it would spread like a wing from there to the sleeve.
    /// The chest comes half the way along, or letters and stripes across it would bend up at their ends.
    /// The back's middle stays, or the name on it would be squeezed.
    /// </summary>
    private static float DrawnUp(Vector3 p)
    {
        var chest = 0.5f * Fade(1.40f, 1.22f, p.Y) * Fade(-0.04f, 0.04f, p.Z);
        return 0.9f * Maths.Lerp(chest, 1, Fade(0.09f, 0.175f, p.X)) * Fade(1.12f, 1.34f, p.Y) * BelowShoulder(p);
    }

    private static float BelowShoulder(Vector3 p) => Fade(1.41f, 1.35f, p.Y);

    /// <summary>
    /// Up to here a place stays with the shoulder, from here on it goes all of the arm's way. A sleeve stays round over its whole edge.
    /// Its outer side turns towards the neck when the arm goes up: it follows from the shoulder on, or a notch would open there.
    /// Its inner side follows late, for there the armpit is.
    /// </summary>
    private float OnArm(Vector3 p)
    {
        var arm = stance.UpperArm.ToLocal(p);
        var (outer, inner) = (Fade(-0.02f, 0.05f, arm.X), Fade(0.01f, -0.05f, arm.X));
        return Fade(-0.03f + 0.11f * outer + 0.02f * inner, -0.12f + 0.06f * outer + 0.02f * inner, arm.Y) * Fade(-0.050f, 0, TorsoShape.Armhole(p));
    }

    /// <summary>The leg begins at the groin, which rises to the side. The seat stays with the hips when a knee goes up.</summary>
    private static float Leg(Vector3 p) => Fade(-0.07f, 0.05f, 0.865f + 0.55f * p.X - 0.085f * Fade(0.02f, -0.09f, p.Z) - p.Y);

    /// <summary>Hands a share down a limb: each joint passes on its part.</summary>
    private static void Chain(Span<float> shares, float share, params ReadOnlySpan<float> joints)
    {
        for (var i = 0; i < joints.Length; i++)
        {
            shares[i] = share * (1 - joints[i]);
            share *= joints[i];
        }
        shares[joints.Length] = share;
    }
}
