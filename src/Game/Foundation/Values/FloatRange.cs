/*
 * Holds a span of fractions whose ends both count as inside, filled from XML or from short text.
 */
using System.Globalization;
using System.Xml.Serialization;

namespace Ostrelle.Game;

public class FloatRange
{
    [XmlElement("Min")] public float _Min;
    [XmlElement("Max")] public float _Max;

    public float GetRandomValue() => Chance.Range(_Min, _Max);

    public bool IsInRange(float inValue) => _Min <= inValue && inValue <= _Max;

    public override string ToString() => $"Min : {_Min}, Max : {_Max}";

    /// <summary>The short form of data files: "3..7".</summary>
    public static bool TryParse(string text, out FloatRange range)
    {
        range = new FloatRange();
        // Needs exactly two parts, so "1..2..3" fails. The out range is never null: "3..x" returns
        // false but leaves _Min at 3.
        return text.Split("..") is [var min, var max]
            && float.TryParse(min, NumberStyles.Float, CultureInfo.InvariantCulture, out range._Min)
            && float.TryParse(max, NumberStyles.Float, CultureInfo.InvariantCulture, out range._Max);
    }
}
