/*
 * Flies the particles of a system and turns them into quads. Advance first moves the living ones,
 * then adds births while the system plays, then measures the bounds, so newborns miss that frame's
 * flight and Emit moves them by their age itself. The living fill the first places of one array,
 * up to count, in no lasting order. Fill reads them for a view without changing them. With
 * FollowsObject, places and velocities stay in the object's space, and Fill and Measure bring them
 * into the world; otherwise Emit does so once, at birth.
 */
namespace Ostrelle.Engine;

public sealed partial class ParticleSystem
{
    private static uint seeds = 12345;

    /// <summary>
    /// Each new system steps the shared seed and starts from it, so that two with the same settings
    /// don't fly alike.
    /// </summary>
    private uint chance = seeds = seeds * 747796405 + 2891336453;
    private Particle[] particles = [];
    private int count;
    /// <summary>
    /// At -1 no round has begun: round 0 then counts as new and sets off the first burst.
    /// </summary>
    private int round = -1;
    /// <summary>
    /// The fraction of a birth left over from earlier frames. At a Rate of 20 and 60 frames a
    /// second each frame adds a third, so about every third one bears a particle.
    /// </summary>
    private float unborn;
    private Vector3? lastPlace;
    private Bounds bounds;

    public override Bounds Bounds => bounds;

    internal override void Advance(float delta)
    {
        if (delta <= 0) return;
        Fly(delta);
        if (IsPlaying) GiveBirth(delta);
        Measure();
    }

    private void GiveBirth(float delta)
    {
        Time += delta;
        var since = Time - StartDelay;
        if (since < 0) return;
        var place = Transform.Position;
        var from = lastPlace ?? place;
        lastPlace = place;
        // With a Duration of 0 the round stays 0: one burst, then steady births until Stop.
        var now = Duration > 0 ? (int)(since / Duration) : 0;
        var isOver = now > 0 && !Loops;
        // A frame longer than the whole play must not swallow its burst.
        if (isOver) now = 0;
        if (now != round)
        {
            round = now;
            for (var i = 0; i < Burst; i++) Emit(place, 0);
        }
        if (isOver)
        {
            IsPlaying = false;
            return;
        }
        unborn += Rate * delta;
        var births = (int)unborn;
        unborn -= births;
        // A fast source spreads its particles along its way.
        for (var i = 0; i < births; i++)
        {
            // Four births get parts from 0.25 to 1 and ages from 0.75 of the frame down to 0, so
            // the last starts at the object's present place.
            var part = (i + 1f) / births;
            Emit(Vector3.Lerp(from, place, part), delta * (1 - part));
        }
    }

    private void Emit(Vector3 place, float age)
    {
        if (count >= Most) return;
        // As count is below Most here, the array does grow: to 16, then doubling, with Most as the
        // limit.
        if (count == particles.Length) Array.Resize(ref particles, Math.Min(Math.Max(count * 2, 16), Most));
        var (offset, way) = Start();
        var (rotation, scale) = (Transform.Rotation, Transform.Scale.X);
        if (!FollowsObject)
        {
            offset = place + Vector3.Transform(offset * scale, rotation);
            way = Vector3.Transform(way, rotation) * scale;
        }
        var velocity = way * Pick(Speed);
        // Life stays above 0 because Fill divides by it. A particle that follows the object keeps
        // its size unscaled, as Fill multiplies it by the scale.
        particles[count++] = new Particle
        {
            Position = offset + velocity * age, Velocity = velocity, Age = age, Life = MathF.Max(Pick(Life), 0.01f),
            Size = Pick(Size) * (FollowsObject ? 1 : scale), Angle = Pick(Angle) * Maths.DegreesToRadians, Spin = Pick(Spin) * Maths.DegreesToRadians,
            Color = Colors.Length > 0 ? Colors[(int)(Next() * Colors.Length)] : Color.White, Seed = Next(),
        };
    }

    /// <summary>Where a particle starts and which way it goes, as the object sees it.</summary>
    private (Vector3 Offset, Vector3 Way) Start()
    {
        var turn = Next() * MathF.Tau;
        var round = new Vector3(MathF.Cos(turn), MathF.Sin(turn), 0);
        switch (Shape)
        {
            case EmitShape.Cone:
                // The root spreads the starts evenly over the disc. A draw of 0.25 gives 0.5: half
                // the Radius out, leaning by half the Spread.
                var part = MathF.Sqrt(Next());
                var tilt = Spread * Maths.DegreesToRadians * part;
                return (round * (Radius * part), round * MathF.Sin(tilt) + new Vector3(0, 0, MathF.Cos(tilt)));
            case EmitShape.Sphere:
                var height = Next() * 2 - 1;
                var way = round * MathF.Sqrt(1 - height * height) + new Vector3(0, 0, height);
                // The cube root fills the ball evenly; without it the particles would crowd at the
                // centre.
                return (way * (Radius * MathF.Cbrt(Next())), way);
            case EmitShape.Box:
                return (new Vector3(Next() - 0.5f, Next() - 0.5f, Next() - 0.5f) * Box, Vector3.UnitZ);
            default:
                return (round * Radius, round);
        }
    }

    private void Fly(float delta)
    {
        // Wind acts only through Drag, which draws the velocity towards it; at a Drag of 0 it does
        // nothing.
        var pull = (Physics.Gravity * Gravity + Wind * Drag) * delta;
        // However long the frame, this factor can't reverse the velocity. A Drag of 1 leaves about
        // 37% after a second.
        var keep = MathF.Exp(-Drag * delta);
        for (var i = 0; i < count; i++)
        {
            ref var p = ref particles[i];
            p.Age += delta;
            if (p.Age >= p.Life)
            {
                // The last particle fills the gap, and stepping back makes the loop fly it in this
                // frame too.
                particles[i--] = particles[--count];
                continue;
            }
            // What has landed still ages, but no longer moves or spins.
            if (p.Position.Y <= Floor && p.Velocity.Y <= 0) continue;
            p.Velocity = p.Velocity * keep + pull;
            if (Turbulence > 0) p.Velocity += Gust(p) * (Turbulence * delta);
            p.Position += p.Velocity * delta;
            p.Angle += p.Spin * delta;
            if (p.Position.Y < Floor) p.Position.Y = Floor;
        }
    }

    private static Vector3 Gust(in Particle p)
    {
        // The seed shifts the phase, so particles born at the same place drift apart.
        var (place, phase) = (p.Position * 2.3f, p.Age * 2.1f + p.Seed * 40);
        return new Vector3(MathF.Sin(place.Y + phase), MathF.Sin(place.Z * 1.3f + phase * 1.2f), MathF.Sin(place.X * 0.8f + phase * 0.9f));
    }

    private void Measure()
    {
        var (min, max, largest) = (new Vector3(float.MaxValue), new Vector3(float.MinValue), 0f);
        for (var i = 0; i < count; i++)
        {
            ref var p = ref particles[i];
            (min, max) = (Vector3.Min(min, p.Position), Vector3.Max(max, p.Position));
            largest = MathF.Max(largest, p.Size + Stretch * p.Velocity.Length());
        }
        // Without particles min and max still hold their reversed starting values, which make no
        // box.
        if (count == 0) bounds = new Bounds(Transform.Position, Vector3.Zero);
        else
        {
            bounds = Bounds.FromMinMax(min - new Vector3(largest), max + new Vector3(largest));
            if (FollowsObject) bounds = bounds.Moved(Transform.WorldMatrix);
        }
    }

    internal override void Fill(QuadBatch quads)
    {
        var pose = Transform.WorldMatrix;
        var cell = new Vector2(1f / Columns, 1f / Rows);
        for (var i = 0; i < count; i++)
        {
            ref var p = ref particles[i];
            var age = p.Age / p.Life;
            var size = p.Size / 2 * (Growth.Count > 0 ? Growth.At(age) : 1);
            var (position, velocity) = (p.Position, p.Velocity);
            if (FollowsObject)
            {
                position = Vector3.Transform(position, pose);
                velocity = Vector3.TransformNormal(velocity, pose);
                size *= Transform.Scale.X;
            }
            var (right, up) = Sides(quads, p, position, velocity, size);
            // With 4 columns, 2 rows and a seed of 0.7 this is picture 5: column 1, row 1, at
            // (0.25, 0.5).
            var picture = (int)(p.Seed * Columns * Rows);
            var part = new Rect(picture % Columns * cell.X, picture / Columns * cell.Y, cell.X, cell.Y);
            quads.Add(position, right, up, part, new Vector2(age, p.Seed), (p.Color * FadeAt(age)).ToRgba());
        }
    }

    private (Vector3 Right, Vector3 Up) Sides(QuadBatch quads, in Particle p, Vector3 position, Vector3 velocity, float size)
    {
        // A particle that hardly moves has no way to stretch along, and is drawn like an
        // unstretched one.
        if (Stretch > 0 && velocity.Length() is var speed and > 0.01f)
        {
            var way = velocity / speed;
            var side = Maths.Direction(Vector3.Cross(way, position - quads.Eye));
            return (side * size, way * (size + speed * Stretch / 2));
        }
        var (sin, cos) = MathF.SinCos(p.Angle);
        var (right, up) = (quads.Right, quads.Up);
        if (Tumbles)
        {
            // The seed gives each particle a pose of its own, which changes only as Spin turns the
            // angle.
            var turn = Quaternion.CreateFromYawPitchRoll(p.Seed * 40 + p.Angle * 0.7f, p.Seed * 70 + p.Angle, 0);
            (right, up) = (Vector3.Transform(Vector3.UnitX, turn), Vector3.Transform(Vector3.UnitY, turn));
        }
        return ((right * cos + up * sin) * size, (up * cos - right * sin) * size);
    }

    private Color FadeAt(float age)
    {
        if (Fade.Length == 0) return Color.White;
        // With three colours, an age of 0.75 gives step 1.5: halfway between the second and the
        // third.
        var step = age * (Fade.Length - 1);
        var from = Math.Min((int)step, Fade.Length - 1);
        return Color.Lerp(Fade[from], Fade[Math.Min(from + 1, Fade.Length - 1)], step - from);
    }

    private float Pick(Vector2 range) => range.X + (range.Y - range.X) * Next();

    /// <summary>Chance of its own: what only decorates must not disturb the game's.</summary>
    private float Next()
    {
        chance ^= chance << 13;
        chance ^= chance >> 17;
        chance ^= chance << 5;
        // A float holds 24 bits exactly, so the result stays below 1 and Emit's index within
        // Colors.
        return (chance >> 8) / 16777216f;
    }

    private struct Particle
    {
        public Vector3 Position, Velocity;
        public float Age, Life, Size, Angle, Spin, Seed;
        public Color Color;
    }
}
