namespace Ostrelle.Game;

/// <summary>
/// Lets the goal's net give way where a ball flies into it, and swing back. The net is the mesh of the renderer on the
/// same object; the alpha of its vertices says how freely each knot hangs. A net at rest costs nothing.
/// </summary>
public sealed class NetCloth : Component
{
    private const int Rounds = 5;

    /// <summary>A little more than the ball's, so that it can't slip between two knots.</summary>
    private const float BallRadius = 0.15f;

    /// <summary>How far cords stretch before they pull.</summary>
    private const float Slack = 1.03f;
    private const float PullBack = 45;
    private const float Damping = 2.2f;
    private const float Calm = 0.003f;

    private Mesh mMesh;

    /// <summary>Finding knots and cords takes longer than a frame has, and no ball comes so soon.</summary>
    private Task mTying;
    private Vector3[] mRest;
    private Vector3[] mPlaces;
    private Vector3[] mFormer;
    private float[] mFreedom;
    private int[] mKnotOfVertex;
    private (int A, int B, float Length)[] mCords;
    private readonly List<Vector3> mBalls = [];
    private Bounds mReach;
    private float mLastDelta;
    private bool mIsMoving;

    protected override void OnWake()
    {
        var renderer = Get<MeshRenderer>();
        var woven = renderer.Mesh;
        renderer.Mesh = mMesh = new Mesh
        {
            Name = woven.Name, Vertices = [.. woven.Vertices], Normals = woven.Normals, Uvs = woven.Uvs, Colors = woven.Colors, Triangles = woven.Triangles,
        };
        mReach = mMesh.Bounds;
        mTying = Task.Run(TieKnots);
    }

    protected override void OnLateFrame()
    {
        if (Quality.Level == 0) return;
        FindBalls();
        var isHit = mBalls.Count > 0;
        if ((!isHit && !mIsMoving) || Clock.Delta <= 0) return;
        mTying.Wait();
        Swing(Clock.Delta);
        for (var round = 0; round < Rounds; round++)
        {
            foreach (var ball in mBalls) Yield(ball);
            Pull();
        }
        Settle(isHit);
        for (var i = 0; i < mKnotOfVertex.Length; i++) mMesh.Vertices[i] = mPlaces[mKnotOfVertex[i]];
        mMesh.MoveVertices();
    }

    /// <summary>Vertices at one place are one knot; cords run along the meshes, not across them.</summary>
    private void TieKnots()
    {
        var knots = new Dictionary<(int, int, int), int>();
        var (places, freedom) = (new List<Vector3>(), new List<float>());
        mKnotOfVertex = new int[mMesh.Vertices.Length];
        for (var i = 0; i < mKnotOfVertex.Length; i++)
        {
            var p = mMesh.Vertices[i];
            var key = ((int)MathF.Round(p.X * 200), (int)MathF.Round(p.Y * 200), (int)MathF.Round(p.Z * 200));
            if (!knots.TryGetValue(key, out var knot))
            {
                knots[key] = knot = places.Count;
                places.Add(p);
                freedom.Add(mMesh.Colors[i].A);
            }
            mKnotOfVertex[i] = knot;
        }
        (mRest, mPlaces, mFormer, mFreedom) = ([.. places], [.. places], [.. places], [.. freedom]);

        var cords = new HashSet<(int, int)>();
        var triangles = mMesh.Triangles[0];
        for (var i = 0; i < triangles.Length; i += 3)
        {
            var (a, b, c) = (mKnotOfVertex[triangles[i]], mKnotOfVertex[triangles[i + 1]], mKnotOfVertex[triangles[i + 2]]);
            var (ab, bc, ca) = (Vector3.Distance(mRest[a], mRest[b]), Vector3.Distance(mRest[b], mRest[c]), Vector3.Distance(mRest[c], mRest[a]));
            var longest = MathF.Max(ab, MathF.Max(bc, ca));
            if (ab < longest) cords.Add((Math.Min(a, b), Math.Max(a, b)));
            if (bc < longest) cords.Add((Math.Min(b, c), Math.Max(b, c)));
            if (ca < longest) cords.Add((Math.Min(c, a), Math.Max(c, a)));
        }
        mCords = [.. cords.Select(c => (c.Item1, c.Item2, Vector3.Distance(mRest[c.Item1], mRest[c.Item2]) * Slack))];
    }

    private void FindBalls()
    {
        mBalls.Clear();
        var bodies = Physics.Bodies;
        for (var i = 0; i < bodies.Count; i++)
        {
            if (!bodies[i].IsFast || bodies[i].IsKinematic) continue;
            var place = Transform.ToLocal(bodies[i].Transform.Position);
            if (IsNear(place)) mBalls.Add(place);
        }
    }

    private bool IsNear(Vector3 ball)
    {
        var away = Vector3.Abs(ball - mReach.Center) - mReach.Size / 2;
        return MathF.Max(away.X, MathF.Max(away.Y, away.Z)) < 1 && MathF.Abs(Wall(ball, out _)) < 0.8f;
    }

    /// <summary>How far a place lies beyond the nearest side of the net, and the way out there.</summary>
    private float Wall(Vector3 p, out Vector3 outward)
    {
        var (size, center) = (mReach.Size, mReach.Center);
        var side = MathF.Abs(p.X - center.X) - size.X / 2;
        var back = p.Z - (center.Z + size.Z / 2 - 0.2f * p.Y);
        var roof = p.Y - (center.Y + size.Y / 2);
        outward = side > back && side > roof ? new Vector3(MathF.Sign(p.X - center.X), 0, 0) : back > roof ? Vector3.UnitZ : Vector3.UnitY;
        return MathF.Max(side, MathF.Max(back, roof));
    }

    private void Swing(float delta)
    {
        // A long frame after a short one would fling the knots that a ball or a cord has just moved: never faster than before.
        var carry = mLastDelta > 0 ? MathF.Min(delta / mLastDelta, 1) * MathF.Exp(-Damping * delta) : 0;
        mLastDelta = delta;
        for (var i = 0; i < mPlaces.Length; i++)
        {
            if (mFreedom[i] == 0) continue;
            var place = mPlaces[i];
            mPlaces[i] += (place - mFormer[i]) * carry + (mRest[i] - place) * MathF.Min(PullBack * delta * delta, 1);
            mFormer[i] = place;
        }
    }

    /// <summary>Keeps all knots on the far side of the ball, however fast it came.</summary>
    private void Yield(Vector3 ball)
    {
        // A ball beyond the net's place has pushed it there, unless it missed and comes from outside.
        if (Wall(ball, out var way) > 0 && !Goal.goal) way = -way;
        for (var i = 0; i < mPlaces.Length; i++)
        {
            var apart = mPlaces[i] - ball;
            var ahead = Vector3.Dot(apart, way);
            var aside = apart.LengthSquared() - ahead * ahead;
            if (aside >= BallRadius * BallRadius || ahead < -1 || mFreedom[i] == 0) continue;
            var surface = MathF.Sqrt(BallRadius * BallRadius - aside);
            if (ahead < surface) mPlaces[i] += way * (surface - ahead);
        }
    }

    private void Pull()
    {
        foreach (var (a, b, length) in mCords)
        {
            var apart = mPlaces[b] - mPlaces[a];
            var distance = apart.Length();
            if (distance <= length) continue;
            var (freeA, freeB) = (mFreedom[a], mFreedom[b]);
            var sum = freeA + freeB;
            if (sum == 0) continue;
            apart *= (distance - length) / (distance * sum);
            mPlaces[a] += apart * freeA;
            mPlaces[b] -= apart * freeB;
        }
    }

    private void Settle(bool isHit)
    {
        var widest = 0f;
        for (var i = 0; i < mPlaces.Length; i++)
            widest = MathF.Max(widest, MathF.Max((mPlaces[i] - mRest[i]).LengthSquared(), (mPlaces[i] - mFormer[i]).LengthSquared()));
        mIsMoving = isHit || widest > Calm * Calm;
        if (mIsMoving) return;
        mRest.CopyTo(mPlaces, 0);
        mRest.CopyTo(mFormer, 0);
        mLastDelta = 0;
    }
}
