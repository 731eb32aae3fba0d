using System.Collections;

namespace Ostrelle.Game;

/// <summary>Glides the pitch of a sound to a new one. Screens and clips call it.</summary>
public sealed class ZVTweenPitch : Component
{
    public enum Direction
    {
        Up = 0,
        Down = 1,
    }

    public enum Pool
    {
        SFX = 0,
        Music = 1,
        VO = 2,
    }

    public string _SoundName;
    public string _Category = "SFX";
    public bool _StopWhenDone;
    public float _StartDelay;
    public float _TransitionTime;

    /// <summary>The pitch in the end.</summary>
    public float _AudioScale;

    public Direction _Direction;
    public Pool _AudioPool;

    private SoundSource mSource;

    public void PlayAndTween(bool loop) => Tween(_AudioPool switch
    {
        Pool.Music => AudioController.PlayMusic(_SoundName, _Category, loop),
        Pool.VO => AudioController.PlayVO(_SoundName, loop, _Category),
        _ => AudioController.PlaySFX(_SoundName, loop, _Category),
    });

    public void Tween(SoundSource source)
    {
        mSource = source;
        if (source) StartRoutine(GlidePitch());
        else ZVDebug.LogError("Audio Source in null");
    }

    /// <summary>One step a frame, as many as there are physics steps in the time.</summary>
    private IEnumerator GlidePitch()
    {
        var steps = _TransitionTime / Clock.StepLength;
        var step = (_AudioScale - mSource.Pitch) / steps;
        yield return Wait.Seconds(_StartDelay);
        for (var i = 0; i < (int)steps; i++)
        {
            mSource.Pitch += step;
            yield return null;
        }
        mSource.Pitch = _AudioScale;
        if (_StopWhenDone) AudioController.Stop(mSource);
    }
}
