namespace Ostrelle.Game;

public sealed partial class KickHandler
{
    private PredictionRecord predictionRecord;

    /// <summary>Where the ball will cross a plane that it flies toward; false while that can't be told.</summary>
    public bool GetPredictedWorldTarget(FlatPlane plane, out Vector3 worldTarget) => predictionRecord.Predict(plane, out worldTarget);

    /// <summary>The last two samples of the flight; number 1 is the newest.</summary>
    private struct PredictionRecord
    {
        /// <summary>How much of the crossing's drift between the samples goes on until the plane.</summary>
        private const float DriftShare = 0.35f;

        private bool hasSample0;
        private bool hasSample1;
        private Vector3 ballPos0;
        private Vector3 ballVel0;
        private Vector3 ballPos1;
        private Vector3 ballVel1;

        public void Add(Body ball)
        {
            (hasSample0, ballPos0, ballVel0) = (hasSample1, ballPos1, ballVel1);
            (ballPos1, ballVel1) = (ball.Transform.Position, ball.Velocity);
            hasSample1 = ballVel1 != Vector3.Zero;
        }

        /// <summary>Goes straight on from both samples, then adds the bend between the two and gravity's drop.</summary>
        public readonly bool Predict(FlatPlane plane, out Vector3 worldTarget)
        {
            worldTarget = Vector3.Zero;
            if (!hasSample0 || !hasSample1) return false;
            var distance = plane.DistanceTo(ballPos1);
            var approach = Vector3.Dot(ballPos1 - ballPos0, plane.Normal);
            if (distance <= 0 || approach >= 0
                || !Cross(plane, ballPos1, ballVel1, out var crossing1) || !Cross(plane, ballPos0, ballVel0, out var crossing0))
                return false;
            worldTarget = crossing1 + (crossing1 - crossing0) * (distance / -approach * DriftShare);
            var time = distance / -Vector3.Dot(ballVel1, plane.Normal);
            worldTarget.Y = crossing1.Y + Physics.Gravity.Y * time * time / 2;
            return true;
        }

        private static bool Cross(FlatPlane plane, Vector3 from, Vector3 velocity, out Vector3 crossing)
        {
            var path = new Ray(from, Maths.Direction(velocity));
            var hits = plane.Cross(path, out var distance) && distance > 0;
            crossing = path.At(distance);
            return hits;
        }
    }
}
