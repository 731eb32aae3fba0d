/*
 * Writes a saturation value to a list of materials, a little nearer to its target in each frame,
 * by a routine that every new setting starts afresh.
 */
using System.Collections;

namespace Ostrelle.Game;

/// <summary>Fades the colours of materials, in real time.</summary>
public sealed class Saturation : Component
{
    /// <summary>In seconds.</summary>
    public static float duration = 0.25f;

    public Renderer _renderer;
    public Material[] _materials = [];

    private float _saturationAmount;
    private Routine fade;

    /// <summary>Setting it fades to what it lacks to 1.</summary>
    [Runtime]
    public float saturationAmount
    {
        get => _saturationAmount;
        set
        {
            // Two fades at once would pull the same value in two directions.
            StopRoutine(fade);
            fade = StartRoutine(Fade(1 - Math.Clamp(value, 0, 1)));
        }
    }

    private IEnumerator Fade(float target)
    {
        var start = Clock.RealTime;
        for (var share = 0f; share < 1;)
        {
            share = Math.Min((Clock.RealTime - start) / duration, 1);
            // Goes on from the value just reached, not from the first one: from 0 to 1, shares of
            // 0.25, 0.5 and 1 give 0.25, 0.625 and 1.
            _saturationAmount = Maths.Lerp(_saturationAmount, target, share);
            foreach (var material in _materials) material.Set("_Saturation", _saturationAmount);
            yield return null;
        }
    }
}
