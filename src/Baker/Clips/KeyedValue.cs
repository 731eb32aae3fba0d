namespace Ostrelle.Baker;

/// <summary>One value of a clip over time, from the keys that an author wrote.</summary>
internal sealed class KeyedValue
{
    private readonly List<Key> keys = [];

    /// <param name="IsThrough">Passes the key at speed in place of slowing down for it.</param>
    /// <param name="Slope">Given when the value goes on from another clip.</param>
    public readonly record struct Key(float Time, float Value, bool IsThrough = false, float? Slope = null);

    public IReadOnlyList<Key> Keys => keys;

    /// <summary>Adds a key; a later one for the same time replaces it.</summary>
    public void Add(Key key)
    {
        var place = keys.FindIndex(k => k.Time >= key.Time - 1e-4f);
        if (place < 0) keys.Add(key);
        else if (keys[place].Time <= key.Time + 1e-4f) keys[place] = key;
        else keys.Insert(place, key);
    }

    /// <summary>
    /// The smooth curve through the keys. It turns exactly at them and never shoots over; at its ends it rests,
    /// unless it loops or the end is passed at speed.
    /// </summary>
    public Curve ToCurve(bool loops)
    {
        var curve = new Curve();
        for (var i = 0; i < keys.Count; i++)
        {
            var slope = keys[i].Slope ?? Slope(i, loops);
            curve.Keys.Add(new CurveKey(keys[i].Time, keys[i].Value, slope, slope));
        }
        return curve;
    }

    private float Slope(int i, bool loops)
    {
        if (keys.Count < 2) return 0;
        var (isFirst, isLast) = (i == 0, i == keys.Count - 1);
        if (isFirst || isLast)
        {
            if (loops) return Between(keys.Count - 2, 0, keys[i].IsThrough);
            if (!keys[i].IsThrough) return 0;
            return 1.4f * Rise(isFirst ? 0 : i - 1);
        }
        return Between(i - 1, i, keys[i].IsThrough);
    }

    /// <summary>The slope where two stretches meet: none at a turn, else between theirs and nearer to the flatter one.</summary>
    private float Between(int before, int after, bool isThrough)
    {
        var (d0, d1) = (Rise(before), Rise(after));
        var (h0, h1) = (Length(before), Length(after));
        if (isThrough) return (d0 * h1 + d1 * h0) / (h0 + h1);
        if (d0 * d1 <= 0) return 0;
        var (w0, w1) = (2 * h1 + h0, h1 + 2 * h0);
        return (w0 + w1) / (w0 / d0 + w1 / d1);
    }

    private float Length(int stretch) => keys[stretch + 1].Time - keys[stretch].Time;

    private float Rise(int stretch) => (keys[stretch + 1].Value - keys[stretch].Value) / Length(stretch);
}
