/*
 * Holds a span of whole numbers, filled from XML or from short text.
 */
using System.Globalization;
using System.Xml.Serialization;

namespace Ostrelle.Game;

public class IntRange
{
    [XmlElement("Min")] public int _Min;
    [XmlElement("Max")] public int _Max;

    /// <summary>The upper end never comes up.</summary>
    public int GetRandomValue() => Chance.Range(_Min, _Max);

    /// <summary>
    /// Takes fractions and includes the upper end: for 3..7 both 6.5 and 7 are inside, though
    /// GetRandomValue gives 6 at most.
    /// </summary>
    public bool IsInRange(float inValue) => _Min <= inValue && inValue <= _Max;

    public override string ToString() => $"Min : {_Min}, Max : {_Max}";

    /// <summary>The short form of data files: "3..7".</summary>
    public static bool TryParse(string text, out IntRange range)
    {
        range = new IntRange();
        // On false the range may be half filled: "3..x" leaves _Min at 3.
        return text.Split("..") is [var min, var max]
            && int.TryParse(min, NumberStyles.Integer, CultureInfo.InvariantCulture, out range._Min)
            && int.TryParse(max, NumberStyles.Integer, CultureInfo.InvariantCulture, out range._Max);
    }
}
