using System.Xml.Serialization;

namespace Ostrelle.Game;

public class FloatRange
{
    [XmlElement("Min")] public float _Min;
    [XmlElement("Max")] public float _Max;

    public float GetRandomValue() => Chance.Range(_Min, _Max);

    public bool IsInRange(float inValue) => _Min <= inValue && inValue <= _Max;

    public override string ToString() => $"Min : {_Min}, Max : {_Max}";
}
