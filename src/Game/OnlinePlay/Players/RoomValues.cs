using System.Runtime.CompilerServices;
using System.Text.Json;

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

    /// <summary>A record that another game has written, as JSON. None if this game can't read it, whatever is wrong with it.</summary>
    public static T ReadRecord<T>(object value) where T : class
    {
        try
        {
            return (value as string)?.FromJson<T>();
        }
        catch (Exception e) when (e is JsonException or FormatException or NotSupportedException)
        {
            return null;
        }
    }
}
