namespace Ostrelle.Rooms;

/// <summary>The byte before each value of a message.</summary>
internal enum ValueKind : byte
{
    Null, False, True, Int, Long, Float, Double, Text, Table, Array,
}
