namespace Ostrelle.Engine;

public enum EmitShape
{
    /// <summary>From a disc forward, spreading by an angle.</summary>
    Cone,

    /// <summary>From within a ball, outwards.</summary>
    Sphere,

    /// <summary>From within a box, forward.</summary>
    Box,

    /// <summary>From a ring round the object's forward axis, outwards.</summary>
    Ring,
}

/// <summary>
/// Many small pictures that are born, fly and fade in game time: fire, sparks, dust, confetti. Two numbers of a
/// property are the ends of a range from which each particle draws its own.
/// </summary>
public sealed partial class ParticleSystem : QuadRenderer
{
    /// <summary>Seconds for which particles are born; a loop begins anew then.</summary>
    public float Duration { get; set; } = 1;

    public bool Loops { get; set; } = true;

    public bool PlaysOnWake { get; set; } = true;

    public float StartDelay { get; set; }

    /// <summary>Births a second.</summary>
    public float Rate { get; set; } = 20;

    /// <summary>Births at once, at the beginning of each round.</summary>
    public int Burst { get; set; }

    public int Most { get; set; } = 500;

    public Vector2 Life { get; set; } = Vector2.One;

    public Vector2 Speed { get; set; } = Vector2.One;

    public Vector2 Size { get; set; } = new(0.1f);

    /// <summary>The first turn of the picture, in degrees.</summary>
    public Vector2 Angle { get; set; }

    /// <summary>Degrees a second.</summary>
    public Vector2 Spin { get; set; }

    public EmitShape Shape { get; set; } = EmitShape.Cone;

    /// <summary>Half the opening angle of a cone.</summary>
    public float Spread { get; set; } = 25;

    /// <summary>Of the disc, ball or ring.</summary>
    public float Radius { get; set; } = 0.1f;

    public Vector3 Box { get; set; } = Vector3.One;

    /// <summary>As a part of the world's gravity; below 0 things rise.</summary>
    public float Gravity { get; set; }

    /// <summary>The part of the speed that is lost in a second.</summary>
    public float Drag { get; set; }

    public Vector3 Wind { get; set; }

    /// <summary>How strongly the air shoves the particles about, in metres a second squared.</summary>
    public float Turbulence { get; set; }

    /// <summary>Each particle takes one of these.</summary>
    public Color[] Colors { get; set; } = [Color.White];

    /// <summary>Multiplies the colour over the life, in equal steps.</summary>
    public Color[] Fade { get; set; } = [Color.White, Color.White.WithAlpha(0)];

    /// <summary>Multiplies the size over the life from 0 to 1; without keys it stays.</summary>
    public Curve Growth { get; set; } = new();

    /// <summary>Pulls the picture along its way, in metres for each metre a second.</summary>
    public float Stretch { get; set; }

    /// <summary>Turns the pictures freely in space, as paper does, in place of facing the camera.</summary>
    public bool Tumbles { get; set; }

    /// <summary>The particles move along with the object.</summary>
    public bool FollowsObject { get; set; }

    /// <summary>Where particles come to rest; far below by default.</summary>
    public float Floor { get; set; } = -1000;

    /// <summary>The texture holds this many pictures side by side and one above the other; each particle shows one.</summary>
    public int Columns { get; set; } = 1;

    public int Rows { get; set; } = 1;

    /// <summary>Whether particles are being born, or waiting to be.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>Playing, or with particles still in the air.</summary>
    public bool IsAlive => IsPlaying || count > 0;

    public int Count => count;

    /// <summary>Seconds since the play began.</summary>
    [Runtime]
    public float Time { get; set; }

    public void Play(bool withChildren = true)
    {
        if (!IsPlaying)
        {
            if (Time >= StartDelay + Duration) Time = 0;
            IsPlaying = true;
            round = -1;
            lastPlace = null;
        }
        if (withChildren) ForChildren(static p => p.Play(false));
    }

    /// <summary>No more are born; those in the air live on.</summary>
    public void Stop(bool withChildren = true)
    {
        IsPlaying = false;
        Time = 0;
        if (withChildren) ForChildren(static p => p.Stop(false));
    }

    /// <summary>Takes away what is in the air.</summary>
    public void Clear(bool withChildren = true)
    {
        count = 0;
        if (withChildren) ForChildren(static p => p.Clear(false));
    }

    protected override void OnSwitchedOn()
    {
        base.OnSwitchedOn();
        if (PlaysOnWake) Play(false);
    }

    protected override void OnSwitchedOff()
    {
        base.OnSwitchedOff();
        Stop(false);
        Clear(false);
    }

    private void ForChildren(Action<ParticleSystem> action)
    {
        foreach (var system in GetAllInChildren<ParticleSystem>())
            if (!ReferenceEquals(system, this)) action(system);
    }
}
