using static Ostrelle.Baker.BodyChannels;

namespace Ostrelle.Baker;

/// <summary>
/// Brings a skeleton into a described pose. Feet that hold a place on the ground stay there whatever the hips do,
/// heels and toes roll without sinking in, and the hips come down when a leg is too short.
/// </summary>
internal sealed class BodyRig
{
    private const float MostToeBend = 50;
    private const float HeelBehind = -0.055f;
    private const float ToeThickness = 0.025f;

    private readonly Transform root;
    private readonly Transform ballBone;
    private readonly Transform body;
    private readonly Transform waist;
    private readonly Transform chest;
    private readonly Transform neck;
    private readonly Transform head;
    private readonly Vector3 bodyRest;
    private readonly Vector3 chestRest;
    private readonly Side left;
    private readonly Side right;

    public BodyRig(Skeleton skeleton)
    {
        Bones = skeleton.Build(SceneObject.Template("Figure"));
        foreach (var bone in Bones) bone.LocalRotation = Quaternion.Identity;
        root = Bone("ROOT");
        ballBone = Bone("Ball_root");
        body = Bone("Bip001");
        waist = Bone("Bip001_Spine1");
        chest = Bone("Bip001_Spine2");
        neck = Bone("Bip001_Neck");
        head = Bone("Bip001_Head");
        (bodyRest, chestRest) = (body.LocalPosition, chest.Position);
        (left, right) = (new Side(this, skeleton, "L", -1), new Side(this, skeleton, "R", 1));

        Transform Bone(string name) => Bones[skeleton.Number(name)];
    }

    /// <summary>All bones in the order of the skeleton.</summary>
    public Transform[] Bones { get; }

    public void Apply(BodyPose pose)
    {
        root.LocalPosition = new Vector3(pose[Root], 0, pose[Root, 1]);
        root.LocalRotation = Maths.FromEuler(0, pose[Root, 2], 0);
        body.LocalRotation = Maths.FromEuler(pose.Vector(Pelvis));
        body.LocalPosition = bodyRest + pose.Vector(Hips);
        ballBone.Position = pose.Vector(Ball);
        LowerHips(pose);
        left.PoseLeg(pose);
        right.PoseLeg(pose);

        var bow = pose.Vector(Spine);
        waist.LocalRotation = Maths.FromEuler(bow * 0.45f);
        chest.LocalRotation = Maths.FromEuler(bow * 0.55f);
        var steady = Quaternion.Slerp(chest.Rotation, Heading(chest.Rotation), pose[Steady]);
        PoseHead(pose);
        left.PoseArm(pose, steady);
        right.PoseArm(pose, steady);
    }

    /// <summary>The head keeps its direction while the trunk moves below it; the neck takes its share.</summary>
    private void PoseHead(BodyPose pose)
    {
        var look = Quaternion.Slerp(chest.Rotation, root.Rotation, pose[Steady]) * Maths.FromEuler(pose.Vector(Head));
        neck.Rotation = Quaternion.Slerp(chest.Rotation, look, 0.45f) * Maths.FromEuler(pose.Vector(Neck));
        head.Rotation = look;
    }

    private void LowerHips(BodyPose pose)
    {
        var drop = Math.Max(left.Shortfall(pose), right.Shortfall(pose));
        if (drop > 0) body.Position -= new Vector3(0, drop, 0);
    }

    /// <summary>The part of a turn that is about the vertical.</summary>
    private static Quaternion Heading(Quaternion turn)
    {
        var ahead = Vector3.Transform(Vector3.UnitZ, turn);
        return Maths.FromEuler(0, MathF.Atan2(ahead.X, ahead.Z) * Maths.RadiansToDegrees, 0);
    }

    /// <summary>An arm and a leg.</summary>
    private sealed class Side
    {
        private readonly BodyRig rig;

        /// <summary>-1 for the left ones.</summary>
        private readonly int side;
        private readonly Transform shoulder;
        private readonly Limb arm;
        private readonly Transform sleeve;
        private readonly Transform armpit;
        private readonly Quaternion hanging;
        private readonly Limb leg;
        private readonly Transform toes;
        private readonly float ankleHeight;
        private readonly float legLength;
        private readonly float ballOfFoot;

        public Side(BodyRig rig, Skeleton skeleton, string letter, int side)
        {
            (this.rig, this.side) = (rig, side);
            shoulder = Bone("Clavicle");
            arm = new Limb(Bone("UpperArm"), Bone("Forearm"), Bone("Hand"));
            (sleeve, armpit) = (Bone("Sleeve"), Bone("Armpit"));
            hanging = skeleton.Bones[skeleton.Number(armpit.Name)].RestRotation;
            leg = new Limb(Bone("Thigh"), Bone("Calf"), Bone("Foot"));
            toes = Bone("Toe0");
            ankleHeight = leg.End.Position.Y;
            legLength = leg.Lower.LocalPosition.Length() + leg.End.LocalPosition.Length();
            ballOfFoot = toes.LocalPosition.Z;

            Transform Bone(string name) => rig.Bones.First(b => b.Name == $"Bip001_{letter}_{name}");
        }

        /// <summary>How far the hips must come down for this foot to reach its place.</summary>
        public float Shortfall(BodyPose pose)
        {
            var hold = pose.Hold(Foot[side]);
            if (hold <= 0) return 0;
            var way = leg.Upper.Position - AnklePlace(pose);
            var across = new Vector2(way.X, way.Z).Length();
            var highest = MathF.Sqrt(Math.Max(legLength * legLength * 0.997f - across * across, 0));
            return Math.Max(way.Y - highest, 0) * hold;
        }

        public void PoseLeg(BodyPose pose)
        {
            var (raise, aside, twist) = (pose[Leg[side]], pose[Leg[side], 1], pose[Leg[side], 2]);
            leg.Upper.LocalRotation = Swing(raise, aside, twist);
            leg.Lower.LocalRotation = Maths.FromEuler(Math.Max(pose[Knee[side]], 0), 0, 0);
            leg.End.LocalRotation = Maths.FromEuler(pose[Ankle[side]], 0, side * pose[Ankle[side], 1]);
            toes.LocalRotation = Quaternion.Identity;
            var hold = pose.Hold(Foot[side]);
            if (hold > 0) StandOn(pose, twist, hold);
            if (hold < 1) LiftFoot();
        }

        public void PoseArm(BodyPose pose, Quaternion frame)
        {
            var (raise, aside, twist) = (pose[Arm[side]], pose[Arm[side], 1], pose[Arm[side], 2]);
            var swing = Swing(raise, aside, twist);
            // A high arm takes the shoulder up with it.
            var height = Maths.Angle(Vector3.Transform(-Vector3.UnitY, swing), -Vector3.UnitY);
            var lift = pose[Shoulder[side]] + Math.Max(height - 50, 0) * 0.2f;
            shoulder.LocalRotation = Maths.FromEuler(0, -side * pose[Shoulder[side], 1], side * lift);
            arm.Upper.Rotation = frame * swing;
            arm.Lower.LocalRotation = Maths.FromEuler(-Math.Max(pose[Elbow[side]], 0), 0, 0);
            arm.End.LocalRotation = Maths.FromEuler(pose[Hand[side]], side * pose[Hand[side], 1], side * pose[Hand[side], 2]);
            var hold = pose.Hold(Palm[side]);
            if (hold > 0) arm.Reach(Vector3.Lerp(arm.End.Position, rig.chest.ToWorld(pose.Vector(Palm[side]) - rig.chestRest), hold));
            PoseSleeve();
        }

        /// <summary>
        /// The shirt was cut for an arm that hangs: from there its sleeve takes the shortest way to where the arm points.
        /// Its armpit goes up with the shoulder and stays nearly upright.
        /// </summary>
        private void PoseSleeve()
        {
            var down = -Vector3.UnitY;
            var way = Maths.FromTo(Vector3.Transform(down, hanging), Vector3.Transform(down, arm.Upper.LocalRotation));
            armpit.LocalRotation = Quaternion.Slerp(Quaternion.Identity, Quaternion.Conjugate(shoulder.LocalRotation), 0.7f) * hanging;
            sleeve.LocalRotation = Quaternion.Conjugate(arm.Upper.LocalRotation) * way * hanging;
        }

        /// <summary>Bends the knee when a free foot would sink into the ground.</summary>
        private void LiftFoot()
        {
            var foot = leg.End;
            var lowest = Math.Min(foot.ToWorld(new Vector3(0, -ankleHeight, HeelBehind)).Y, toes.ToWorld(new Vector3(0, -ToeThickness, 0.06f)).Y);
            if (lowest >= 0) return;
            var turn = foot.Rotation;
            leg.Reach(foot.Position - new Vector3(0, lowest, 0));
            foot.Rotation = turn;
        }

        /// <summary>A hanging limb turned about its own length, lifted to the side, then swung ahead.</summary>
        private Quaternion Swing(float raise, float aside, float twist) =>
            Maths.AngleAxis(-raise, Vector3.UnitX) * Maths.AngleAxis(side * aside, Vector3.UnitZ) * Maths.AngleAxis(side * twist, Vector3.UnitY);

        private void StandOn(BodyPose pose, float twist, float hold)
        {
            var (upper, lower, foot) = (leg.Upper.LocalRotation, leg.Lower.LocalRotation, leg.End.Rotation);
            var footYaw = pose[Foot[side], 3];
            var hipsYaw = Maths.ToEuler(Heading(rig.body.Rotation)).Y;
            var kneeYaw = hipsYaw + Maths.DeltaAngle(hipsYaw, footYaw) * 0.6f + side * twist;
            leg.Upper.Rotation = Maths.FromEuler(0, kneeYaw, 0);
            leg.Lower.LocalRotation = Maths.FromEuler(25, 0, 0);
            leg.Reach(AnklePlace(pose));
            leg.Upper.LocalRotation = Quaternion.Slerp(upper, leg.Upper.LocalRotation, hold);
            leg.Lower.LocalRotation = Quaternion.Slerp(lower, leg.Lower.LocalRotation, hold);
            leg.End.Rotation = Quaternion.Slerp(foot, SoleTurn(pose), hold);
            toes.LocalRotation = Maths.FromEuler(-Math.Clamp(pose[Sole[side]], 0, MostToeBend) * hold, 0, 0);
        }

        private Quaternion SoleTurn(BodyPose pose) => Maths.FromEuler(pose[Sole[side]], pose[Foot[side], 3], pose[Sole[side], 1]);

        /// <summary>The ankle above a footprint: a lifted heel rolls over the ball of the foot, lifted toes over the heel.</summary>
        private Vector3 AnklePlace(BodyPose pose)
        {
            var pivot = new Vector3(0, -ankleHeight, pose[Sole[side]] >= 0 ? ballOfFoot : HeelBehind);
            var print = pose.Vector(Foot[side]) + new Vector3(0, ankleHeight, 0);
            return print + Vector3.Transform(pivot, Maths.FromEuler(0, pose[Foot[side], 3], 0)) - Vector3.Transform(pivot, SoleTurn(pose));
        }
    }
}
