namespace Ostrelle.Engine;

/// <summary>How a sound grows quieter on the way from its <see cref="SoundSource.MinDistance"/> to its maximum.</summary>
public enum SoundRolloff
{
    /// <summary>As in nature: half as loud at twice the distance.</summary>
    Natural,

    /// <summary>Evenly, down to silence.</summary>
    Linear,
}

/// <summary>Where a sound comes from. The main camera is the listener.</summary>
public sealed partial class SoundSource
{
    /// <summary>The far ear hears something too.</summary>
    private const float MostSideways = 0.8f;

    /// <summary>From -1, only on the left, to 1, only on the right.</summary>
    public float Pan { get; set; }

    /// <summary>How much the object's place counts: at 0 the sound is the same everywhere, at 1 it comes from there.</summary>
    public float SpatialBlend { get; set; }

    /// <summary>Up to here, in metres, the sound has its full volume.</summary>
    public float MinDistance { get; set; } = 1;

    /// <summary>From here on it grows no quieter.</summary>
    public float MaxDistance { get; set; } = 500;

    public SoundRolloff Rolloff { get; set; } = SoundRolloff.Linear;

    /// <summary>The angle over which the sound is spread: at 0 it comes from a point, at 180 degrees from all around.</summary>
    public float Spread { get; set; }

    /// <summary>The gain for the left and the right ear.</summary>
    internal Vector2 Gain
    {
        get
        {
            if (IsMuted || !Application.IsSeen) return Vector2.Zero;
            var (loudness, side) = (Volume * (Group?.Gain ?? 1), Pan);
            if (SpatialBlend > 0 && Camera.Main is { } listener)
            {
                var way = listener.Transform.DirectionToLocal(Transform.Position - listener.Transform.Position);
                var distance = way.Length();
                loudness *= Maths.Lerp(1, LoudnessAt(distance), SpatialBlend);
                side += SpatialBlend * MostSideways * way.X / MathF.Max(MathF.Max(distance, MinDistance), 0.01f) * MathF.Cos(Spread / 2 * Maths.DegreesToRadians);
            }
            return loudness * new Vector2(Math.Clamp(1 - side, 0, 1), Math.Clamp(1 + side, 0, 1));
        }
    }

    private float LoudnessAt(float distance)
    {
        distance = Math.Clamp(distance, MinDistance, MathF.Max(MinDistance, MaxDistance));
        if (distance <= MinDistance) return 1;
        return Rolloff == SoundRolloff.Natural ? MinDistance / distance : 1 - (distance - MinDistance) / (MaxDistance - MinDistance);
    }
}
