namespace Ostrelle.Engine;

/// <summary>
/// Softens a cut: the difference between the old pose and the new one is kept at the cut and dies away while the
/// new clip already runs.
/// </summary>
internal sealed class PoseFade
{
    private Quaternion[] turns = [];
    private Vector3[] places = [];
    private int count;
    private float length;
    private float left;
    private bool isFresh;

    /// <summary>Remembers the present pose as the old one.</summary>
    public void Begin(Limbs limbs, float seconds)
    {
        count = limbs.Moved.Count;
        if (turns.Length < count) (turns, places) = (new Quaternion[count], new Vector3[count]);
        for (var i = 0; i < count; i++)
            (turns[i], places[i]) = (limbs.Moved[i].LocalRotation, limbs.Moved[i].LocalPosition);
        length = left = seconds;
        isFresh = true;
    }

    public void Cancel() => left = 0;

    /// <summary>Called when the new clip has posed the figure.</summary>
    public void Apply(Limbs limbs, float delta)
    {
        if (left <= 0) return;
        if (isFresh) Compare(limbs);
        else left -= delta;
        if (left <= 0) return;
        var rest = left / length;
        rest = rest * rest * (3 - 2 * rest);
        for (var i = 0; i < count; i++)
        {
            var limb = limbs.Moved[i];
            limb.LocalRotation = Quaternion.Lerp(Quaternion.Identity, turns[i], rest) * limb.LocalRotation;
            limb.LocalPosition += places[i] * rest;
        }
    }

    private void Compare(Limbs limbs)
    {
        isFresh = false;
        for (var i = 0; i < count; i++)
        {
            turns[i] *= Quaternion.Conjugate(limbs.Moved[i].LocalRotation);
            places[i] -= limbs.Moved[i].LocalPosition;
        }
    }
}
