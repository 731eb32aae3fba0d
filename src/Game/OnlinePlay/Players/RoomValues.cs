using System.Runtime.CompilerServices;

namespace Ostrelle.Game;

/// <summary>The values of rooms' properties as the game's types.</summary>
internal static class RoomValues
{
    /// <summary>Enumerations travel as whole numbers; what is of another type counts as absent.</summary>
    public static T Read<T>(object value, T defaultValue)
    {
        if (value is T typed) return typed;
        return typeof(T).IsEnum && value is int number ? Unsafe.As<int, T>(ref number) : defaultValue;
    }
}
